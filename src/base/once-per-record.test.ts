/*
 * Checks that `oncePerRecord` calls its function anew only for another record or other arguments.
 */
import { expect, test } from 'vitest';
import { oncePerRecord } from './once-per-record.ts';

test('a record is looked at again only with other arguments, or without them', () => {
  const asked: unknown[] = [];
  const describe = oncePerRecord(({ name }: { readonly name: string }, unit?: string) => {
    asked.push(unit);
    return unit ? `${name} in ${unit}` : name;
  });
  const width = { name: 'width' };
  expect([describe(width, 'px'), describe(width, 'px')]).toEqual(['width in px', 'width in px']);
  expect(describe(width)).toBe('width');
  expect(describe({ name: 'height' })).toBe('height');
  // Four calls leave three entries: the repeated 'px' was remembered, and the height record has no
  // result yet.
  expect(asked).toEqual(['px', undefined, undefined]);
});
