/*
 * Looks up keys that are put together at run time or written in the host's code, and expects a
 * text in American English for each. Every test collects its keys from a source or a table and
 * lists those for which isMissing gets only the empty default.
 */
import { expect, test } from 'vitest';
import { tFor } from '../editor/i18n/texts.ts';
import { isDialogActionComplete } from '../model/events/action-checks.ts';
import { listHandlers } from '../model/events/handlers.ts';
import { styleGroupTable } from '../model/styles/style-groups.ts';
import { sampleProject } from '../testing/sample-project.ts';

// The compiler finds a text that is missing on the page, but not these: their keys come from tables
// and from the host.

const isMissing = (key: string) => tFor('en-US')(key, { defaultValue: '' }) === '';

/**
 * The sources are loaded as plain text and not run. Tests are left out.
 */
const hostSources = import.meta.glob<string>(
  ['../{codegen,native,platform,projects,resources}/**/*.ts', '!**/*.test.ts'],
  { query: '?raw', import: 'default', eager: true },
);

test('each message of the host has a text', () => {
  // Finds what stands between single quotes and begins with 'logs.', without the quotes.
  const keys = Object.values(hostSources).flatMap(
    (text) => text.match(/(?<=')logs\.[\w.]+(?=')/g) ?? [],
  );
  // If the search found nothing, the check below would pass without having looked at anything.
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

test('whoever confirms an action that does nothing yet is told what it lacks', () => {
  // The sample has an action of each type.
  const actions = listHandlers(sampleProject()).flatMap((handler) => handler.actions);
  const types = [...new Set(actions.map(({ type }) => type))];
  // An action with nothing but its type is as empty as can be. Types that are complete even so
  // need no message.
  const refused = types.filter((type) => !isDialogActionComplete({ id: '', type }));
  expect(refused).toContain('set-style');
  const keys = refused.map((type) => `event.actionDialog.missing.${type}`);
  expect(keys.filter(isMissing)).toEqual([]);
});
