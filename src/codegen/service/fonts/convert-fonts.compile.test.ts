/*
 * Takes converted fonts through a real C compiler and through the simulator. The compiler must
 * have nothing to say about the code for vector fonts, and the simulator must draw different
 * characters differently and larger sizes larger. Its pictures are compared with each other, so no
 * stored picture is needed.
 */
import { expect } from 'vitest';
import { createFolders } from '../../../platform/folders/folders.ts';
import { childProcesses } from '../../../platform/processes/child-processes.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { convertedFonts } from '../../../testing/converted-fonts.ts';
import { font, vector, vectorDesign } from '../../../testing/font-designs.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import {
  type Picture,
  simulatorPicture,
  testWithSimulator,
} from '../../../testing/run-simulator.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { convertFonts } from './convert-fonts.ts';

testWithGcc('a compiler takes vector fonts of all kinds', async () => {
  const folders = createFolders(process.env, process.cwd());
  const convert = convertFonts({ folders, processes: childProcesses });
  const projectDir = aTempFolder();
  // The compiler needs the names that the code refers to, which a dry run tells as well.
  const { fonts } = await convert({ project: vectorDesign, projectDir, isDryRun: true });
  for (const generationStrategy of ['resource', 'performance'] as const) {
    expect(compilerMessages({ ...vectorDesign, settings: { generationStrategy } }, { fonts })).toBe(
      '',
    );
  }
});

testWithSimulator(
  'a new project shows Chinese, and a vector font grows with its size',
  async () => {
    const show = async (text: string, styleChanges = font('typo:Default')) => {
      // The label fills the whole display, and 160 pixels leave room for a letter of size 120.
      const label = aWidget('lv_label', { w: 240, h: 160, properties: { text }, styleChanges });
      const project = aProject({
        display: { width: 240, height: 160, colorDepth: 32 },
        typographies: [30, 120].map((size) => ({ id: `V${size}`, variants: [vector(size)] })),
        screens: [aScreen({ widgets: [label] })],
      });
      return simulatorPicture(project, { inputs: await convertedFonts(project) });
    };
    // The boxes that stand for missing characters all look the same.
    expect(await show('你好')).not.toEqual(await show('好你'));

    const small = inkHeight(await show('H', font('typo:V30')));
    // From 30 to 120 the size grows fourfold. With 0 digits the ratio may be off by less than 0.5,
    // which leaves room for heights rounded to whole pixels.
    expect(inkHeight(await show('H', font('typo:V120'))) / small).toBeCloseTo(4, 0);
  },
);

/** Of what stands on a light ground. */
function inkHeight({ width, height, pixels }: Picture): number {
  // A pixel has three bytes, so at a width of 240 row 2 is made of the bytes from 1440 up to 2160.
  const rows = Array.from({ length: height }, (_, y) =>
    pixels.subarray(3 * width * y, 3 * width * (y + 1)),
  );
  // One dark value is enough for a row to count. An H has ink in each of its rows, so their number
  // is its height.
  return rows.filter((row) => row.some((value) => value < 128)).length;
}
