/*
 * Checks that what belongs to a list entry, be it child widgets, events or translation keys, stays
 * with that entry while its neighbours are emptied, removed, added or reordered. Most tests fill a
 * widget of each type with entries named like the things they hold, run editor actions on it, and
 * compare both what the editor shows and what the generated C does with a widget built afresh from
 * the remaining names. Undo is part of the checks, since it has to bring back the entries together
 * with what they held.
 */
import { expect, test } from 'vitest';
import { buildEventCallbacks } from '../../codegen/core/events/event-callbacks.ts';
import { shownEvents } from '../../model/events/event-edits.ts';
import { eventSubItems } from '../../model/events/event-sub-items.ts';
import {
  containerSlotNames,
  pagedContainerTypes,
  shownChildren,
} from '../../model/geometry/paged-containers.ts';
import { listTextSetterTable } from '../../model/texts/text-setters.ts';
import type { WidgetLists } from '../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { anEditor, type TestEditor } from '../../testing/an-editor.ts';
import { aBuild, widgetLines } from '../../testing/generated-code.ts';
import { aProject, aWidget } from '../../testing/records.ts';
import { removePage, removeWidget } from './actions/deleting.ts';
import { removeLanguage, reorderLanguage } from './actions/languages.ts';
import { reshapeTable, setWidgetLists } from './actions/widget-values.ts';

type ListOf = (names: readonly string[]) => WidgetLists;

/** LVGL gets only the entries with a text. */
const listsWithBlanks: Readonly<Record<string, ListOf>> = {
  // The ids are positions, so a page list built from fewer names numbers its pages anew from '0'.
  lv_tabview: (names) => ({
    tabPages: names.map((name, i) => ({ id: `${i}`, name, content: '' })),
  }),
  lv_menu: (menuItems) => ({ menuItems }),
  lv_msgbox: (msgboxButtons) => ({ msgboxButtons }),
  // Two rows, so that an entry's number has to be counted across them: 'last' is the first button
  // of row two and still entry 2.
  lv_btnmatrix: (names) => ({ btnMatrixMap: [names.slice(0, 2), names.slice(2)] }),
};

/**
 * Types whose emptied entry still counts as an entry, so the ones after it keep their numbers.
 */
const wholeLists: Readonly<Record<string, ListOf>> = {
  lv_tileview: (tilePages) => ({ tilePages }),
  lv_dropdown: (dropdownOptions) => ({ dropdownOptions }),
  lv_roller: (rollerOptions) => ({ rollerOptions }),
  lv_list: (names) => ({ listItems: names.map((text) => ({ type: 'button', text })) }),
  lv_win: (names) => ({
    winButtons: names.map((id) => ({ id, type: 'SYMBOL', width: 40, height: 40 })),
  }),
};

/**
 * The tests take their types from these keys, so a type added to either table is tested without
 * further changes.
 */
const listOf = { ...listsWithBlanks, ...wholeLists };

/** A widget with a switch on each page, or an event for each entry, named like the entry. */
function aFilledWidget(type: string, names: readonly string[]): WidgetNode {
  // Paged types tie a child to its page by parentSlot, the others tie an event to its entry by
  // buttonIndex. Both numbers start as the entry's position, and they are what must be shifted
  // when entries go.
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
  // Opens one page after another by naming its slot for the widget id 'w', so this works only for
  // widgets with that id.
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

function removeEntry(editor: TestEditor, type: string, place: number, left: WidgetLists): void {
  // The remaining list alone can't tell which entry went, for example when all texts are blank, so
  // its former place is passed along. Pages have an action of their own, which needs no list.
  if (pagedContainerTypes.includes(type)) editor.run(removePage, 'w', place);
  else editor.run(setWidgetLists, 'w', left, { removed: place });
}

const names = ['first', 'middle', 'last'];

// Each type is run with its first, middle and last entry, since a wrong shift may show only at one
// end.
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
    // An entry that LVGL doesn't get shows nothing, yet the others must still show exactly their
    // own. In the whole lists the emptied entry goes on showing what it holds.
    expect(heldByEntries(emptied)).toEqual((hasBlanks ? others : names).map((id) => [id]));
    if (hasBlanks) {
      // What the code still holds of the emptied entry is set aside. The rest must equal the code
      // of a widget that never had it: with 'first' emptied, that is one filled with 'middle' and
      // 'last'.
      const code = heldInCode(emptied).filter((held) => !held.includes(name));
      expect(code).toEqual(heldInCode(aFilledWidget(type, others)));
    }

    removeEntry(editor, type, place, lists(others));
    expect(heldByEntries(editor.widget('w'))).toEqual(others.map((id) => [id]));
    expect(heldInCode(editor.widget('w'))).toEqual(heldInCode(aFilledWidget(type, others)));

    // Emptying and removing are one undo step each, so the first undo leads back to the emptied
    // entry and the second to the start.
    expect(editor.undo().widget('w')).toEqual(emptied);
    expect(editor.undo().widget('w')).toEqual(widget);
  },
);

// With its only entry blank, a widget has no entry left to pass on. What the entry held must be
// kept all the same, so that typing the text again restores the widget exactly.
test.each(Object.keys(listsWithBlanks))('the only entry of %s gets back what it held', (type) => {
  const widget = aFilledWidget(type, ['only']);
  const editor = anEditor({ widgets: [widget] });
  editor.run(setWidgetLists, 'w', listOf[type]?.(['']) ?? {});
  const isMade = heldInCode(editor.widget('w')).some((line) => line.startsWith('scr->'));
  // Editor and code have to agree: a switch shows without a chosen page just when the C still
  // creates one.
  expect(shownChildren(editor.widget('w'), {})).toHaveLength(isMade ? 1 : 0);
  editor.run(setWidgetLists, 'w', listOf[type]?.(['only']) ?? {});
  expect(editor.widget('w')).toEqual(widget);
});

/**
 * Only types in the setter table have list texts that can be tied to translation keys.
 */
const translatedTypes = Object.keys(listOf).filter((type) => type in listTextSetterTable);

test.each(translatedTypes.flatMap((type) => names.map((name) => [name, type])))(
  'the %s entry of %s goes with its translation, and the others keep theirs with what they hold',
  (name = '', type = '') => {
    const place = names.indexOf(name);
    const others = names.toSpliced(place, 1);
    // As many entries as names, all without a text, so that only the translation key tells them
    // apart.
    const blank = (texts: readonly string[]) => listOf[type]?.(texts.map(() => '')) ?? {};
    const keys = (of: readonly string[]) =>
      Object.fromEntries(Object.keys(listTextSetterTable[type] ?? {}).map((field) => [field, of]));
    // The order matters: the blank lists replace the filled ones, while the children or events
    // from aFilledWidget stay.
    const widget = { ...aFilledWidget(type, names), ...blank(names), listTextKeys: keys(names) };
    const editor = anEditor({ widgets: [widget] });

    removeEntry(editor, type, place, blank(others));
    expect(editor.widget('w').listTextKeys).toEqual(keys(others));
    // The texts are blank here, and still each remaining entry shows what it holds: a translation
    // key is enough to make it count.
    expect(heldByEntries(editor.widget('w'))).toEqual(others.map((id) => [id]));
    expect(editor.undo().widget('w')).toEqual(widget);
  },
);

test('translations stay with their button or cell when others come and go', () => {
  const matrix = aWidget('lv_btnmatrix', {
    id: 'matrix',
    btnMatrixMap: [['a'], ['b']],
    listTextKeys: { btnMatrixMap: ['a', 'b'] },
  });
  const table = aWidget('lv_table', {
    id: 'table',
    tableCells: [
      ['a', 'b'],
      ['c', 'd'],
    ],
    listTextKeys: { tableCells: ['a', 'b', 'c', 'd'] },
  });
  const editor = anEditor({ widgets: [matrix, table] });
  // Places are counted through the rows, so the new button at 1 lies between 'a' and 'b', and its
  // key starts out empty.
  editor.run(setWidgetLists, 'matrix', { btnMatrixMap: [['a', 'new'], ['b']] }, { inserted: 1 });
  expect(editor.widget('matrix').listTextKeys).toEqual({ btnMatrixMap: ['a', '', 'b'] });

  // The keys form one flat list, row by row, so a new column puts a gap after each pair instead of
  // two at the end.
  editor.run(reshapeTable, 'table', (rows) => rows.map((row) => [...row, '']));
  expect(editor.widget('table').listTextKeys).toEqual({ tableCells: ['a', 'b', '', 'c', 'd', ''] });
  editor.run(reshapeTable, 'table', (rows) => rows.map((row) => row.slice(1)));
  // The first column went before, leaving ['b', ''] and ['d', '']. Without the first row only 'd'
  // and its empty neighbour remain, in the cells as in the keys.
  editor.run(reshapeTable, 'table', (rows) => rows.slice(1));
  expect(editor.widget('table')).toMatchObject({
    tableCells: [['d', '']],
    listTextKeys: { tableCells: ['d', ''] },
  });
  expect(editor.undo().undo().undo().widget('table')).toEqual(table);
});

test.each(['lv_dropdown', 'lv_roller'])(
  'what the languages in %s hold stays with them wherever it comes back from',
  (type) => {
    // The same names serve as language codes, options, events and keys, so a single list of names
    // states the expected order of them all.
    const languages = names.map((code) => ({ code, displayName: code }));
    const [field = ''] = Object.keys(listTextSetterTable[type] ?? {});
    const widget = { ...aFilledWidget(type, names), listTextKeys: { [field]: names } };
    const editor = anEditor({
      widgets: [widget],
      kzProject: aProject({ i18n: { languages, entries: [] } }),
    });
    const isAsFilled = (left: readonly string[]) => {
      expect(heldByEntries(editor.widget('w'))).toEqual(left.map((id) => [id]));
      expect(editor.widget('w')).toMatchObject({
        ...listOf[type]?.(left),
        listTextKeys: { [field]: left },
      });
    };
    // The undo brings the widget back but leaves the languages in their new order. The widget was
    // stored with 'last' at the end, so its options, keys and events have to be moved to match on
    // return.
    editor.run(removeWidget, 'w').run(reorderLanguage, 'last', 'up').undo();
    isAsFilled(['first', 'last', 'middle']);
    editor.run(removeLanguage, 'first');
    isAsFilled(['last', 'middle']);
  },
);
