import { listItemsOrDefault } from '../../../model/widgets/list-items.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextKey } from '../../i18n/texts.ts';
import { defaultButtonMatrixMap, shownButtonRows, shownOptions } from './shown-entries.ts';

/** A part of a widget that can have events of its own. */
export interface EventSubItem {
  /** The `buttonIndex` of its events. */
  readonly index: number;
  readonly label: string;
  /** Shown in place of the label. */
  readonly labelKey?: TextKey;
}

export function hasEventSubItems(widget: WidgetNode | undefined): boolean {
  return widget !== undefined && findReader(widget) !== undefined;
}

export function eventSubItems(widget: WidgetNode): readonly EventSubItem[] {
  return findReader(widget)?.(widget) ?? [];
}

type Reader = (widget: WidgetNode) => readonly EventSubItem[];

function findReader({ type, flags }: WidgetNode): Reader | undefined {
  const isButton = type === 'lv_btn' || type === 'lv_imgbtn';
  return isButton && !flags?.includes('checkable') ? undefined : readers[type];
}

const buttonStates = states('event.subItems.btnChecked', 'event.subItems.btnUnchecked');

const readers: Readonly<Record<string, Reader | undefined>> = {
  lv_btn: buttonStates,
  lv_imgbtn: buttonStates,
  lv_switch: states('event.subItems.switchOn', 'event.subItems.switchOff'),
  lv_checkbox: states('event.subItems.checkboxChecked', 'event.subItems.checkboxUnchecked'),
  lv_dropdown: (widget) => shownOptions(widget).map(toSubItem),
  lv_roller: (widget) => shownOptions(widget).map(toSubItem),
  lv_list: ({ listItems }) =>
    listItemsOrDefault(listItems).map(({ text }, i) => toSubItem(text, i)),
  lv_win: ({ winButtons = [] }) => winButtons.map((_, i) => toSubItem(`btn_${i}`, i)),
  lv_msgbox: ({ msgboxButtons = [] }) => notBlank(msgboxButtons).map(toSubItem),
  lv_btnmatrix(widget) {
    const buttons = notBlank(shownButtonRows(widget).flat());
    return (buttons.length > 0 ? buttons : defaultButtonMatrixMap.flat()).map(toSubItem);
  },
};

function states(...labelKeys: readonly TextKey[]): Reader {
  return () => labelKeys.map((labelKey, index) => ({ index, label: '', labelKey }));
}

function toSubItem(label: string, index: number): EventSubItem {
  return { index, label };
}

/** LVGL gets no buttons without a text. */
function notBlank(texts: readonly string[]): readonly string[] {
  return texts.map((text) => text.trim()).filter((text) => text);
}
