import { styleValue } from '../../../model/styles/style-value.ts';
import { partLineHeight } from '../../../model/typographies/line-height.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { backgroundFields } from './background-fields.ts';
import { toInt16, toPixels } from './whole-numbers.ts';

export function buttonContext(widget: WidgetNode, build: BuildContext) {
  const props = propsOf(widget, 'lv_btn');
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(props), buttonLabelFields(widget, build), {
    textMode: hasTextMode(widget) && build.target.lv(`LV_LABEL_LONG_${props.text_mode}`),
    isClipped: isClipped(widget),
    textAlign: textAlign(widget),
    labelWidth: labelWidth(widget, `scr->${widget.varName}`, toPixels(widget.w, build)),
    labelHeight: labelHeight(widget, toPixels(widget.h, build), build),
  });
}

/** The label inside a button. Without a text there is none. */
export function buttonLabelFields(widget: WidgetNode, build: BuildContext) {
  const labelVarName = `${widget.varName}_label`;
  return {
    textExpr: widget.properties.text ? textExpr(widget, 'text', build) : undefined,
    labelVarName,
    alignLabel: alignButtonLabel(widget, labelVarName),
  };
}

/** Puts the label of a button to the side that its text has. */
export function alignButtonLabel(widget: WidgetNode, label: string): string {
  const side = sideOfText(widget);
  return side ? `lv_obj_align(${label}, LV_ALIGN_${side}_MID, 0, 0);` : `lv_obj_center(${label});`;
}

/** The same for the label of a button that has been made, when its text had another side. */
export function emitButtonLabelSide(
  widget: WidgetNode,
  object: string,
  label: string,
  build: BuildContext,
): string[] {
  const isFitted = widget.type === 'lv_btn' && hasTextMode(widget);
  return [
    alignButtonLabel(widget, label),
    ...(isFitted
      ? [
          `lv_obj_set_style_text_align(${label}, ${textAlign(widget)}, LV_PART_MAIN | LV_STATE_DEFAULT);`,
          ...emitButtonLabelSize(widget, object, 'width', toPixels(widget.w, build), build),
        ]
      : []),
  ];
}

/** The label has the size of its button, or nothing would be too long for it. */
export function emitButtonLabelSize(
  widget: WidgetNode | undefined,
  object: string,
  property: 'width' | 'height',
  pixels: number,
  build: BuildContext,
): string[] {
  if (widget?.type !== 'lv_btn' || !widget.properties.text || !hasTextMode(widget)) return [];
  const label = `lv_obj_get_child(${object}, 0)`;
  const length =
    property === 'width' ? labelWidth(widget, object, pixels) : labelHeight(widget, pixels, build);
  return property === 'width' && !isClipped(widget)
    ? [`lv_obj_set_width(${label}, ${length});`]
    : [`lv_obj_set_style_max_${property}(${label}, ${length}, LV_PART_MAIN | LV_STATE_DEFAULT);`];
}

/** Whether a text without room in its button ends with dots. */
export function endsWithDots(button: WidgetNode): boolean {
  return propsOf(button, 'lv_btn').text_mode === 'DOT';
}

const hasTextMode = ({ properties }: WidgetNode) => properties.text_mode !== undefined;

/** A label that is as wide as its text, while it can be, loses only the end of it. */
const isClipped = (button: WidgetNode) => propsOf(button, 'lv_btn').text_mode === 'CLIP';

/** A text on one side begins after the padding, and reaches to the other edge. */
function labelWidth(button: WidgetNode, object: string, width: number): string {
  const side = sideOfText(button)?.toLowerCase();
  if (!side) return String(width);
  // The label is made before the button gets its own styles.
  const own = styleValue(button.styleChanges, 'main', 'default', `pad_${side}`);
  const padding =
    own === undefined ? `lv_obj_get_style_pad_${side}(${object}, LV_PART_MAIN)` : toInt16(own);
  return `${width} - ${padding}`;
}

/** LVGL 9 doesn't centre a text anew that it has ended with dots, so it gets room for whole lines. */
function labelHeight(button: WidgetNode, height: number, { project }: BuildContext): number {
  if (!endsWithDots(button)) return height;
  const { typographies, lvglVersion } = project;
  const line = partLineHeight(button, 'main', { typographies }, lvglVersion);
  return line < height ? height - (height % line) : height;
}

function textAlign(button: WidgetNode): string {
  return `LV_TEXT_ALIGN_${isClipped(button) ? 'LEFT' : (sideOfText(button) ?? 'CENTER')}`;
}

export function sideOfText({ styleChanges }: WidgetNode): 'LEFT' | 'RIGHT' | undefined {
  const align = styleValue(styleChanges, 'main', 'default', 'text_align');
  return align === 'LEFT' || align === 'RIGHT' ? align : undefined;
}
