/*
 * Tells a name set to undefined, which counts as empty, from one that is absent, which throws
 * while tests run.
 */
import { expect, test } from 'vitest';
import { compileTemplate } from './compile-template.ts';

test('a name that the context lacks is no empty value', () => {
  const render = compileTemplate(
    '{{#each items}}{{../name}}[{{@index}}];{{/each}}{{#if more}}…{{/if}}',
  );
  expect(render({ name: 'list', items: ['a', 'b'], more: undefined })).toBe('list[0];list[1];');
  expect(() => render({ name: 'list', items: [] })).toThrow('{{more}} has no value');
});
