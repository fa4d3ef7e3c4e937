/*
 * Builds the image worker as it is shipped and runs tasks through it, which shows whether it also
 * works as a separate file. One test sends many images at once and then a task that has to fail.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { imageOfWords } from '../resources/images/decoded-image.ts';
import { encodePng } from '../resources/images/encode/encode-png.ts';
import type { imageTasks } from '../resources/images/image-tasks.ts';
import { fileTaskRunner } from '../resources/workers/file-task-runner.ts';
import { taskThreads } from '../resources/workers/task-threads.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

// Among the packages, as the built worker imports some.
const outDir = join(import.meta.dirname, '../../node_modules/.image-worker-test');

// The worker is built for Node and without the project's own Vite settings. It has to be finished
// before the threads are given its path.
beforeAll(async () => {
  const ssr = 'src/app/image-worker.ts';
  await build({ configFile: false, logLevel: 'error', build: { ssr, outDir } });
});
afterAll(() => removeWhenFree(outDir));

test('the built workers convert many images at a time', async () => {
  const perform = taskThreads(join(outDir, 'image-worker.js'));
  const run = fileTaskRunner<typeof imageTasks>(perform);
  const folder = aTempFolder();
  // The widths go from 10 to 29, all below the 64 allowed, so none is scaled down. As each is
  // different, an answer given to the wrong caller would show.
  const sizes = Array.from({ length: 20 }, (_, index) => 10 + index);
  const thumbnails = sizes.map((size) => {
    const path = join(folder, `${size}.png`);
    writeFileSync(path, encodePng(imageOfWords(size, 1, new Uint32Array(size))));
    return run('buildThumbnail', path, { longestSide: 64 });
  });
  expect((await Promise.all(thumbnails)).map((answer) => answer.success && answer.width)).toEqual(
    sizes,
  );
  // Without a request the task can't be done. The error has to come back from the thread as a
  // rejection, or the caller would wait for ever.
  const file = { path: 'a.png', bytes: encodePng(imageOfWords(1, 1, new Uint32Array(1))) };
  await expect(perform({ task: 'packImage', file, request: undefined })).rejects.toThrow();
});
