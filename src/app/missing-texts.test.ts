import { expect, test } from 'vitest';
import { tFor } from '../editor/i18n/texts.ts';
import { styleGroupTable } from '../model/styles/style-groups.ts';

// The compiler finds a text that is missing on the page, but not these: their keys come from tables
// and from the host.

const isMissing = (key: string) => tFor('en-US')(key, { defaultValue: '' }) === '';

const hostSources = import.meta.glob<string>(
  ['../{codegen,native,platform,projects,resources}/**/*.ts', '!**/*.test.ts'],
  { query: '?raw', import: 'default', eager: true },
);

test('each message of the host has a text', () => {
  const keys = Object.values(hostSources).flatMap(
    (text) => text.match(/(?<=')logs\.[\w.]+(?=')/g) ?? [],
  );
  expect(keys).toContain('logs.compiler.start');
  expect(keys.filter(isMissing)).toEqual([]);
});

test('each style property and each group of them has a name', () => {
  const keys = styleGroupTable.flatMap(({ groupKey, properties }) => [
    `event.styleGroups.${groupKey}`,
    ...properties.map(({ key }) => `event.styleProps.${key}`),
  ]);
  expect(keys.filter(isMissing)).toEqual([]);
});
