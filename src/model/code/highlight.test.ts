/*
 * Checks how C and JSON text is cut into coloured tokens, and how folding is worked out from those
 * tokens. Colours here are plain role names, so an expected value such as 'keyword int' reads as
 * role and text. The fold tests feed the highlighter's output straight into `findFoldRanges`, so a
 * change in tokenizing can break them too.
 */
import { expect, test } from 'vitest';
import { findFoldRanges, visibleLines } from './fold-ranges.ts';
import { type CodeColors, type CodeToken, highlightC, highlightLines } from './highlight.ts';

/**
 * The two empty strings are falsy, which is how `coloured` drops punctuation and plain words from
 * the expected lists.
 */
const colors: CodeColors = {
  comment: 'comment',
  string: 'string',
  preproc: 'preproc',
  keyword: 'keyword',
  type: 'type',
  func: 'func',
  number: 'number',
  key: 'key',
  jsonBool: 'jsonBool',
  punct: '',
  default: '',
};

/** Only what has a colour of its own. */
const coloured = (tokens: readonly CodeToken[] = []) =>
  tokens.filter(({ color }) => color).map(({ text, color }) => `${color} ${text}`);

const highlightJson = (text: string) =>
  highlightLines(text.split('\n'), 'json', colors).map(({ tokens }) => tokens);

test.each([
  ['/* a */ word /* b', ['comment /* a */', 'comment /* b']],
  ['/*/ still open', ['comment /*/ still open']],
  ['go("a\\"b", \'\\\'\', "open', ['func go', 'string "a\\"b"', "string '\\''", 'string "open']],
  ['#include <lvgl.h> // x', ['preproc #include', 'string <lvgl.h>', 'comment // x']],
  ['#define MAX 0x1Fu + 1.5f', ['preproc #define', 'number 0x1Fu', 'number 1.5f']],
  [
    'static lv_obj_t *o = lv_obj_create (NULL);',
    ['keyword static', 'type lv_obj_t', 'func lv_obj_create', 'keyword NULL'],
  ],
])('the colours of C: %s', (line, expected) => {
  const [tokens] = highlightC(line, colors);
  expect(coloured(tokens)).toEqual(expected);
  // `coloured` leaves tokens out, so this makes sure that no character was lost or doubled.
  expect(tokens?.map(({ text }) => text).join('')).toBe(line);
});

test('a block comment goes on until it is closed', () => {
  const lines = highlightC('int a; /* one\n\ntwo */ int b;', colors);
  expect(lines.map(coloured)).toEqual([
    ['keyword int', 'comment /* one'],
    [],
    ['comment two */', 'keyword int'],
  ]);
});

test('the colours of JSON tell names from values', () => {
  // `trues` must not count as `true` with a letter behind it, hence its absence below.
  const [tokens] = highlightJson('{"a" : "b", "c": [-1.5e+3, true, trues]}');
  expect(coloured(tokens)).toEqual([
    'key "a"',
    'string "b"',
    'key "c"',
    'number -1.5e+3',
    'jsonBool true',
  ]);
});

test('an edit makes only those lines anew that look different after it', () => {
  const before = highlightLines(['a', 'b', 'c */ d', 'e'], 'c', colors);
  const after = highlightLines(['a', 'new /*', 'b', 'c */ d', 'e'], 'c', colors, before);
  expect(after.map((line) => before.includes(line))).toEqual([true, false, false, false, true]);
  expect(after.map(({ tokens }) => tokens)).toEqual(highlightC('a\nnew /*\nb\nc */ d\ne', colors));
});

test('a function folds from its head, and JSON at both kinds of brackets', () => {
  const c = ['void f(void)', '', '{', '  if (a) { b("}"); }', '  while (x) {', '  }', '}', 'end'];
  const ranges = findFoldRanges(highlightC(c.join('\n'), colors), 'c');
  expect([...ranges]).toEqual([
    [4, 5],
    [0, 6],
  ]);
  expect(visibleLines(c.length, ranges, new Set([0, 4]))).toEqual([0, 7]);
  const json = highlightJson('{\n"a": [\n1\n]\n}');
  expect([...findFoldRanges(json, 'json')]).toEqual([
    [1, 3],
    [0, 4],
  ]);
});

test('a C function may have the name of something that JavaScript objects have', () => {
  // `valueOf` is inherited by plain objects, so a lookup by name in one would find it.
  const lines = highlightC('void f(void) {\n  valueOf(x);\n}', colors);
  expect([...findFoldRanges(lines, 'c')]).toEqual([[0, 2]]);
});
