import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { backgroundFields } from './background-fields.ts';

export function buttonContext(widget: WidgetNode, build: BuildContext) {
  const textMode = widget.properties.text_mode;
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(widget), buttonLabelFields(widget, build), {
    textMode: textMode === undefined ? undefined : enumConstant('labelLongMode', textMode, build),
  });
}

/** The label inside a button. Without a text there is none. */
export function buttonLabelFields(widget: WidgetNode, build: BuildContext) {
  const align = widget.styleChanges?.find(
    ({ property, part, state }) =>
      property === 'text_align' && part === 'main' && state === 'default',
  )?.value;
  return {
    textExpr: widget.properties.text ? textExpr(widget, 'text', build) : undefined,
    labelVarName: `${widget.varName}_label`,
    /** Absent: centred. */
    labelAlign: align === 'LEFT' || align === 'RIGHT' ? `LV_ALIGN_${align}_MID` : undefined,
  };
}
