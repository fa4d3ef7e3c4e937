import { expect, test } from 'vitest';
import { newDefaultTypography } from '../../../../model/typographies/default-typography.ts';
import { builtinStylePresets } from './builtin-style-presets.ts';
import { filterPresetChanges, withKnownTypographies } from './preset-changes.ts';

const changesFor = (type: string, name: string) => {
  const preset = builtinStylePresets.find((preset) => preset.name === name);
  const kept = filterPresetChanges(type, preset?.changes ?? []);
  return kept.map(({ part, property }) => `${part} ${property}`);
};

test('a preset gives a widget what its type can show', () => {
  expect(changesFor('lv_btn', 'primary')).toHaveLength(5);
  expect(changesFor('lv_bar', 'primary')).toEqual(['main bg_color', 'main bg_opa']);
  expect(changesFor('lv_line', 'primary')).toEqual([]);
  expect(changesFor('lv_slider', 'sliderModern')).toContain('knob border_width');
});

test('a preset of another project leaves out the typographies that this one lacks', () => {
  const changes = ['typo:Title', 'typo:Default', 'preset:unscii-8.ttf', 4].map((value) => ({
    ...{ property: 'any', part: 'main', state: 'default' },
    value,
  }));
  const known = withKnownTypographies(changes, [newDefaultTypography()]);
  expect(known.map(({ value }) => value)).toEqual(['typo:Default', 'preset:unscii-8.ttf', 4]);
});
