import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';

export function keyboardContext(widget: WidgetNode, { target }: BuildContext) {
  const { mode, popovers } = propsOf(widget, 'lv_keyboard');
  return { mode: target.lv(`LV_KEYBOARD_MODE_${mode}`), popovers };
}

/** Whether it has LVGL's Pinyin input method, which offers Chinese characters for what is typed. */
export function typesPinyin(widget: WidgetNode): boolean {
  return widget.type === 'lv_keyboard' && propsOf(widget, 'lv_keyboard').ime_pinyin;
}
