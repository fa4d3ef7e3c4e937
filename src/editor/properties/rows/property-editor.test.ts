/*
 * Looks for option names that stay untranslated in Chinese, by running the options of the
 * registered widgets through `optionLabel` for each listed LVGL version.
 */
import { expect, test } from 'vitest';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import { getWidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import { tFor } from '../../i18n/texts.ts';
import { optionLabel } from './property-editor.tsx';

test('the options of widget properties speak Chinese', () => {
  const shownElsewhere = ['imageFillMode.label', 'slider.mode', 'bar.mode', 'arc.mode'];
  // Two capitals in a row count as a raw name, such as RANGE.
  const unnamed = lvglVersions
    .flatMap(({ id }) => getWidgetRegistry(id).getAllWidgets())
    .flatMap(({ props }) => props)
    .filter(({ label }) => !shownElsewhere.some((key) => label === `properties.${key}`))
    .flatMap((def) => (def.options ?? []).map((option) => optionLabel(def, option, tFor('zh-CN'))))
    .filter((label) => /[A-Z]{2}/.test(label));
  expect(unnamed).toEqual([]);
});
