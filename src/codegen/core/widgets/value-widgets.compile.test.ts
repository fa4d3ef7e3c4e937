import { expect } from 'vitest';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';

testWithGcc('all value widgets compile without a warning', () => {
  const properties = {
    mode: 'SYMMETRICAL',
    start_value: 10,
    anim_enable: true,
    bg_color: '#f00',
    radius: 4,
    left_value: 10,
    rotation: 90,
    change_rate: 100,
    digit_count: 10,
    rollover: true,
    color: 255,
    brightness: 300,
    mode_fixed: true,
  };
  const color = { state: 'default', property: 'text_color', value: '#080' };
  const styleChanges = ['main', 'items', 'button'].map((part) => ({ ...color, part }));
  const variants = [
    { hidden: true },
    { properties, styleChanges },
    { properties: { show_buttons: false }, styleChanges },
  ];
  const types = 'slider bar arc spinner spinbox switch led colorwheel calendar'.split(' ');
  const widgets = types.flatMap((type) =>
    variants.map((fields, index) => aWidget(`lv_${type}`, { id: `${type}${index}`, ...fields })),
  );
  expect(compilerMessages(aProject({ screens: [aScreen({ widgets })] }))).toBe('');
});
