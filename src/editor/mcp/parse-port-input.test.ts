/*
 * Checks both ends of the port range, their outer neighbours, and texts that are not plain digits.
 */
import { expect, test } from 'vitest';
import { parsePortInput } from './parse-port-input.ts';

test.each([
  ['1024', 1024],
  [' 65535 ', 65535],
  ['1023', undefined],
  ['65536', undefined],
  ['', undefined],
  ['-3921', undefined],
  ['3921.0', undefined],
  ['4e3', undefined],
])('"%s" as a port is %s', (text, port) => expect(parsePortInput(text)).toBe(port));
