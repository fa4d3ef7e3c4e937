/*
 * Prints texts from a compiled program and compares them with the originals, so gcc itself judges
 * the escaping.
 */
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { expect } from 'vitest';
import { testWithGcc } from '../../../testing/compile-c.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { toCStringLiteral } from './c-text.ts';

testWithGcc('a compiled program has the texts of the design', () => {
  // In bell\x071 a hex escape would swallow the 1 as a further digit.
  const texts = ['say "hi"', 'C:\\new', 'two\nlines\r\n', 'what??!', 'bell\x071', '温度 20 °C', ''];
  const prints = texts.map((text) => `fputs(${toCStringLiteral(text)}, stdout); putchar(0);`);
  const program = join(aTempFolder(), 'texts');
  // Strict C99 still knows trigraphs, which turn ??! into a bar.
  execFileSync('gcc', ['-std=c99', '-Wall', '-Werror', '-x', 'c', '-', '-o', program], {
    input: `#include <stdio.h>\nint main(void)\n{\n${prints.join('\n')}\nreturn 0;\n}\n`,
  });
  // A zero byte follows each text, so the split leaves one empty piece too many at the end.
  expect(execFileSync(program, { encoding: 'utf8' }).split('\0').slice(0, -1)).toEqual(texts);
});
