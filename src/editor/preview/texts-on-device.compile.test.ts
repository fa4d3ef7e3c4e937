/*
 * Compares the texts that the canvas draws with those that a compiled program prints, for each
 * LVGL version in the list. `boundWidgets` makes widgets that cover each text property and text
 * list with typed, blank, translated and missing texts. All of them go into one project, which is
 * built as a C program and also rendered through `WidgetPreview`. Every test text starts with
 * `typed_` or `blank_`, so that `textsIn` can find it in HTML and in program output alike. The two
 * results are then compared by language and widget.
 */
import { join } from 'node:path';
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect } from 'vitest';
import { pagedContainerTypes } from '../../model/geometry/paged-containers.ts';
import { lvglVersions } from '../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { listTextSetterTable, textSetterTable } from '../../model/texts/text-setters.ts';
import { getWidgetRegistry } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetLists } from '../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { buildProgram } from '../../testing/build-program.ts';
import { aProject, aScreen } from '../../testing/records.ts';
import { sanitized, testWithSanitizer } from '../../testing/run-sanitized.ts';
import { aNewWidget } from '../../testing/widget-samples.ts';
import { designStore } from '../state/design-store.ts';
import { WidgetPreview } from './widget-preview.tsx';

/**
 * The order counts: translations are paired with these codes by index, and the program's output is
 * read in blocks of this order.
 */
const languages = ['en', 'de', 'zh-CN'];

/** The texts of each kind of key. */
const translations = {
  unbound: undefined,
  all: ['en', 'de_in_more_letters', 'zh'],
  some: ['', 'de'],
  none: [''],
  lost: undefined,
};

/** A text that is typed or not, for each kind of key. */
const bindings = ['typed', 'blank'].flatMap((own) =>
  Object.entries(translations).map(([kind, texts]) => {
    const name = `${own}_${kind}`;
    // An empty translation stays empty and gets no name. For `typed_some` this gives an empty
    // English text, `typed_some_de` in German and no entry for Chinese.
    const values = texts?.map((text, index) => [languages[index]!, text && `${name}_${text}`]);
    return {
      typed: own === 'typed' ? name : '',
      key: kind === 'unbound' ? '' : name,
      values: values && Object.fromEntries(values),
    };
  }),
);
const typedTexts = bindings.map(({ typed }) => typed);
const keys = bindings.map(({ key }) => key);

/**
 * Bindings without values get no entry, so the `lost` keys point to nothing. As `blank_lost` has
 * no typed text either, that word in an output can only be the key itself.
 */
const i18n = {
  languages: languages.map((code) => ({ code, displayName: code })),
  fallbackLanguage: 'en',
  entries: bindings.flatMap(({ key, values }) => (values ? { key, values } : [])),
};

/** Each list with these texts in its entries. */
const lists: Readonly<Record<string, (texts: readonly string[]) => WidgetLists>> = {
  // The ten texts fall into rows of three and seven.
  btnMatrixMap: (texts) => ({ btnMatrixMap: [texts.slice(0, 3), texts.slice(3)] }),
  dropdownOptions: (dropdownOptions) => ({ dropdownOptions }),
  listItems: (texts) => ({
    listItems: texts.map((text, index) => ({ type: index % 2 ? 'button' : 'text', text })),
  }),
  menuItems: (menuItems) => ({ menuItems }),
  msgboxButtons: (msgboxButtons) => ({ msgboxButtons }),
  rollerOptions: (rollerOptions) => ({ rollerOptions }),
  spanItems: (texts) => ({ spanItems: texts.map((text) => ({ text })) }),
  tabPages: (texts) => ({ tabPages: texts.map((name) => ({ id: name, name, content: '' })) }),
  // The names `tab_0` and so on don't match the pattern of the test texts, so that only the
  // contents are compared here.
  tabPageContents: (texts) => ({
    tabPages: texts.map((content, index) => ({ id: content, name: `tab_${index}`, content })),
  }),
  tableCells: (texts) => ({ tableCells: [texts.slice(0, 5), texts.slice(5)] }),
};

/** Room for some lines of a few letters. */
const size = { w: 60, h: 120 };

/** What could cut a text, and doesn't. */
const setting = { text_mode: 'DOT', max_length: 3, accepted_chars: '0', visible_row_count: 20 };

/** A widget for each text that it can have, with each binding. */
function boundWidgets(type: string, lvglVersion: string): readonly WidgetNode[] {
  const { properties, ...made } = aNewWidget(type, 480, lvglVersion)!;
  // Each entry holds what sets one widget apart: a single property with one binding, or a list
  // that carries all bindings at once.
  const fields: Partial<WidgetNode>[] = [
    ...Object.keys(textSetterTable[type] ?? {}).flatMap((property) =>
      bindings.map(({ typed, key }) => ({
        // The placeholder is seen while there is no text.
        properties: { text: '', [property]: typed },
        textKeys: { [property]: key },
      })),
    ),
    ...Object.keys(listTextSetterTable[type] ?? {}).flatMap((field) => [
      { ...lists[field]!(typedTexts), listTextKeys: { [field]: keys } },
      // The entries of a new widget can be bound before they are changed.
      { listTextKeys: { [field]: ['typed_all'] } },
    ]),
  ];
  return fields.map((some, index) => {
    const id = `${type}_${index}`;
    // Later spreads win: the settings replace the defaults of a new widget, and the property under
    // test replaces both. The merged object must come last in the widget below, or `some` would
    // bring back its bare properties.
    const all = { ...properties, ...setting, ...some.properties };
    return { ...made, ...size, ...some, id, varName: id, properties: all };
  });
}

const textPattern = /(?:typed|blank)_\w+/g;
/**
 * Repeats are dropped but the order of first appearance stays, so texts in a different order also
 * fail the comparison.
 */
const textsIn = (output: string) => [...new Set(output.match(textPattern))];

function drawnTexts(widget: WidgetNode, project: ProjectDocument, previewLanguage: string) {
  // A paged container is drawn once with each of ten slots active, and the pages are joined before
  // the texts are collected.
  const pageCount = pagedContainerTypes.includes(widget.type) ? bindings.length : 1;
  const pages = Array.from({ length: pageCount }, (_, page) => {
    // The preview gets only the widget as a prop. Project, language and active page come through
    // the store, so they must be set before each rendering.
    designStore.run((design) => ({
      ...design,
      kzProject: project,
      previewLanguage,
      selectedId: widget.id,
      previewStylePart: 'list',
      activeSlots: { [widget.id]: page },
    }));
    return renderToStaticMarkup(createElement(WidgetPreview, { widget }));
  });
  return textsIn(pages.join());
}

for (const { id: lvglVersion, major } of lvglVersions) {
  testWithSanitizer(`LVGL ${major}: the device shows the texts of the canvas`, async () => {
    const widgets = getWidgetRegistry(lvglVersion)
      .getAllWidgets()
      .flatMap(({ type }) => boundWidgets(type, lvglVersion));
    const project = aProject({
      lvglVersion,
      i18n,
      settings: { useMultiLanguage: true },
      screens: [aScreen({ widgets })],
    });
    const main = join(import.meta.dirname, '../../testing/read-texts.c');
    const program = await buildProgram({ ...sanitized, main }, project, {});
    const { stdout, stderr, error } = await program([], { ASAN_OPTIONS: 'detect_leaks=0' });
    // A program that fails or complains is reported here, before its output is compared.
    expect(error ?? stderr).toBe('');
    const lines = stdout.trimEnd().split('\n');
    const shown = (textsOf: (widget: WidgetNode, language: string, line: string) => string[]) =>
      languages.flatMap((language, turn) =>
        widgets.map((widget, index) => {
          // The program prints a line for each widget, one language after the other. With 300
          // widgets, number 5 in the second language is at 1 * 300 + 5 = 305. `trimEnd` also
          // removes empty lines of the last widgets, which the fallback makes up for.
          const texts = textsOf(widget, language, lines[turn * widgets.length + index] ?? '');
          return `${language} ${widget.id}: ${texts.join(' ')}`;
        }),
      );
    // Language and widget id stand before the texts, so that a failed comparison names the widget
    // concerned.
    const onDevice = shown((_, __, line) => textsIn(line));
    expect(onDevice).toEqual(shown((widget, language) => drawnTexts(widget, project, language)));
  });
}
