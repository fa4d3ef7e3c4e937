/*
 * Checks the ready layouts from two sides. The first test carries out the calls of
 * designDirections for many displays, kinds and seeds and looks for problems in the finished
 * screens. The others draw the layouts directly through fittingLayouts and compare which ones fit
 * and where their boxes stand. Those exact numbers depend on the metrics, so a change there can
 * break them as well as one in a layout.
 */
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { designProblems } from '../../testing/design-problems.ts';
import { designedProject, drawnWidgets } from '../../testing/drawn-operations.ts';
import { aScreen } from '../../testing/records.ts';
import { customizeTheme } from '../applied-theme.ts';
import { createDesignContext } from '../metrics.ts';
import { findPattern } from '../patterns/pattern-definitions.ts';
import { runPattern } from '../patterns/run-pattern.ts';
import { designThemes } from '../themes.ts';
import { designDirections, type DesignOption } from './design-options.ts';
import { screenKinds } from './kinds.ts';
import { drawLayout, layoutArchetypes } from './layout-archetypes.ts';
import { firstChoicePicker } from './seeded-random.ts';

const displays = [
  [128, 160],
  [172, 320],
  [240, 240],
  [240, 320],
  [320, 240],
  [320, 480],
  [480, 272],
  [480, 320],
  [480, 800],
  [800, 480],
  [1024, 600],
  [1280, 800],
] as const;

const allLayouts = Object.values(layoutArchetypes).flat();

test('no ready layout has anything to mend, on any display', { timeout: 120_000 }, () => {
  const layouts = new Set<string>();
  // A set, because many seeds lead to the same layout and its problem should be listed once.
  const problems = new Set<string>();
  for (const [width, height] of displays) {
    for (const kind of screenKinds) {
      for (let seed = 0; seed < 30; seed++) {
        for (const option of designDirections(width, height, kind, 1, seed)) {
          layouts.add(option.layout);
          for (const problem of designProblems(drawnProject(option, width, height))) {
            problems.add(`${option.layout} on ${width}x${height}: ${problem}`);
          }
        }
      }
    }
  }
  expect([...problems]).toEqual([]);
  // Each ready layout must have come up for at least one display and seed. One that fits nowhere
  // fails here, and so does an id used twice, since the set holds it only once.
  expect([...layouts].sort()).toEqual(allLayouts.map(({ id }) => id).sort());
});

/** What the calls of an option make of an empty screen. */
function drawnProject(option: DesignOption, width: number, height: number): ProjectDocument {
  const { theme: base, accent, radius } = option.theme;
  const theme = customizeTheme({ base, accent, radius })?.theme;
  if (!theme) throw new Error(`no theme ${base}`);
  const ctx = createDesignContext(width, height, theme);
  // Only pattern_insert calls draw something here; others add no widgets. What remains of the
  // arguments after the pattern and its params is the box.
  const widgets = option.calls.flatMap((call, index) => {
    if (call.tool !== 'pattern_insert') return [];
    const { pattern: part, params, ...box } = call.args;
    const definition = findPattern(part);
    if (!definition) throw new Error(`no part ${part}`);
    return drawnWidgets(runPattern(definition, ctx, params, box).ops, `ui${index}`);
  });
  return designedProject(ctx, [aScreen({ widgets })]);
}

const fittingLayouts = (width: number, height: number) => {
  const [theme] = designThemes;
  if (!theme) throw new Error('no theme');
  const ctx = createDesignContext(width, height, theme);
  return new Map(
    allLayouts.flatMap((direction) => {
      // firstChoicePicker uses no random numbers, so the fitting layouts and their boxes are the
      // same on each run.
      const layout = drawLayout(direction, ctx, firstChoicePicker);
      return layout ? [[direction.id, layout]] : [];
    }),
  );
};

test('layouts that would be too tight are left out', () => {
  const missing = (width: number, height: number) => {
    const fitting = fittingLayouts(width, height);
    return allLayouts.map(({ id }) => id).filter((id) => !fitting.has(id));
  };
  expect(missing(320, 240)).toEqual([]);
  expect(missing(480, 272)).toEqual([
    'player-header-left',
    'player-header-right',
    'player-minimal',
    'control-ruler',
    'dashboard-hero',
  ]);
  // One tile is enough for settings-tiles, while the settings list needs three rows and the banner
  // layout two.
  expect([...fittingLayouts(160, 128).keys()]).toEqual(['settings-tiles']);
});

test('a layout fills the display and says what is left', () => {
  const boxesOf = (id: string, width: number, height: number) => {
    // A layout that did not fit gives an empty list, so the comparison fails instead of the
    // lookup. The own areas come after the regions.
    const { regions = [], own = [] } = fittingLayouts(width, height).get(id) ?? {};
    return [...regions, ...own].map(({ box: { x, y, w, h } }) => [x, y, w, h].join(' '));
  };
  // Title bar, cover, track info, progress, buttons and, last, the own area under the cover, which
  // reaches from 172 down to the bottom at 232.
  expect(boxesOf('player-cover-left', 320, 240)).toEqual([
    '0 0 320 36',
    '8 44 124 124',
    '140 44 172 104',
    '140 152 172 36',
    '140 192 172 40',
    '8 172 124 60',
  ]);
  expect(boxesOf('pin-pad-right', 320, 240)).toEqual([
    '0 0 320 36',
    '112 44 200 140',
    '8 44 96 72',
    '8 124 96 32',
    '8 160 96 72',
  ]);
  expect(boxesOf('dashboard-cards', 800, 480)).toEqual([
    '0 0 800 56',
    ...[72, 196].flatMap((y) => [16, 276, 536].map((x) => `${x} ${y} 248 112`)),
    '0 424 800 56',
  ]);
  // On a tall display the cover is as wide as the content, in the middle of its space.
  expect(boxesOf('player-cover-top', 480, 800)[1]).toBe('12 100 456 456');
});
