import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { propNumber, propString } from './widget-props.ts';

export function textAreaContext(widget: WidgetNode, build: BuildContext) {
  const { text, placeholder, wrap_mode: wrapMode, password_mode: passwordMode } = widget.properties;
  return {
    textExpr: text === undefined ? undefined : textExpr(widget, 'text', build),
    placeholderExpr: placeholder === undefined ? undefined : textExpr(widget, 'placeholder', build),
    maxLength: Math.max(0, propNumber(widget, 'max_length') ?? 0),
    oneLine: wrapMode !== 'ON',
    passwordMode: passwordMode === 'ON',
    acceptedChars: escapeCText(propString(widget, 'accepted_chars') ?? ''),
    textAlign: enumConstant('textAlign', widget.properties.align, build),
  };
}
