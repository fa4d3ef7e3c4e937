/*
 * Checks in one project that fonts are found in styles, actions, overrides, spans and
 * typographies, and that presets and typography references are left out.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { collectFontUsage } from './font-usage.ts';

const font = (value: string) => [{ property: 'text_font', part: 'main', state: 'default', value }];

test('every place that names a font file of the project is found', () => {
  // Of these three styles only a.ttf is a font file of the project.
  const label = aWidget('lv_label', {
    styleChanges: [...font('a.ttf'), ...font('typo:Title'), ...font('preset:unscii-8.ttf')],
    events: [
      {
        id: '1',
        code: 'LV_EVENT_CLICKED',
        actions: [{ id: '2', type: 'set-style', styleChanges: font('b.ttf') }],
      },
    ],
  });
  // The span lies below the card, so it is found only if children are searched too.
  const card = aWidget('ui_component', {
    componentOverrides: { inner: { styleChanges: font('c.ttf') } },
    children: [aWidget('lv_span', { spanItems: [{ text: '', font: 'a.ttf' }] })],
  });
  const variants = ['d.ttf', 'preset:unscii-8.ttf'].map((fontFile) => ({
    language: '',
    fontFile,
    size: 14,
  }));
  const project = aProject({
    screens: [aScreen({ widgets: [label, card] })],
    typographies: [{ id: 'Title', variants }],
  });
  // Order counts: fonts stand as first met, so the span's later use of a.ttf joins the entry the
  // label opened.
  expect([...collectFontUsage(project)]).toEqual([
    [
      'a.ttf',
      [
        { kind: 'widget', varName: 'lv_label', property: 'text_font' },
        { kind: 'widget', varName: 'lv_span', property: 'span_font' },
      ],
    ],
    ['b.ttf', [{ kind: 'widget', varName: 'lv_label', property: 'text_font' }]],
    ['c.ttf', [{ kind: 'widget', varName: 'ui_component', property: 'text_font' }]],
    ['d.ttf', [{ kind: 'typography', typographyId: 'Title', language: '' }]],
  ]);
});
