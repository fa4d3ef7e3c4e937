/*
 * Lists the parts of a widget that can have events of their own, such as buttons, options or
 * states. `findReader` picks a reader by widget type, and both exported functions go through it,
 * so they agree on which widgets have parts. A reader turns the widget's entries into numbered
 * items, and those numbers are what an event stores to limit itself to one part.
 */
import { ownValue } from '../../base/own-value.ts';
import { entryNames } from '../texts/widget-texts.ts';
import { buttonRowsOrDefault } from '../widgets/button-rows.ts';
import { listItemsOrDefault } from '../widgets/list-items.ts';
import { shownOptions, withButtonRows } from '../widgets/shown-entries.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/** A part of a widget that can have events of its own. */
export interface EventSubItem {
  /** The `buttonIndex` of its events. */
  readonly index: number;
  /**
   * Empty for states, which are named by `labelKey`.
   */
  readonly label: string;
  /** Names the text that is shown in place of the label. */
  readonly labelKey?: StateLabelKey;
}

/**
 * Asks whether the type has a reader, not whether there are items: an lv_win without buttons gives
 * true here and an empty list below.
 */
export function hasEventSubItems(widget: WidgetNode | undefined): boolean {
  return widget !== undefined && findReader(widget) !== undefined;
}

export function eventSubItems(widget: WidgetNode): readonly EventSubItem[] {
  return findReader(widget)?.(widget) ?? [];
}

type Reader = (widget: WidgetNode) => readonly EventSubItem[];

/**
 * A button has no states to tell apart until it is checkable, so its reader is held back until
 * then.
 */
function findReader({ type, flags }: WidgetNode): Reader | undefined {
  const isButton = type === 'lv_btn' || type === 'lv_imgbtn';
  return isButton && !flags?.includes('checkable') ? undefined : ownValue(readers, type);
}

/**
 * The position in each pair becomes the `buttonIndex`: 0 for on or checked, 1 for off or
 * unchecked. Swapping a pair would move stored events to the opposite state.
 */
const stateLabelKeys = {
  button: ['event.subItems.btnChecked', 'event.subItems.btnUnchecked'],
  switch: ['event.subItems.switchOn', 'event.subItems.switchOff'],
  checkbox: ['event.subItems.checkboxChecked', 'event.subItems.checkboxUnchecked'],
} as const;

type StateLabelKey = (typeof stateLabelKeys)[keyof typeof stateLabelKeys][number];

const readers: Readonly<Record<string, Reader | undefined>> = {
  lv_btn: () => stateLabelKeys.button.map(toState),
  lv_imgbtn: () => stateLabelKeys.button.map(toState),
  lv_switch: () => stateLabelKeys.switch.map(toState),
  lv_checkbox: () => stateLabelKeys.checkbox.map(toState),
  lv_dropdown: (widget) => shownOptions(widget).map(toSubItem),
  lv_roller: (widget) => shownOptions(widget).map(toSubItem),
  lv_list: ({ listItems }) =>
    listItemsOrDefault(listItems).map(({ text }, i) => toSubItem(text, i)),
  // The label is made from the position alone: the second button is btn_1.
  lv_win: ({ winButtons = [] }) => winButtons.map((_, i) => toSubItem(`btn_${i}`, i)),
  lv_msgbox: (widget) => buttonsOf(widget, 'msgboxButtons'),
  lv_btnmatrix: (widget) => {
    const buttons = buttonsOf(withButtonRows(widget), 'btnMatrixMap');
    // When no button has a text, the default rows are listed, numbered straight on from one row to
    // the next.
    return buttons.length > 0 ? buttons : buttonRowsOrDefault([]).flat().map(toSubItem);
  },
};

/** LVGL gets no buttons without a text. */
function buttonsOf(widget: WidgetNode, field: string): readonly EventSubItem[] {
  // Items are numbered before the filter, so the filter itself doesn't renumber those that remain.
  return entryNames(widget, field)
    .map(toSubItem)
    .filter(({ label }) => label);
}

function toSubItem(label: string, index: number): EventSubItem {
  return { index, label };
}

function toState(labelKey: StateLabelKey, index: number): EventSubItem {
  return { index, label: '', labelKey };
}
