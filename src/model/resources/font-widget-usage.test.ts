/*
 * Checks the two font usage maps, by typography id and by font file, against one small project.
 * Both results are flattened to "screen widget" strings, so a widget counted twice would show as a
 * second entry.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { collectFontWidgetUsage, collectTypographyUsage } from './font-widget-usage.ts';

const font = (value: string, state = 'default') => ({
  property: 'text_font',
  part: 'main',
  state,
  value,
});

test('a widget uses a font once, whether it names the file, its style or both', () => {
  const variants = [{ language: '', fontFile: 'a.ttf', size: 14 }];
  // The label names Title in two states, a.ttf directly in a third, and Small only inside an
  // override, yet it may stand just once under each key.
  const label = aWidget('lv_label', {
    styleChanges: [font('typo:Title'), font('typo:Title', 'pressed'), font('a.ttf', 'checked')],
    componentOverrides: { inner: { styleChanges: [font('typo:Small')] } },
  });
  const project = aProject({
    typographies: [
      { id: 'Title', variants },
      { id: 'Small', variants },
      { id: 'Unused', variants: [{ language: '', fontFile: 'unused.ttf', size: 9 }] },
    ],
    screens: [
      aScreen({
        id: 'other',
        widgets: [aWidget('lv_span', { spanItems: [{ text: '', font: 'b.ttf' }] })],
      }),
      aScreen({ widgets: [label] }),
    ],
  });
  const users = (usage: ReturnType<typeof collectTypographyUsage>) =>
    Object.fromEntries(
      [...usage].map(([key, entries]) => [
        key,
        entries.map(({ screenId, widgetId }) => `${screenId} ${widgetId}`),
      ]),
    );
  expect(users(collectTypographyUsage(project))).toEqual({
    Title: ['screen lv_label'],
    Small: ['screen lv_label'],
  });
  // a.ttf is reached directly, through Title and through Small. unused.ttf has no key, since no
  // widget names its typography.
  expect(users(collectFontWidgetUsage(project))).toEqual({
    'b.ttf': ['other lv_span'],
    'a.ttf': ['screen lv_label'],
  });
});
