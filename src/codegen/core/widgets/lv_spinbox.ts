import { partImageSize } from '../../../model/resources/part-image-size.ts';
import { clampDigitCount } from '../../../model/widgets/lv_spinbox.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte } from '../c/c-text.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { renderLines } from '../templates/template-renderer.ts';
import buttonsAnewC from './spinbox-buttons-anew.c.hbs?raw';
import { toInt16, toInt32 } from './whole-numbers.ts';

export function spinboxContext(widget: WidgetNode, { target }: BuildContext) {
  const props = propsOf(widget, 'lv_spinbox');
  return {
    min: toInt32(props.min),
    max: toInt32(props.max),
    value: toInt32(props.value),
    step: Math.max(0, toInt32(props.step)),
    digitCount: clampDigitCount(props.digit_count),
    separatorPosition: toByte(props.separator_position),
    rollover: props.rollover,
    tellsSpinboxValue: target.traits.tellsSpinboxValue,
    buttonLayout: emitSpinboxButtons(widget, `scr->${widget.varName}`),
  };
}

/** The minus and the plus button. They lie beside the spinbox and have to follow it. */
export function spinboxButtons(widget: WidgetNode, object: string): string[] {
  return widget.type === 'lv_spinbox' && propsOf(widget, 'lv_spinbox').show_buttons
    ? [`${object}_dec_btn`, `${object}_inc_btn`]
    : [];
}

/** Lays both buttons over the ends of the spinbox, whose number keeps clear of them. */
export function emitSpinboxButtons(widget: WidgetNode, object: string): string[] {
  const [x = 0, y = 0, w = 0, h = 0] = [widget.x, widget.y, widget.w, widget.h].map((n) =>
    toInt16(n),
  );
  const width = Math.max(1, Math.floor(w / 3));
  const buttons = spinboxButtons(widget, object);
  if (buttons.length === 0) return [];
  return [
    ...['left', 'right'].map(
      (side) =>
        `lv_obj_set_style_pad_${side}(${object}, ${width}, LV_PART_MAIN | LV_STATE_DEFAULT);`,
    ),
    ...buttons.flatMap((button, index) => [
      `lv_obj_set_size(${button}, ${width}, ${Math.max(1, h)});`,
      `lv_obj_set_pos(${button}, ${index === 0 ? x : x + w - width}, ${y});`,
    ]),
  ];
}

/** Places the buttons of a spinbox that has got another place or size while the product runs. */
export function emitSpinboxButtonsAnew(widget: WidgetNode, object: string): string[] {
  const [minus, plus] = spinboxButtons(widget, object);
  return minus && plus ? renderLines(buttonsAnewC, { object, minus, plus }) : [];
}

export function emitSpinboxButtonStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const changes = changesOfPart(widget, 'button');
  return spinboxButtons(widget, object).flatMap((button) =>
    emitStyleChanges(changes, button, build, ({ state }) =>
      partImageSize(widget, { part: 'button', state }, build.project),
    ),
  );
}
