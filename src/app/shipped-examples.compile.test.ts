import { existsSync, mkdirSync } from 'node:fs';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { codegenHandlers } from '../codegen/service/codegen-handlers.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { writeAbsentFiles } from '../projects/project-scaffold.ts';
import { convertImagesHere } from '../testing/converted-images.ts';
import { convertedProject, exampleIds, openExample } from '../testing/open-example.ts';
import { simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';

test.each(exampleIds)('%s becomes code without a warning', async (id) => {
  const { project, projectDir } = openExample(id);
  const log: unknown[] = [];
  const folders = createFolders(process.env, process.cwd());
  const { profile } = resolveLvglProfile(project.lvglVersion);
  const lvConfTemplate = readLvConfTemplate(folders, project.lvglVersion);
  const scaffold = { projectName: id, projectData: project, lvConfTemplate };
  await writeAbsentFiles(projectDir, profile.buildScaffold(scaffold).customFiles);
  const handlers = codegenHandlers({
    folders,
    convertImages: convertImagesHere,
    convertFonts: convertFonts({ folders, processes: childProcesses }),
    bridge: { emit() {}, onPageGone() {} },
    window: { send: (_event, entry) => entry.level !== 'info' && log.push(entry) },
  });
  const checked = await handlers.codegenCheckGifMemory({ project, projectDir });
  expect(checked).toEqual({ warning: null, heapWarning: null });
  expect(await handlers.codegenGenerate({ project, projectDir })).toMatchObject({ success: true });
  expect(log).toEqual([]);
});

for (const id of exampleIds) {
  testWithSimulator(`the picture of ${id} is what the simulator shows`, async () => {
    const example = openExample(id);
    const { pixels, width, height } = await simulatorPicture(example.project, {
      ...(await convertedProject(example)),
      ticks: 60,
    });
    const picture = `examples/${id}.png`;
    // A new example has none yet.
    const committed = existsSync(picture) ? await sharp(picture).raw().toBuffer() : undefined;
    if (committed?.equals(pixels)) return;
    mkdirSync('dist/examples', { recursive: true });
    await sharp(pixels, { raw: { width, height, channels: 3 } }).toFile(`dist/examples/${id}.png`);
    expect.fail(`${picture} is missing or out of date: dist/examples has the new one`);
  });
}
