/*
 * Compares `sha1` with Node's own hash, also at 55 and 56 bytes, where padding starts a second
 * block.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { sha1 } from './sha1.ts';

test.each(['', 'abc', '背景 图', '%41 🙂', 'x'.repeat(55), 'x'.repeat(56), 'é'.repeat(100)])(
  'the hash of %j is the one that every other program finds',
  (text) => {
    expect(sha1(text)).toBe(createHash('sha1').update(text).digest('hex'));
  },
);
