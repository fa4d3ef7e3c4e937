import type { CSSProperties } from 'react';
import type { Size } from '../../../model/geometry/box.ts';
import { styleValue } from '../../../model/styles/style-value.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetLook } from '../widget-look.ts';
import { styleOf } from './derived-looks.ts';
import { innerPadding } from './inner-padding.ts';

export interface MessageBoxContent {
  readonly title: string;
  readonly text: string;
  readonly hasCloseButton: boolean;
  /** Without blank ones. */
  readonly buttons: readonly string[];
  /** What is absent is as LVGL makes it. */
  readonly buttonSize: Partial<Size>;
}

export interface MessageBoxProps extends MessageBoxContent {
  readonly look: WidgetLook;
}

export function messageBoxContent(look: WidgetLook): MessageBoxContent {
  const { widget, context } = look;
  const buttons = widget.msgboxButtons ?? [context.t('common.confirm')];
  const { title, text, close_btn, btn_width: w, btn_height: h } = propsOf(widget, 'lv_msgbox');
  return {
    title,
    text,
    hasCloseButton: close_btn,
    buttons: buttons.filter((text) => text.trim()),
    buttonSize: { w, h },
  };
}

/** The CSS of a text that has the colour of the message box until it gets one of its own. */
export function messageTextCss(look: WidgetLook, part: 'title' | 'text'): CSSProperties {
  const color = styleValue(look.context.changes, 'main', 'default', 'text_color');
  const base = color === undefined ? [] : styleOf(part, { text_color: color });
  return { ...look.partCss(part, { base }), ...innerPadding(look, part), ...look.fontCss(part) };
}
