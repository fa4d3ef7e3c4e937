import { expect } from 'vitest';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { styleGroupTable, type StylePropDef } from '../../../model/styles/style-groups.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';

testWithGcc('every style that the editor offers is one that LVGL knows', () => {
  const offered = styleGroupTable
    .flatMap(({ properties }) => properties)
    // The ticks of a scale have a length. LVGL 8 has no scales.
    .filter(({ key, unsupported }) => !unsupported && key !== 'length');
  const styleChanges = offered.flatMap((def) =>
    valuesOf(def).map((value) => ({ property: def.key, part: 'main', state: 'default', value })),
  );
  const widget = aWidget('lv_obj', { styleChanges });
  const project = aProject({ screens: [aScreen({ widgets: [widget] })] });
  expect(compilerMessages(project)).toBe('');
});

function valuesOf({ valueType, options = [] }: StylePropDef): readonly StyleValue[] {
  const values: Readonly<Record<StylePropDef['valueType'], readonly StyleValue[]>> = {
    COLOR: ['#2196F3'],
    OPA: [128],
    INT: [5],
    BOOL: [true],
    ENUM: options,
    TEXT: ['picture.png'],
    FONT: ['typo:Title'],
  };
  return values[valueType];
}
