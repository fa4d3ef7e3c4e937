import { expect, test } from 'vitest';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import { getWidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import { entriesIn, findPaletteEntries, type PaletteCategory } from './palette-entries.ts';

const card: ComponentDef = { id: 'card', name: 'Card', w: 100, h: 80, widgets: [] };

/** What is shown, by category. */
function shown(search: string, category: PaletteCategory = 'all', version = 'v8.3.11') {
  const defs = getWidgetRegistry(version).getAllWidgets();
  const found = entriesIn(findPaletteEntries(defs, [card], search), category);
  const groups = found.groups.map((group) => [group.category, group.defs.map(({ type }) => type)]);
  return {
    ...Object.fromEntries(groups),
    ...(found.hasComponentPlace && { components: found.components.map(({ name }) => name) }),
  };
}

test.each([
  { search: 'lv_sl', finds: { Progress: ['lv_slider'] } },
  { search: ' SLIDER ', finds: { Progress: ['lv_slider'] } },
  { search: '滑', finds: { Progress: ['lv_slider'] } },
  { search: 'Multi', finds: {} },
  { search: 'card', finds: { components: ['Card'] } },
])('the palette finds "$search" by type and by name in either language', ({ search, finds }) => {
  expect(shown(search)).toEqual(finds);
});

test('a category shows what a search left of it', () => {
  expect(shown('gif', 'Image')).toEqual({ Image: ['lv_gif'] });
  expect(shown('gif', 'Button')).toEqual({});
  expect(shown('', 'Gauge')).toEqual({ Gauge: ['lv_meter'] });
  expect(shown('', 'Gauge', 'v9.6.0')).toEqual({ Gauge: ['lv_scale'] });
  expect(shown(' ', 'custom-components')).toEqual({ components: ['Card'] });
});
