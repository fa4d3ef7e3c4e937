import { expect, test } from 'vitest';
import type { OpenDocument } from '../../bridge/mcp-operations.ts';
import { lookAround } from './open-document.ts';
import { componentCreate } from './tools/components.ts';
import { i18nSetEntries } from './tools/translations.ts';

const screen = (name: string, filePath = '/a/pump.kzlvgl'): OpenDocument => ({
  ...{ kind: 'screen', id: name, name },
  project: { name: 'pump', session: filePath, filePath },
});

test('a tool that can do without widgets is refused on another screen only when they are named', () => {
  const isRefused = (tool: Parameters<typeof lookAround>[0], args: object) =>
    Boolean(lookAround(tool, args, [screen('home')], screen('alarm')).refusal);
  expect(isRefused(i18nSetEntries, { entries: {} })).toBe(false);
  expect(isRefused(i18nSetEntries, { bind: [] })).toBe(true);
  expect(isRefused(componentCreate, { name: 'Dial' })).toBe(false);
  expect(isRefused(componentCreate, { widgets: ['label'] })).toBe(true);
});

test('who is refused in another project of the same name learns which one and what it shows', () => {
  const open = screen('alarm', '/b/pump.kzlvgl');
  expect(lookAround(i18nSetEntries, {}, [screen('home')], open).refusal?.message).toBe(
    'The user or another client has opened screen "alarm" of project "pump" (/b/pump.kzlvgl) in place of screen "home" of project "pump" (/a/pump.kzlvgl). Nothing was done.',
  );
});
