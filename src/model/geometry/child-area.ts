import { contentInsets, menuPageLayout } from '../lvgl/theme-layout.ts';
import { themeMainNumber } from '../lvgl/theme-styles.ts';
import { type LvglProfileId, profileIdOf } from '../lvgl/versions.ts';
import { mainStyleNumber } from '../styles/style-value.ts';
import {
  partLineHeight,
  type TextFonts,
  themeLineHeight,
  usualLineHeight,
} from '../typographies/line-height.ts';
import { propsOf } from '../widgets/props-of.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import type { Box } from './box.ts';
import { insetBox } from './insets.ts';

/** The object that the children of a widget lie in, from the widget's top left corner. */
export interface ChildArea {
  /** Begins at the children's x 0, y 0. They are aligned in it. */
  readonly content: Box;
  /** LVGL cuts off what reaches out of it. */
  readonly view: Box;
}

/** Where LVGL puts children: into a page, the content of a window, or the widget itself. */
export function childArea(
  widget: WidgetNode,
  dispRes: number,
  versionId: string | undefined,
  fonts?: TextFonts,
): ChildArea {
  const whole = { x: 0, y: 0, w: widget.w, h: widget.h };
  const inner = insetBox(whole, contentInsets(widget, dispRes, versionId));
  const padded = (view: Box, type: string) => paddedArea(view, type, dispRes, versionId);
  switch (widget.type) {
    case 'lv_tabview': {
      const { dir, tab_size: tabSize } = propsOf(widget, 'lv_tabview');
      // The theme pads the page of a tab as it does the content of a window.
      return padded(splitTabview(inner, dir, tabSize).page, 'lv_win@content');
    }
    case 'lv_win':
      return padded(cutRows(inner, propsOf(widget, 'lv_win').header_height), 'lv_win@content');
    case 'lv_tileview':
      return { view: inner, content: inner };
    case 'lv_menu': {
      const { page } = menuPageLayout(widget, dispRes, versionId);
      return { view: page, content: page };
    }
    case 'lv_msgbox':
      return messageBoxAreas[profileIdOf(versionId)](widget, inner, dispRes, versionId, fonts);
    default:
      return { view: whole, content: inner };
  }
}

function paddedArea(
  view: Box,
  type: string,
  dispRes: number,
  versionId: string | undefined,
): ChildArea {
  const display = { resolution: dispRes, versionId };
  const pad = (side: string) => themeMainNumber(type, `pad_${side}`, display);
  const pads = { left: pad('left'), right: pad('right'), top: pad('top'), bottom: pad('bottom') };
  return { view, content: insetBox(view, pads) };
}

/** The tabs stand at one side of the shown page. */
export function splitTabview(
  { x, y, w, h }: Box,
  dir: string,
  size: number,
): { bar: Box; page: Box } {
  switch (dir) {
    case 'BOTTOM':
      return { bar: { x, y: y + h - size, w, h: size }, page: { x, y, w, h: h - size } };
    case 'LEFT':
      return { bar: { x, y, w: size, h }, page: { x: x + size, y, w: w - size, h } };
    case 'RIGHT':
      return { bar: { x: x + w - size, y, w: size, h }, page: { x, y, w: w - size, h } };
    default:
      return { bar: { x, y, w, h: size }, page: { x, y: y + size, w, h: h - size } };
  }
}

function cutRows(box: Box, top: number, bottom = 0): Box {
  return insetBox(box, { left: 0, right: 0, top, bottom });
}

type MessageBoxArea = (
  widget: WidgetNode,
  inner: Box,
  dispRes: number,
  versionId: string | undefined,
  fonts: TextFonts | undefined,
) => ChildArea;

/** What the title and the buttons leave. */
const messageBoxAreas: Readonly<Record<LvglProfileId, MessageBoxArea>> = {
  v8(widget, inner, dispRes, versionId, fonts) {
    const { type, styleChanges } = widget;
    const { close_btn: hasCloseButton, btn_height } = propsOf(widget, 'lv_msgbox');
    const gap =
      mainStyleNumber(styleChanges, 'pad_row') ??
      themeMainNumber(type, 'pad_row', { resolution: dispRes, versionId });
    const lineHeight = partLineHeight(widget, 'title', fonts, versionId);
    // LVGL has made both for the default font, before the widget gets another.
    const extra = themeLineHeight(fonts, versionId) - usualLineHeight;
    const titleHeight = Math.max(hasCloseButton ? closeButtonHeight8 + extra : 0, lineHeight);
    const { hasHeader, hasFooter } = messageRows(widget);
    const content = cutRows(
      inner,
      hasHeader ? titleHeight + gap : 0,
      hasFooter ? (btn_height || buttonHeight8 + extra) + gap : 0,
    );
    // It grows with its children and pushes the buttons down, as far as the message box reaches.
    return { view: { ...content, h: Math.max(0, widget.h - content.y) }, content };
  },

  v9(widget, inner, dispRes, versionId) {
    const display = { resolution: dispRes, versionId };
    const rowHeight = themeMainNumber('lv_msgbox@header', 'height', display);
    const { hasHeader, hasFooter } = messageRows(widget);
    const view = cutRows(inner, hasHeader ? rowHeight : 0, hasFooter ? rowHeight : 0);
    return paddedArea(view, 'lv_msgbox@content', dispRes, versionId);
  },
};

function messageRows(widget: WidgetNode): { hasHeader: boolean; hasFooter: boolean } {
  const { title, close_btn: hasCloseButton } = propsOf(widget, 'lv_msgbox');
  return {
    hasHeader: hasCloseButton || title !== '',
    hasFooter: widget.msgboxButtons?.some((text) => text.trim()) ?? true,
  };
}

// With LVGL's own font.
export const closeButtonHeight8 = 24;
export const buttonHeight8 = 29;
