/*
 * Converts the default font for real and checks that the metrics foretold from the tables equal
 * those read from the converted file.
 */
import { expect, test } from 'vitest';
import { createFolders } from '../../platform/folders/folders.ts';
import { childProcesses } from '../../platform/processes/child-processes.ts';
import { generateFont } from '../../resources/fonts/bitmap/generate-font.ts';
import { readFontMetrics } from '../../resources/fonts/font-metrics.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { defaultFontMetrics } from './default-font-metrics.ts';
import { defaultPresetFont } from './preset-fonts.ts';

// 48 is the last size in the tables, which start at 8 and have 41 entries. At 14 the seventh
// entries count: a line height of 17 and a base line of 4.
test.each([14, 19, 48])(
  'at %i px the default font measures what it will when converted',
  async (size) => {
    const context = {
      folders: createFolders(process.env, process.cwd()),
      processes: childProcesses,
    };
    const { path } = await generateFont(context, {
      projectDir: aTempFolder(),
      relativePath: defaultPresetFont,
      size,
    });
    const converted = await readFontMetrics(path);
    expect(defaultFontMetrics(defaultPresetFont, size)).toEqual(converted);
  },
);
