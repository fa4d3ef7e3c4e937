/*
 * Checks import planning and its application together, by running a package built from one partial
 * project against another. Most behaviour sits in a table of cases that a single parametrised test
 * runs through planImport. Two longer tests follow: one overwrites a component that has an
 * instance, the other follows every renamed reference into the final result. The small builders at
 * the top are shared by the cases, so changing one of them shifts the expectations of several.
 */
import { expect, test } from 'vitest';
import type { PackageInspection } from '../../../bridge/component-package-operations.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { newDefaultTypography } from '../../../model/typographies/default-typography.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aComponentOf, packageOf, planImport } from '../../../testing/a-component-package.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import type { ImportDecisions } from './import-plan.ts';
import { droppedOverrideCounts } from './plan-components.ts';

/**
 * Decisions are keyed by component id, and the cases use these names as keys, so the builder has
 * to give a component an id equal to its name.
 */
const components = (...names: readonly string[]) => names.map((name) => aComponentOf(name));
const logo = aWidget('lv_img', { properties: { src: 'logo.png' } });
const otherLogo = aWidget('lv_img', { id: 'other', properties: { src: 'logo_1.png' } });
/**
 * Takes either a font path, such as 'lost.ttf', or a reference to a typography, such as
 * 'typo:Default'.
 */
const title = (font: string) =>
  aWidget('lv_label', {
    styleChanges: [{ property: 'text_font', part: 'main', state: 'default', value: font }],
  });
/**
 * The widgets always land in one component named 'Card'; cases that need several components use
 * the other builder.
 */
const withWidgets = (...widgets: readonly WidgetNode[]) => ({
  components: [aComponentOf('Card', { widgets })],
});
/**
 * Fills in all three lists, so that a case names just the one it is about.
 */
const assets = (fields: Partial<ProjectDocument['assets']>) => ({
  assets: { images: [], fonts: [], videos: [], ...fields },
});
/**
 * Has the id of the Default typography but another content, which is what makes the plan choose
 * between 'as-new' and 'keep-target'.
 */
const large = {
  ...newDefaultTypography(),
  variants: [{ language: '', fontFile: 'a.ttf', size: 99 }],
};
/**
 * The entry has a German value although only English is listed as a language. A project that takes
 * these languages therefore drops 'de', which the case on languages relies on.
 */
const labels = {
  languages: [{ code: 'en', displayName: 'English' }],
  entries: [{ key: 'hello', values: { en: 'Hello', de: 'Hallo' } }],
};
/**
 * Turns translations on in the project that receives the import. Cases without it plan no texts at
 * all.
 */
const settings = { useMultiLanguage: true };
const boundLabel = aWidget('lv_label', { textKeys: { text: 'hello' } });

/**
 * A key of the numbered kind gets different treatment from 'hello': when the texts behind it
 * differ, the import picks a new key rather than keeping the project's text.
 */
const numberedLabel = aWidget('lv_label', { textKeys: { text: 'key_text_1' } });
const numbered = (en: string) => ({
  languages: labels.languages,
  entries: [{ key: 'key_text_1', values: { en } }],
});

/**
 * Makes one action per target, with the target's id as its own id, so the number of actions equals
 * the number of arguments.
 */
const hides = (...targets: readonly string[]): EventBinding => ({
  id: 'clicked',
  code: 'LV_EVENT_CLICKED',
  actions: targets.map((id) => ({ id, type: 'widget-action', targetWidgetId: id })),
});

interface Case {
  readonly what: string;
  /**
   * The project that the package is made from.
   */
  readonly from: Partial<ProjectDocument>;
  /**
   * The project that receives the import; the builder's defaults apply to whatever is left out.
   */
  readonly to?: Partial<ProjectDocument>;
  readonly decisions?: ImportDecisions;
  /**
   * Replaces parts of the host's inspection, for example to say that no image file was found in
   * the package.
   */
  readonly found?: Partial<PackageInspection>;
  /**
   * Matched partially: fields that a case leaves out are not checked. Arrays must agree in length
   * and order, so an empty issues list means that there are none.
   */
  readonly plan: object;
  readonly result?: object;
}

/**
 * Two of the cases, traced: the project has 'card' and 'Card_1', which block 'Card' and 'Card_1'
 * in any letter case, so the package's 'Card' becomes 'Card_2'. In the case with typed names, 'My
 * Card' turns into 'My_Card' and still counts as 'import', because only the search for a free name
 * makes a 'rename'. After it 'my_card' is taken too, so the second component ends up as
 * 'my_card_1'.
 */
const cases: readonly Case[] = [
  {
    what: 'a component of a taken name gets a free one, whatever the letter case',
    from: { components: components('Card', 'Dial') },
    to: { components: components('card', 'Card_1') },
    plan: { components: [{ action: 'rename', name: 'Card_2' }, { name: 'Dial' }] },
  },
  {
    what: 'names that the user types become names in C, each once',
    from: { components: components('A', 'B', 'C', 'D') },
    decisions: {
      components: {
        A: { name: 'My Card' },
        B: { name: 'my_card' },
        C: { name: '3d' },
        D: { name: '?!' },
      },
    },
    plan: {
      components: [
        { action: 'import', name: 'My_Card' },
        { action: 'rename', name: 'my_card_1' },
        { action: 'import', name: '_3d' },
        { action: 'import', name: 'CustomContainer' },
      ],
    },
  },
  {
    what: 'what the LVGL version lacks is not imported',
    from: { ...withWidgets(aWidget('lv_scale')), lvglVersion: 'v9.6.0' },
    plan: {
      components: [{ action: 'skip', blocked: { reason: 'unsupported-widget' } }],
      issues: [{ code: 'cross-version', params: { from: 'v9.6.0', to: 'v8.3.11' } }],
      canImport: false,
    },
  },
  {
    what: 'another image of the same name takes neither place nor name from one that is added',
    from: withWidgets(logo, otherLogo),
    to: assets({ images: ['Logo.png'] }),
    plan: {
      images: [
        { sourcePath: 'logo.png', action: 'rename', targetPath: 'logo_2.png' },
        { sourcePath: 'logo_1.png', action: 'add', targetPath: 'logo_1.png' },
      ],
    },
  },
  {
    what: 'of two images whose names differ only in case, one gets another name',
    from: withWidgets(logo, aWidget('lv_img', { id: 'b', properties: { src: 'Logo.png' } })),
    plan: {
      images: [
        { sourcePath: 'Logo.png', action: 'add', targetPath: 'Logo.png' },
        { sourcePath: 'logo.png', action: 'rename', targetPath: 'logo_1.png' },
      ],
    },
  },
  {
    what: 'an image without a file is the project’s, or none',
    from: withWidgets(logo, otherLogo),
    to: assets({ images: ['logo.png'] }),
    found: { presentImages: [] },
    plan: {
      images: [
        { action: 'reuse', targetPath: 'logo.png' },
        { action: 'skip', targetPath: '' },
      ],
    },
  },
  {
    what: 'a changed Default typography comes as a new one, with its font',
    from: { ...withWidgets(title('typo:Default')), typographies: [large] },
    plan: {
      typographies: [{ action: 'add', targetId: 'Default_1', defaultChoice: 'as-new' }],
      fonts: [{ path: 'a.ttf', action: 'add', useCount: 1 }],
    },
  },
  {
    what: 'the project’s Default typography serves when the user wants it',
    from: { ...withWidgets(title('typo:Default')), typographies: [large] },
    decisions: { defaultTypography: 'keep-target' },
    plan: {
      typographies: [{ action: 'keep', differs: true, defaultChoice: 'keep-target' }],
      fonts: [],
      issues: [{ code: 'typography-differs' }],
    },
  },
  {
    what: 'actions on widgets that stay behind are reported, those on widgets that the project has are not',
    from: withWidgets(aWidget('lv_btn', { id: 'ok', events: [hides('ok', 'left', 'known')] })),
    to: { screens: [aScreen({ widgets: [aWidget('lv_label', { id: 'known' })] })] },
    plan: { issues: [{ code: 'missing-target', params: { count: 1 } }] },
  },
  {
    what: 'a font that nobody has is reported',
    from: withWidgets(title('lost.ttf'), title('typo:Lost')),
    found: { presentFonts: [] },
    plan: {
      fonts: [{ path: 'lost.ttf', action: 'missing', useCount: 1 }],
      issues: [{ code: 'missing-font' }, { code: 'typography-missing' }],
    },
  },
  {
    what: 'texts come in the languages that the project has',
    from: { ...withWidgets(boundLabel), i18n: labels },
    to: { settings, i18n: { ...labels, entries: [] } },
    plan: {
      i18n: { entries: [{ key: 'hello', status: 'new', action: 'add' }] },
      issues: [{ code: 'dropped-language', params: { languages: 'de' } }],
    },
  },
  {
    what: 'texts that the project has stay unless the user wants the package’s',
    from: { ...withWidgets(boundLabel), i18n: labels },
    to: { settings, i18n: labels },
    plan: { i18n: { entries: [{ status: 'exists', action: 'keep' }] }, issues: [] },
  },
  {
    what: 'another text under the same numbered key gets a key of its own',
    from: { ...withWidgets(numberedLabel), i18n: numbered('Hello') },
    to: { settings, i18n: numbered('Delete all') },
    plan: { i18n: { entries: [{ action: 'add', targetKey: 'key_text_2' }] }, issues: [] },
    result: {
      components: [{ component: { widgets: [{ textKeys: { text: 'key_text_2' } }] } }],
      i18nWrites: [{ key: 'key_text_2', mode: 'add', values: { en: 'Hello' } }],
    },
  },
  {
    what: 'C code in events is pointed out',
    from: withWidgets(
      aWidget('lv_btn', {
        events: [
          {
            id: 'e',
            code: 'LV_EVENT_CLICKED',
            actions: [
              { id: 'a', type: 'custom-code', customCode: 'go();' },
              { id: 'b', type: 'call-function', functionName: 'beep' },
            ],
          },
        ],
      }),
    ),
    plan: {
      issues: [
        { code: 'custom-function', params: { functions: 'beep' } },
        { code: 'custom-code', params: { count: 1 } },
      ],
    },
  },
];

// A case without an expected result gets an empty object, which matches whatever comes out.
test.each(cases)('$what', ({ from, to, decisions, found, plan, result = {} }) => {
  expect(planImport(packageOf(from), to, decisions, found)).toMatchObject({ plan, result });
});

test('a component that is overwritten keeps what its instances have changed', () => {
  // Used on both sides: the package has it as it stands, while the project's copy has another id
  // and points to the project's button. Name and code stay equal.
  const trigger = {
    id: 'new-trigger',
    name: 'pressed',
    widgetId: 'new-ok',
    code: 'LV_EVENT_PRESSED',
  };
  // The button has a different id from the project's, so only its type and name can pair the two.
  // The label has no counterpart in the project.
  const source = aComponentOf('Card', {
    widgets: [aWidget('lv_btn', { id: 'new-ok', varName: 'ok' }), aWidget('lv_label')],
    triggers: [trigger],
  });
  // The name differs from the package's in letter case only, which still makes it the target. Its
  // slider has no partner in the new version and so disappears.
  const target = aComponentOf('card', {
    widgets: [aWidget('lv_btn', { id: 'ok' }), aWidget('lv_slider', { id: 'gone' })],
    triggers: [{ ...trigger, id: 'trigger', widgetId: 'ok' }],
  });
  // Edits one widget that survives and one that doesn't, so the count at the end can tell them
  // apart.
  const instance = aWidget('ui_component', {
    componentId: 'card',
    componentOverrides: { ok: { x: 1 }, gone: { x: 1 } },
  });
  const project = { components: [target], screens: [aScreen({ widgets: [instance] })] };
  // Keyed by the id in the package, 'Card', and not by the project's 'card'. The const assertion
  // keeps 'overwrite' a literal type, which the decisions require.
  const decisions = { components: { Card: { action: 'overwrite' } } } as const;
  const { plan, result } = planImport(packageOf({ components: [source] }), project, decisions);
  // Component, button and trigger take over the project's ids, and the name keeps the project's
  // spelling. That is how instances and their overrides still find what they refer to.
  expect(result.components).toMatchObject([
    {
      replacesComponentId: 'card',
      component: {
        ...{ id: 'card', name: 'card' },
        widgets: [{ id: 'ok' }, { type: 'lv_label' }],
        triggers: [{ id: 'trigger', widgetId: 'ok' }],
      },
    },
  ]);
  // Only the edit to 'gone' is lost; the one to 'ok' lives on under the kept id.
  expect(droppedOverrideCounts(aProject(project), plan).get('Card')).toBe(1);
});

test('everything that an imported component names is there under its new name', () => {
  // Refers to the same image as the logo widget, but from a style, so both ways of naming an image
  // have to be rewritten.
  const background = { property: 'bg_img_src', part: 'main', state: 'default', value: 'logo.png' };
  const label = title('typo:Default');
  // The frame position lies far out, and the result is expected to bring it back from 5000 to 480
  // + 2000 - 100 = 2380.
  const source = aComponentOf('Card', {
    frameX: 5000,
    widgets: [
      logo,
      {
        ...label,
        textKeys: { text: 'hello' },
        styleChanges: [...(label.styleChanges ?? []), background],
      },
    ],
  });
  // The project already has files named like the package's image and font, which forces both to be
  // renamed. Translations are not turned on here.
  const { result } = planImport(
    packageOf({ components: [source], typographies: [large], i18n: labels }),
    assets({ images: ['logo.png'], fonts: ['a.ttf'] }),
  );
  // Each new name has to agree wherever it occurs: 'logo_1.png' in the property, the style and the
  // file list, 'a_1.ttf' in the typography, the fonts and the file list. With translations off,
  // the label loses its text key and nothing is written for it.
  expect(result).toMatchObject({
    components: [
      {
        component: {
          frameX: 480 + 2000 - 100,
          widgets: [
            { properties: { src: 'logo_1.png' } },
            { textKeys: {}, styleChanges: [{ value: 'typo:Default_1' }, { value: 'logo_1.png' }] },
          ],
        },
      },
    ],
    typographies: [{ id: 'Default_1', variants: [{ fontFile: 'a_1.ttf' }] }],
    fonts: ['a_1.ttf'],
    i18nWrites: [],
    files: {
      imageFiles: [{ sourcePath: 'logo.png', targetPath: 'logo_1.png' }],
      fontFiles: [{ sourcePath: 'a.ttf', targetPath: 'a_1.ttf' }],
    },
  });
});
