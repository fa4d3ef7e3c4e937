/*
 * Builds a single widget that carries every supported style, state and flag from the tables, and
 * has the C generated for it compiled. An empty string of messages is the pass.
 */
import { expect } from 'vitest';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { styleGroupTable, type StylePropDef } from '../../../model/styles/style-groups.ts';
import {
  lvgl9StyleProps,
  unofferedStyleProps,
} from '../../../model/styles/unoffered-style-props.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { lvglConstants } from '../c/lvgl-constants.ts';

testWithGcc('LVGL knows every style, state and flag that a design can have', () => {
  const props = [
    ...styleGroupTable.flatMap(({ properties }) => properties),
    ...unofferedStyleProps,
    ...lvgl9StyleProps,
  ];
  // One property may give several changes for the same part and state; each value should reach the
  // compiler, whichever wins.
  const styleChanges = props
    .filter(({ unsupported }) => !unsupported)
    .flatMap((def) => valuesOf(def).map((value) => ({ property: def.key, value })))
    .map((style) => ({ ...style, part: 'main', state: 'default' }));
  // The names of both versions are mixed, and cut to the form of a design: LV_STATE_PRESSED
  // becomes "pressed".
  const allWords = [...lvglConstants.v8, ...lvglConstants.v9].map((name) => name.toLowerCase());
  const [states, flags] = ['lv_state_', 'lv_obj_flag_'].map((start) =>
    allWords.filter((name) => name.startsWith(start)).map((name) => name.slice(start.length)),
  );
  // The styles above are all for the default state, so each state gets one simple style here.
  const inStates = states?.map((state) => ({ property: 'opa', part: 'main', state, value: 9 }));
  const widget = aWidget('lv_obj', { styleChanges: [...styleChanges, ...(inStates ?? [])], flags });
  const project = aProject({ screens: [aScreen({ widgets: [widget] })] });
  expect(compilerMessages(project)).toBe('');
});

function valuesOf({ valueType, options = [] }: StylePropDef): readonly StyleValue[] {
  // Of the five fallback words, those that don't fit a property are dropped by the emitter and
  // leave no line.
  const values: Readonly<Record<StylePropDef['valueType'], readonly StyleValue[]>> = {
    COLOR: ['#2196F3'],
    OPA: [128],
    INT: [5],
    BOOL: [true],
    // For those that the editor doesn't offer: one of these is right for each.
    ENUM: options.length > 0 ? options : ['FLEX', 'ROW', 'START', 'AUTO', 'NONE'],
    TEXT: ['picture.png'],
    FONT: ['typo:Title'],
  };
  return values[valueType];
}
