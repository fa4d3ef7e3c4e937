import { expect, test } from 'vitest';
import { buildEventCallbacks } from '../../codegen/core/events/event-callbacks.ts';
import { shownEvents } from '../../model/events/event-edits.ts';
import { eventSubItems } from '../../model/events/event-sub-items.ts';
import {
  containerSlotNames,
  pagedContainerTypes,
  shownChildren,
} from '../../model/geometry/paged-containers.ts';
import type { WidgetLists } from '../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { anEditor } from '../../testing/an-editor.ts';
import { aBuild, widgetLines } from '../../testing/generated-code.ts';
import { aProject, aWidget } from '../../testing/records.ts';
import { removePage } from './actions/deleting.ts';
import { setWidgetLists } from './actions/widget-values.ts';

type ListOf = (names: readonly string[]) => WidgetLists;

/** LVGL gets only the entries with a text. */
const listsWithBlanks: Readonly<Record<string, ListOf>> = {
  lv_tabview: (names) => ({
    tabPages: names.map((name, i) => ({ id: `${i}`, name, content: '' })),
  }),
  lv_menu: (menuItems) => ({ menuItems }),
  lv_msgbox: (msgboxButtons) => ({ msgboxButtons }),
  lv_btnmatrix: (names) => ({ btnMatrixMap: [names.slice(0, 2), names.slice(2)] }),
};

const wholeLists: Readonly<Record<string, ListOf>> = {
  lv_tileview: (tilePages) => ({ tilePages }),
  lv_dropdown: (dropdownOptions) => ({ dropdownOptions }),
  lv_roller: (rollerOptions) => ({ rollerOptions }),
  lv_list: (names) => ({ listItems: names.map((text) => ({ type: 'button', text })) }),
  lv_win: (names) => ({
    winButtons: names.map((id) => ({ id, type: 'SYMBOL', width: 40, height: 40 })),
  }),
};

const listOf = { ...listsWithBlanks, ...wholeLists };

/** A widget with a switch on each page, or an event for each entry, named like the entry. */
function aFilledWidget(type: string, names: readonly string[]): WidgetNode {
  const isPaged = pagedContainerTypes.includes(type);
  return aWidget(type, {
    id: 'w',
    ...listOf[type]?.(names),
    ...(isPaged
      ? { children: names.map((id, parentSlot) => aWidget('lv_switch', { id, parentSlot })) }
      : {
          events: names.map((functionName, buttonIndex) => ({
            id: functionName,
            code: 'LV_EVENT_VALUE_CHANGED',
            buttonIndex,
            actions: [{ id: 'call', type: 'call-function', functionName }],
          })),
        }),
  });
}

/** What the canvas and the panels show with each entry. */
function heldByEntries(widget: WidgetNode): readonly (readonly string[])[] {
  const pages = containerSlotNames(widget).map((_, slot) => shownChildren(widget, { w: slot }));
  const parts = eventSubItems(widget).map(({ index }) => shownEvents(widget, index));
  return [...pages, ...parts].map((held) => held.map(({ id }) => id));
}

/** Where the C makes each switch, and when it answers each event. */
function heldInCode(widget: WidgetNode): readonly string[] {
  const switches = widgetLines(widget).filter((line) => line.includes('lv_switch_create'));
  const callbacks = buildEventCallbacks('Main', [widget], aBuild(aProject()));
  return [...switches, ...callbacks.map(({ body }) => body.join(' '))];
}

const names = ['first', 'middle', 'last'];

test.each(Object.keys(listOf).flatMap((type) => names.map((name) => [name, type])))(
  'the %s entry of %s is emptied, then removed, and the others keep what they hold',
  (name = '', type = '') => {
    const place = names.indexOf(name);
    const others = names.toSpliced(place, 1);
    const hasBlanks = type in listsWithBlanks;
    const lists = (texts: readonly string[]) => listOf[type]?.(texts) ?? {};
    const widget = aFilledWidget(type, names);
    const editor = anEditor({ widgets: [widget] });

    editor.run(setWidgetLists, 'w', lists(names.with(place, '')));
    const emptied = editor.widget('w');
    expect(heldByEntries(emptied)).toEqual((hasBlanks ? others : names).map((id) => [id]));
    if (hasBlanks) {
      const code = heldInCode(emptied).filter((held) => !held.includes(name));
      expect(code).toEqual(heldInCode(aFilledWidget(type, others)));
    }

    if (pagedContainerTypes.includes(type)) editor.run(removePage, 'w', place);
    else editor.run(setWidgetLists, 'w', lists(names.toSpliced(place, 1)), { removed: place });
    expect(heldByEntries(editor.widget('w'))).toEqual(others.map((id) => [id]));
    expect(heldInCode(editor.widget('w'))).toEqual(heldInCode(aFilledWidget(type, others)));

    expect(editor.undo().widget('w')).toEqual(emptied);
    expect(editor.undo().widget('w')).toEqual(widget);
  },
);

test.each(Object.keys(listsWithBlanks))('the only entry of %s gets back what it held', (type) => {
  const widget = aFilledWidget(type, ['only']);
  const editor = anEditor({ widgets: [widget] });
  editor.run(setWidgetLists, 'w', listOf[type]?.(['']) ?? {});
  const isMade = heldInCode(editor.widget('w')).some((line) => line.startsWith('scr->'));
  expect(shownChildren(editor.widget('w'), {})).toHaveLength(isMade ? 1 : 0);
  editor.run(setWidgetLists, 'w', listOf[type]?.(['only']) ?? {});
  expect(editor.widget('w')).toEqual(widget);
});
