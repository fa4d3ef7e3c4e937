/*
 * Packages one card through packageOf and checks what the manifest, the events, the typographies
 * and the texts hold afterwards. The card and its project mix things that have to travel with
 * things that must stay behind, so both sides of the selection show in the expected values.
 */
import { expect, test } from 'vitest';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import { aComponentOf, packageOf } from '../../../testing/a-component-package.ts';
import { aWidget } from '../../../testing/records.ts';

const font = (value: string) => ({ property: 'text_font', part: 'main', state: 'default', value });

/**
 * Stands in both events of the label, which makes the expected count of dropped jumps two.
 */
const jump = { id: 'jump', type: 'screen-jump', targetScreenId: 'home' } as const;
const call = { id: 'call', type: 'call-function', functionName: 'beep' } as const;

test('a package has what its components need, and nothing of their project', () => {
  // The event "gone" has nothing but a jump and must vanish altogether, while "kept" lives on with
  // its call. Of the three fonts, only Title is a typography that this project defines itself.
  const card = aComponentOf('Card', {
    widgets: [
      aWidget('lv_img', { properties: { src: 'logo.png' } }),
      aWidget('lv_label', {
        textKeys: { text: 'hello' },
        styleChanges: [font('typo:Title'), font('typo:Default'), font('preset:unscii-8.ttf')],
        events: [
          { id: 'gone', code: 'LV_EVENT_PRESSED', actions: [jump] },
          { id: 'kept', code: 'LV_EVENT_CLICKED', actions: [jump, call] },
        ],
      }),
    ],
  });
  const variant = { language: '', fontFile: 'brand.ttf', size: 20 };
  // Of these fields renderMode has to survive; the vector source and path belong to the storage
  // that is reset.
  const stored = {
    renderMode: 'vector',
    vectorSource: 'file',
    vectorPath: '/sd/brand.ttf',
  } as const;
  const { manifest, components, typographies, i18n } = packageOf(
    {
      components: [card],
      typographies: [{ id: 'Title', group: 'Mine', variants: [{ ...variant, ...stored }] }],
      i18n: {
        languages: [{ code: 'en', displayName: 'English' }],
        entries: ['hello', 'unused'].map((key) => ({ key, values: { en: key } })),
      },
    },
    { 'logo.png': { ...defaultImageSettings, storage: { source: 'file' } } },
  );
  // The image has lost its storage setting. Neither the unchanged Default typography nor the
  // preset font is listed, and brand.ttf is there because Title uses it.
  expect(manifest.dependencies).toEqual({
    images: [{ path: 'logo.png', sha256: '', size: 0, settings: defaultImageSettings }],
    fonts: [{ path: 'brand.ttf', bundled: true, sha256: '', size: 0 }],
    typographies: ['Title'],
    i18nKeys: ['hello'],
    languages: ['en'],
    customFunctions: ['beep'],
  });
  expect(manifest.dropped).toEqual({ screenJumpActions: 2, fontStorageSettings: 1 });
  expect(components[0]?.widgets[1]?.events).toEqual([
    { id: 'kept', code: 'LV_EVENT_CLICKED', actions: [call] },
  ]);
  // The builder sets group to undefined instead of removing it. toEqual ignores undefined fields,
  // so this passes, where toStrictEqual would not.
  expect(typographies).toEqual([{ id: 'Title', variants: [{ ...variant, renderMode: 'vector' }] }]);
  expect(i18n.entries).toEqual([{ key: 'hello', values: { en: 'hello' } }]);
});
