/*
 * Pins down what opening does to a project: it fills in what a usable project lacks, drops
 * references that lead nowhere, and leaves alone what is already in order. Each test passes a
 * small project through prepareOpenedProject and looks at the parts concerned. Where toMatchObject
 * is used, fields that aren't named may differ, but lists must have the same length.
 */
import { expect, test } from 'vitest';
import type { ActionFields, EventAction } from '../../model/events/event-action.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { createDefaultI18n } from '../../model/texts/i18n-defaults.ts';
import type { TimerDef } from '../../model/timers/timer-def.ts';
import { newDefaultTypographyVariant } from '../../model/typographies/default-typography.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { prepareOpenedProject } from './opened-project.ts';

test('a project without texts and typographies gets a first language and a first typography', () => {
  expect(prepareOpenedProject(aProject())).toMatchObject({
    settings: { theme: 'default', defaultFont: '', useMultiLanguage: true },
    i18n: { languages: [{ code: 'en', displayName: 'English' }], fallbackLanguage: 'en' },
    typographies: [{ id: 'Default', group: 'Default' }],
    typographyGroups: ['Default'],
  });
  // Groups that exist are kept as they are, and 'Default' isn't added to them.
  expect(prepareOpenedProject(aProject({ typographyGroups: ['Headings'] }))).toMatchObject({
    typographies: [{ id: 'Default' }],
    typographyGroups: ['Headings'],
  });
});

test('the texts of a project that has lost its only language stay', () => {
  const entries = [{ key: 'yes', values: {} }];
  const i18n = { languages: [], fallbackLanguage: '', entries };
  const opened = prepareOpenedProject(aProject({ settings: { useMultiLanguage: true }, i18n }));
  // Only the languages and the fallback are filled in. Replacing the whole table by the default
  // would lose the entries.
  expect(opened.i18n).toEqual({ ...createDefaultI18n(), entries });
});

test('a text style with an emWin font shows that font, also where an older version forgot it', () => {
  // The variant has no bitmapSource; the font file is all there is to go by.
  const variants = [{ language: '', fontFile: 'old.XBF', size: 8 }];
  expect(
    prepareOpenedProject(aProject({ typographies: [{ id: 'Default', variants }] })),
  ).toMatchObject({ typographies: [{ variants: [{ bitmapSource: 'prebuilt' }] }] });
});

test('a project without a screen gets one', () => {
  expect(prepareOpenedProject(aProject({ screens: [] })).screens).toMatchObject([{ id: 'screen' }]);
});

test('a project that was opened before stays as it is', () => {
  // The button and the barcode are among those that a first opening changes, so the second one has
  // something to leave alone.
  const types = ['lv_btn', 'lv_barcode', 'lv_slider'];
  const widgets = types.map((type) => aWidget(type));
  const opened = prepareOpenedProject(aProject({ screens: [aScreen({ widgets })] }));
  // The very same object, not just an equal one: a copy would look like a change to whoever
  // compares by identity.
  expect(prepareOpenedProject(opened)).toBe(opened);
});

test('widgets with text get the default font, barcodes their length', () => {
  const ownFont = { property: 'text_font', part: 'main', state: 'default', value: 'typo:Title' };
  const title = aWidget('lv_label', { id: 'title', styleChanges: [ownFont] });
  const barcode = aWidget('lv_barcode', { properties: { data: 'A', scale: 1 } });
  // The widgets lie inside a box, so this also checks that children are reached and that the box
  // itself gets no font.
  const box = aWidget('lv_obj', { children: [aWidget('lv_btn'), title, barcode] });
  const { screens } = prepareOpenedProject(aProject({ screens: [aScreen({ widgets: [box] })] }));
  // The button gets the default typography, the title keeps the one it names, and the barcode gets
  // a width worked out from its data and scale.
  expect(screens[0]?.widgets).toEqual([
    {
      ...box,
      children: [
        aWidget('lv_btn', { styleChanges: [{ ...ownFont, value: 'typo:Default' }] }),
        title,
        { ...barcode, w: 66 },
      ],
    },
  ]);
});

test('only actions without a target and those with an existing one are kept', () => {
  const aimAt = (targetWidgetId: string) =>
    ({ id: targetWidgetId, type: 'widget-action', targetWidgetId }) as const;
  const event = (id: string, ...targets: string[]) => ({
    id,
    code: 'LV_EVENT_FOCUSED',
    actions: targets.map(aimAt),
  });
  // 'inner' exists, an empty target means none is set, and 'gone' exists nowhere. The binding
  // events have no actions; they stay or go by the widget id within their own id.
  const events = [
    event('e', 'inner', '', 'gone'),
    event('keyboard-binding-keys-focused'),
    event('keyboard-binding-gone-focused'),
  ];
  const keptEvents = [event('e', 'inner', ''), event('keyboard-binding-keys-focused')];
  const slider = aWidget('lv_slider', { events });
  // The targets lie elsewhere on purpose: 'inner' in a component and 'keys' on the second screen.
  // Looking only at the event's own screen would drop both.
  const { screens } = prepareOpenedProject(
    aProject({
      screens: [
        aScreen({ events, widgets: [slider] }),
        aScreen({ id: 's2', widgets: [aWidget('lv_slider', { id: 'keys' })] }),
      ],
      components: [
        { id: 'c', name: 'C', w: 1, h: 1, widgets: [aWidget('lv_slider', { id: 'inner' })] },
      ],
    }),
  );
  // The screen's own events are held to the same rule as those of its widgets.
  expect(screens[0]).toEqual(
    aScreen({ events: keptEvents, widgets: [{ ...slider, events: keptEvents }] }),
  );
});

const inFrench = { id: 'Title', variants: [{ ...newDefaultTypographyVariant(), language: 'fr' }] };

// 'en' is the first language and the fallback, and stays in each row. A fixed switch or a
// typography variant saves just the language it names, while a switch that follows its target may
// lead to any of them, so 'de' stays too.
test.each<[string, Partial<ProjectDocument>, string[]]>([
  ['nothing', {}, ['en']],
  ['a timer', { timers: [switching({ languageMode: 'fixed', languageCode: 'fr' })] }, ['en', 'fr']],
  ['a typography', { typographies: [inFrench] }, ['en', 'fr']],
  [
    'a list of them all',
    { timers: [switching({ languageMode: 'follow-target' })] },
    ['en', 'de', 'fr'],
  ],
])('languages without texts outlive the opening when they are named by %s', (_, fields, codes) => {
  const languages = ['en', 'de', 'fr'].map((code) => ({ code, displayName: code }));
  const i18n = { languages, fallbackLanguage: 'en', entries: [] };
  const project = aProject({ settings: { useMultiLanguage: true }, i18n, ...fields });
  const opened = prepareOpenedProject(project).i18n?.languages ?? [];
  expect(opened.map(({ code }) => code)).toEqual(codes);
});

/**
 * Being a function declaration, it can be called in the table above; inFrench is a const and has
 * to stand before that table.
 */
function switching(fields: Partial<ActionFields>): TimerDef {
  const action = { id: 'a', type: 'switch-language', ...fields } as const;
  return {
    id: 't',
    varName: 't',
    periodMs: 1000,
    autoStart: true,
    actions: [action as EventAction],
  };
}
