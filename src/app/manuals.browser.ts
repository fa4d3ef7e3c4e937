/*
 * Runs the script that prints the English manual in a process of its own and looks for the
 * pictures in the PDF.
 */
import { execFile } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { expect, test } from 'vitest';
import { aTempFolder } from '../testing/temp-folder.ts';

test('the manual is printed with all of its pictures', { timeout: 400_000 }, async () => {
  const folder = aTempFolder();
  const print = [join('scripts', 'manuals.mjs'), folder, 'en-US'];
  // It tells which pictures are missing.
  expect(await promisify(execFile)(process.execPath, print)).toEqual({ stdout: '', stderr: '' });
  // As latin1 each byte is one character, so binary data can be searched for the marks of images.
  const pdf = readFileSync(join(folder, 'Tarnwick_User_Manual_en.pdf'), 'latin1');
  expect(pdf.match(/\/Subtype \/Image\s/g)?.length).toBeGreaterThan(15);
});
