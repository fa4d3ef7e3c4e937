/*
 * Copies a small tree holding a linked file, a linked folder and a pipe, and checks both the
 * reported gaps and what arrived.
 */
import { execFileSync } from 'node:child_process';
import { symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { namesBelow } from '../../testing/names-below.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { copyFolder } from './copy-folder.ts';

test.skipIf(process.platform === 'win32')(
  'linked folders and pipes are named instead of copied',
  async () => {
    const folder = aTempFolder();
    writeFiles(folder, { 'shared.png': 'shared', 'from/icons/sun.png': 'sun' });
    // This leads back to "from", so following it would never end.
    symlinkSync('..', join(folder, 'from/icons/up'));
    // Seen from from/icons this is shared.png beside "from"; a link to a file is copied as a file.
    symlinkSync('../../shared.png', join(folder, 'from/icons/moon.png'));
    execFileSync('mkfifo', [join(folder, 'from/pipe')]);

    const gaps = await copyFolder(join(folder, 'from'), join(folder, 'to'));

    expect({ ...gaps, skipped: gaps.skipped.toSorted() }).toEqual({
      taken: [],
      skipped: ['icons/up', 'pipe'],
    });
    expect(namesBelow(join(folder, 'to'))).toEqual(['icons', 'icons/moon.png', 'icons/sun.png']);
  },
);
