import { existsSync, mkdirSync } from 'node:fs';
import sharp from 'sharp';
import { expect } from 'vitest';
import { convertedProject, exampleIds, openExample } from '../testing/open-example.ts';
import { simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';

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
