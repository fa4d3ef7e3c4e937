import type { StyleChange } from '../../../model/styles/style-change.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';

export function ledContext(widget: WidgetNode) {
  const { color, brightness } = propsOf(widget, 'lv_led');
  return { color: toCHexColor(color), brightness: toByte(brightness) };
}

/**
 * Styles a LED from an event. As a style, LVGL would take no more than the brightness of a
 * background colour, and a green LED that is to turn red would go out.
 */
export function emitLedStyles(
  changes: readonly StyleChange[],
  led: string,
  build: BuildContext,
): string[] {
  const styles = changes.filter((change) => !isLedColor(change));
  const colors = changes.filter(isLedColor).map(({ value }) => toCHexColor(value));
  return [
    ...emitStyleChanges(styles, led, build),
    ...colors.map((color) => `lv_led_set_color(${led}, lv_color_hex(${color}));`),
  ];
}

const isLedColor = ({ property, part, state }: StyleChange): boolean =>
  property === 'bg_color' && part === 'main' && state === 'default';
