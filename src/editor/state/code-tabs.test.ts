import { expect, test } from 'vitest';
import {
  type CodeTabs,
  type CodeTabsEvent,
  fileTextOf,
  isUnsaved,
  noCodeTabs,
  reduceCodeTabs,
} from './code-tabs.ts';

const file = (relativePath: string, content = relativePath) => ({ relativePath, content });
const main = file('generated/main.c');
const own = file('custom/own.c', 'one\r\ntwo\r\n');
const app = file('custom/app.c');

const after = (...events: readonly CodeTabsEvent[]): CodeTabs =>
  events.reduce(reduceCodeTabs, noCodeTabs);

const opened = [main, own, app].map((opening) => ({ type: 'open' as const, file: opening }));
const typed = { type: 'edit', path: own.relativePath, text: 'typed' } as const;
const refresh = (...files: (typeof main)[]): CodeTabsEvent => ({
  type: 'refresh',
  files,
  asked: after(...opened, typed),
});

/** The open files; an asterisk marks unsaved text, brackets the tab in front. */
const shown = ({ tabs, activePath }: CodeTabs) =>
  tabs
    .map((tab) => {
      const name = `${tab.relativePath.replace(/^.*\//, '')}${isUnsaved(tab) ? '*' : ''}`;
      return tab.relativePath === activePath ? `[${name}]` : name;
    })
    .join(' ');

const select = (path: string): CodeTabsEvent => ({ type: 'select', path });

test.each<[string, readonly CodeTabsEvent[], string]>([
  ['a new one comes to the front', [], 'main.c own.c [app.c]'],
  [
    'an open file keeps its place and text',
    [typed, { type: 'open', file: own }],
    'main.c [own.c*] app.c',
  ],
  [
    'closing shows the next one',
    [select(own.relativePath), { type: 'close', path: own.relativePath }],
    'main.c [app.c]',
  ],
  [
    'closing the last one shows that before it',
    [{ type: 'close', path: app.relativePath }],
    'main.c [own.c]',
  ],
  [
    'closing another one leaves the front',
    [{ type: 'close', path: main.relativePath }],
    'own.c [app.c]',
  ],
  ['close others', [typed, { type: 'closeOthers', path: own.relativePath }], '[own.c*]'],
  [
    'close to the left, of the first',
    [{ type: 'closeToLeft', path: main.relativePath }],
    'main.c own.c [app.c]',
  ],
  [
    'close to the left, with the front',
    [select(main.relativePath), { type: 'closeToLeft', path: own.relativePath }],
    '[own.c] app.c',
  ],
  ['close all', [typed, { type: 'closeAll' }], ''],
  [
    'typed back to what the file holds',
    [typed, { ...typed, text: 'one\ntwo\n' }],
    'main.c own.c [app.c]',
  ],
  ['saved', [typed, { ...typed, type: 'saved' }], 'main.c own.c [app.c]'],
  [
    'typed on while it was saved',
    [typed, { ...typed, text: 'typed on' }, { ...typed, type: 'saved' }],
    'main.c own.c* [app.c]',
  ],
  ['files that are gone, but for unsaved text', [typed, refresh()], '[own.c*]'],
  [
    'gone, and typed back: the disk has nothing',
    [typed, refresh(), { ...typed, text: 'one\ntwo\n' }],
    '[own.c*]',
  ],
  [
    'the file became what was typed',
    [typed, refresh(main, file(own.relativePath, 'typed'))],
    '[main.c] own.c',
  ],
])('%s', (_title, events, expected) => {
  expect(shown(after(...opened, ...events))).toBe(expected);
});

const textOfOwn = ({ tabs }: CodeTabs) => {
  const tab = tabs.find(({ relativePath }) => relativePath === own.relativePath);
  return tab && fileTextOf(tab);
};

test('unsaved text outlives new code, saved text follows the disk', () => {
  const changed = file(own.relativePath, 'changed outside');
  expect(textOfOwn(after(...opened, typed, refresh(changed)))).toBe('typed');
  expect(textOfOwn(after(...opened, refresh(changed)))).toBe('changed outside');
});

test('code that the host read before the save does not bring the old text back', () => {
  const saved = { ...typed, type: 'saved' } as const;
  expect(textOfOwn(after(...opened, typed, saved, refresh(own)))).toBe('typed');
});

test('a file keeps its line ends', () => {
  const state = after(...opened, { ...typed, text: 'one\ntwo\nthree' });
  expect(textOfOwn(state)).toBe('one\r\ntwo\r\nthree');
});

test.each([
  ['a line changed', 'one\nTWO\nthree\nfour', 'one\r\nTWO\nthree\r\nfour'],
  ['lines added', 'new\none\ntwo\nthree\nfour\n', 'new\r\none\r\ntwo\nthree\r\nfour\r\n'],
  ['a line gone', 'two\nthree\nfour', 'two\nthree\r\nfour'],
  ['the end gone', 'one\ntwo\n', 'one\r\ntwo\n'],
])('with mixed line ends and %s, each line keeps its own', (_, text, expected) => {
  const mixed = file(own.relativePath, 'one\r\ntwo\nthree\r\nfour');
  const edited = after({ type: 'open', file: mixed }, { ...typed, text });
  expect(textOfOwn(edited)).toBe(expected);
  expect(textOfOwn(reduceCodeTabs(edited, { ...typed, type: 'saved', text }))).toBe(expected);
});

test('a large file stays open until it is small', () => {
  const font = { ...file('generated/font/a.c', ''), deferredSize: 600_000 };
  const forced = after(
    { type: 'open', file: font },
    { type: 'forceOpen', path: font.relativePath, content: 'int big;' },
  );
  const [kept] = reduceCodeTabs(forced, { type: 'refresh', files: [font], asked: forced }).tabs;
  expect(kept).toMatchObject({ content: 'int big;', deferredSize: undefined });
  const small = { ...font, deferredSize: 20_000 };
  const [old] = reduceCodeTabs(forced, { type: 'refresh', files: [small], asked: forced }).tabs;
  // Read anew by whoever shows it.
  expect(old).toMatchObject({ content: 'int big;', deferredSize: 20_000 });
});
