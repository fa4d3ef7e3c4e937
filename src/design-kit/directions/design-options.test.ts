/*
 * Pins down what clients can rely on: repeatable results for a seed, the form of the build calls,
 * and the answer for displays on which no layout fits. The last test guards the data tables, so
 * new patterns, concepts or details need a matching change there. Expected values depend on the
 * order in which the generators draw numbers and on the contents of the lists.
 */
import { expect, test } from 'vitest';
import { patternDefinitions } from '../patterns/pattern-definitions.ts';
import { answerDesignOptions } from './answer-design-options.ts';
import { atomPatterns, blockPatterns, designBriefs } from './design-briefs.ts';
import { designDirections } from './design-options.ts';
import { kindTexts, screenKinds } from './kinds.ts';
import { seededRandom, seededShuffle } from './seeded-random.ts';

test('a seed gives the same numbers on every machine', () => {
  const source = seededRandom(0);
  // Exact values, because a generator that is merely consistent with itself could still change the
  // designs behind known seeds.
  expect([source(), source(), source()]).toEqual([
    0.26642920868471265, 0.0003297457005828619, 0.2232720274478197,
  ]);
  // Seeds count modulo 2 ** 32, so this one equals 0.
  expect(seededRandom(2 ** 32)()).toBe(seededRandom(0)());
  const items = [1, 2, 3, 4, 5];
  // Sorting takes the order out of the comparison: what is checked is that a shuffle neither loses
  // nor doubles an item.
  expect(seededShuffle(items, seededRandom(7)).toSorted()).toEqual(items);
});

test('an option lists the calls that build it, and a seed repeats it', () => {
  // Five options from two layouts that fit, so the list has to wrap around.
  const options = designDirections(480, 320, 'pin', 5, 42);
  expect(options).toEqual(designDirections(480, 320, 'pin', 5, 42));
  const [a, b, ...further] = options.map(({ layout }) => layout);
  expect([a, b].toSorted()).toEqual(['pin-pad-left', 'pin-pad-right']);
  // Layouts alternate as a, b, a, b, a; no layout comes back before the other has had its turn.
  expect(further).toEqual([a, b, a]);
  // The palette has twelve accents and is read by index, so five options can't share one.
  expect(new Set(options.map(({ theme }) => theme.accent)).size).toBe(5);

  // The default object satisfies the type checker, for which the first element may be undefined.
  const [{ name, theme, calls } = {}] = options;
  // An accent name is a single word, while a theme id may contain hyphens.
  expect(name).toMatch(/^Keys on the (left|right), \w+ on [\w-]+$/);
  // The theme has to come before the parts, and accentName must not appear among the arguments.
  expect(calls?.[0]).toEqual({
    tool: 'theme_apply',
    args: { theme: theme?.theme, accent: theme?.accent, radius: theme?.radius },
  });
  expect(calls?.[1]).toEqual({
    tool: 'pattern_insert',
    args: { pattern: 'title_bar', params: { title: 'Unlock' }, x: 0, y: 0, w: 480, h: 44 },
  });
});

test('a display that is too small for any layout still gets ideas', () => {
  // Both modes ask for the same display and seed, so the mode alone makes the difference.
  const ask = (mode: 'ready' | 'brief') =>
    answerDesignOptions({ width: 128, height: 128 }, { kind: 'pin', mode, seed: 1 });
  // Needs the inner function, since toThrow has to make the call itself to catch the error.
  expect(() => ask('ready')).toThrow('No pin layout fits a 128x128 display.');
  expect(ask('brief').briefs).toHaveLength(3);
});

test('a brief gives ideas in place of positions', () => {
  const briefs = designBriefs('pin', 5, 3);
  expect(briefs).toEqual(designBriefs('pin', 5, 3));
  // Pin has three concepts, so the heroes of briefs four and five equal those of one and two.
  expect(briefs.map(({ hero }) => hero).slice(3)).toEqual(
    briefs.map(({ hero }) => hero).slice(0, 2),
  );
  for (const { details } of briefs) {
    expect([2, 3]).toContain(details.length);
    expect(new Set(details).size).toBe(details.length);
  }
});

test('every part is either small or a block, and every kind has its ideas', () => {
  // Comparing sorted lists finds a pattern that is in neither list as well as one that is in both
  // or listed twice.
  expect([...atomPatterns, ...blockPatterns].toSorted()).toEqual(
    patternDefinitions.map(({ id }) => id).toSorted(),
  );
  const counts = screenKinds
    .map((kind) => kindTexts[kind])
    .map((texts) => [texts.concepts.length, texts.details.length]);
  // One pair for each kind in the order of screenKinds: number of concepts, then number of
  // details. Player comes first with 5 and 7, pin last with 3 and 5.
  expect(counts).toEqual([
    [5, 7],
    [4, 6],
    [4, 6],
    [4, 5],
    [4, 5],
    [4, 5],
    [3, 5],
  ]);
});
