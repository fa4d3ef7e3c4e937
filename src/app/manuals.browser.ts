import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { printManuals } from '../manuals/print-manuals.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('the manual is printed with all of its pictures', { timeout: 400_000 }, async () => {
  const folder = aTempFolder();
  expect(await printManuals(folder, ['en-US'])).toEqual([]);
  const pdf = readFileSync(join(folder, 'Tarnwick_User_Manual_en.pdf'), 'latin1');
  expect(pdf.match(/\/Subtype \/Image\s/g)?.length).toBeGreaterThan(15);
});
