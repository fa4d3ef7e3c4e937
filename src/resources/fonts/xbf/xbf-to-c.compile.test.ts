/*
 * Converts small fonts and lets gcc check the C files against the headers of two LVGL versions,
 * one of each major version. It needs the LVGL sources in their folder.
 */
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { createFolders } from '../../../platform/folders/folders.ts';
import { lvglSourceDir } from '../../../platform/folders/lvgl-folders.ts';
import { anXbf, dot } from '../../../testing/an-xbf-font.ts';
import { testWithGcc } from '../../../testing/compile-c.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { convertXbfToLvgl } from './xbf-to-c.ts';

const options = { cName: 'font_demo_8', sourceName: 'demo.xbf' };

testWithGcc('both LVGL versions compile the font', () => {
  const folders = createFolders(process.env, process.cwd());
  const cwd = aTempFolder();
  // B is left out between A and C, which forces the list of code points into the file. The source
  // name would end a C comment early if it were written as it is.
  const withGap = convertXbfToLvgl(anXbf({ A: dot, C: dot }), { ...options, sourceName: '*/.xbf' });
  writeFiles(cwd, {
    'gap.c': withGap,
    'blank.c': convertXbfToLvgl(anXbf({ ' ': { width: 0, rows: [] } }), options),
  });
  // The placement macros are added after the template is rendered; this shows that they got into
  // the file that is compiled.
  expect(readFileSync(join(cwd, 'gap.c'), 'utf8')).toContain('#define FONT_ATTRIBUTE_BITMAP_EXT');
  for (const version of ['v8.3.11', 'v9.6.0']) {
    const lvgl = lvglSourceDir(folders, version);
    // `-fsyntax-only` checks the code without writing object files. `LV_CONF_SKIP` makes LVGL use
    // its defaults, as there is no `lv_conf.h` here.
    const flags = ['-fsyntax-only', '-Wall', '-DLV_CONF_SKIP', `-I${lvgl}`, `-I${lvgl}/include`];
    const { stderr } = spawnSync('gcc', [...flags, 'gap.c', 'blank.c'], { cwd, encoding: 'utf8' });
    // Warnings go to stderr as well, so an empty one means that `-Wall` found nothing either.
    expect(stderr).toBe('');
  }
});
