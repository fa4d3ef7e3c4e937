import type { Size } from '../../../model/geometry/box.ts';
import type { WidgetLook } from '../widget-look.ts';
import { boolProp, numberProp, textProp } from '../widget-props.ts';

export interface MessageBoxContent {
  readonly title: string;
  readonly text: string;
  readonly hasCloseButton: boolean;
  /** Without blank ones. */
  readonly buttons: readonly string[];
  /** Absent: LVGL's own. */
  readonly buttonSize?: Size;
}

export interface MessageBoxProps extends MessageBoxContent {
  readonly look: WidgetLook;
}

export function messageBoxContent(look: WidgetLook): MessageBoxContent {
  const { widget, context } = look;
  const buttons = widget.msgboxButtons ?? [context.t('common.confirm')];
  const [w, h] = [numberProp(widget, 'btn_width', 0), numberProp(widget, 'btn_height', 0)];
  return {
    title: textProp(widget, 'title'),
    text: textProp(widget, 'text'),
    hasCloseButton: boolProp(widget, 'close_btn', true),
    buttons: look.texts('msgboxButtons', buttons).filter((text) => text.trim()),
    buttonSize: w > 0 && h > 0 ? { w, h } : undefined,
  };
}
