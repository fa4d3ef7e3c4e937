/*
 * Measures the device preview, which compiles the project's code and shows the frames that LVGL
 * draws. A common setup opens a project with 40 widgets, records each paint of a canvas on the
 * page and waits until the preview is ready. The figures then compare a drag with fetching a
 * frame, a swap of widgets with a bare build, and the frames made with those shown. Page and test
 * share two globals, the times of the paints and the count of libraries, and several steps depend
 * on reading these before the action that changes them.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { listFiles } from '../../codegen/service/files/list-files.ts';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { childProcesses } from '../../platform/processes/child-processes.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { writeFiles } from '../write-files.ts';
import { median } from './ratio.ts';
import { withPage } from './with-page.ts';

/**
 * Used for the drags, frames, swaps and builds alike. Of ten values the median function takes the
 * sixth in order, not the mean of the middle two.
 */
const rounds = 10;

/** Shows a screen of 40 widgets as the device does. */
function withDevicePreview<T>(
  measure: (page: Page, projectDir: string) => Promise<T>,
  customFiles: Readonly<Record<string, string>> = {},
): Promise<T> {
  return withPage(async ({ page, projectDir, open }) => {
    // Custom files have to lie in the project before the preview first builds it. The init script
    // reaches only documents that load after it was added.
    writeFiles(projectDir, customFiles);
    await page.addInitScript(countPaints);
    await open(project);
    // Listens before the click that turns the preview on, so the first "ready" isn't missed. The
    // status goes into an attribute, where a locator can wait for it, and each "ready" counts as
    // one more library.
    await page.evaluate(() => {
      globalThis.libraries = 0;
      api.onPreviewStatus(({ status }) => {
        document.body.setAttribute('data-preview', status);
        if (status === 'ready') libraries++;
      });
    });
    await page.locator('.renderer-switch').click();
    // Until LVGL itself is compiled.
    await page.locator('[data-preview=ready]').waitFor();
    return measure(page, projectDir);
  });
}

/**
 * Eight columns and five rows. The first widget reaches from x 10 to 100 and the second starts at
 * 60, so changing their order changes the picture. Without the overlap a swap would show nothing
 * to wait for.
 */
const project = aProject({
  display: { width: 800, height: 480, colorDepth: 32 },
  systemSettings: createDefaultSystemSettings(),
  screens: [
    aScreen({
      widgets: Array.from({ length: 40 }, (_, index) =>
        aWidget(['lv_btn', 'lv_label', 'lv_slider', 'lv_switch'][index % 4] ?? '', {
          id: `w${index}`,
          // The first two overlap.
          x: index === 1 ? 60 : 10 + (index % 8) * 98,
          y: 10 + Math.floor(index / 8) * 90,
          w: 90,
          properties: { text: `Widget ${index}` },
          styleChanges: [
            { part: 'main', state: 'default', property: 'bg_opa', value: 255 },
            { part: 'main', state: 'default', property: 'bg_color', value: '#88aacc' },
          ],
        }),
      ),
    }),
  ],
});

declare global {
  /** When the canvas got a frame of the device preview. */
  var paints: number[];
  /** How many the preview has built and loaded. */
  var libraries: number;
}

/**
 * Wraps the browser's own method and notes the time after it has returned. The array is looked up
 * at each call, and "this" is passed on so that the right canvas is painted. As an init script the
 * function can't use anything from this module.
 */
function countPaints(): void {
  globalThis.paints = [];
  const { putImageData } = CanvasRenderingContext2D.prototype;
  CanvasRenderingContext2D.prototype.putImageData = function (...args: unknown[]) {
    Reflect.apply(putImageData, this, args);
    globalThis.paints.push(performance.now());
  };
}

/** The time from something that the user does to the first frame that it changes. */
async function msToPaint(
  page: Page,
  event: 'pointermove' | 'click',
  act: () => Promise<unknown>,
): Promise<number> {
  // At rest, so that the next frame is the answer.
  await page.waitForFunction(() => performance.now() - (paints.at(-1) ?? 0) > 150);
  // Empties the list and makes the event itself its first entry: [1000, 1042] means that the frame
  // came after 42 ms. The capture phase puts the start ahead of handlers further down the page,
  // and "once" keeps later events from adding entries that would pass for frames.
  await page.evaluate((name) => {
    paints.length = 0;
    const start = () => paints.push(performance.now());
    addEventListener(name, start, { once: true, capture: true });
  }, event);
  // Runs only after the listener is in place. The clock starts on the page with the event, so the
  // driver's way there isn't counted.
  await act();
  await page.waitForFunction(() => paints.length > 1);
  return page.evaluate(() => (paints[1] ?? 0) - (paints[0] ?? 0));
}

/** From a pointer move to the frame that shows it, against fetching and painting one frame alone. */
export const draggingOnDevice = () =>
  withDevicePreview(async (page) => {
    const box = await page.locator('[data-widget-overlay=w20]').boundingBox();
    if (!box) throw new Error('the widget is not on the canvas');
    await page.mouse.move(box.x + 30, box.y + 20);
    await page.mouse.down();
    const moves: number[] = [];
    // Starts at 1, since round 0 would move the pointer to where it already is. The button stays
    // down, and each round goes 13 pixels right and 9 down from the last.
    for (let round = 1; round <= rounds; round++) {
      moves.push(
        await msToPaint(page, 'pointermove', () =>
          page.mouse.move(box.x + 30 + round * 13, box.y + 20 + round * 9),
        ),
      );
    }
    // Read before the button is released. Read afterwards, it might already include the new
    // library, and the wait below would never end.
    const built = await page.evaluate(() => libraries);
    await page.mouse.up();
    // Until the new library is there no frame comes.
    await page.waitForFunction((before) => libraries > before, built);
    const fetches = await page.evaluate(fetchFrames, rounds);
    return median(moves) / median(fetches);
  });

/** Runs in the page. */
async function fetchFrames(count: number): Promise<readonly number[]> {
  // Keeps the real function before it is replaced, as the loop below still needs it. The pause of
  // a second then gives fetches already under way time to end.
  const { previewGetFrame } = api;
  // Meanwhile the editor fetches none.
  api.previewGetFrame = () => new Promise(() => {});
  await new Promise((resolve) => setTimeout(resolve, 1000));
  const canvas = document.createElement('canvas');
  const times: number[] = [];
  for (let round = 0; round < count; round++) {
    // Moves a widget by 5 pixels per round, so that there is a new picture to draw. The clock
    // starts after this call and covers the fetch, the unpacking and the painting.
    await api.previewSetGeometry({ widgetId: 'w30', x: 500 + round * 5, y: 280, w: 90, h: 40 });
    const start = performance.now();
    const frame = await previewGetFrame();
    if (!('buffer' in frame)) throw new Error('nothing was drawn');
    const { buffer, width, height } = frame;
    const pixels = new Blob([buffer as Uint8Array<ArrayBuffer>])
      .stream()
      .pipeThrough(new DecompressionStream('deflate'));
    // ImageData takes four bytes per pixel, so a frame of 800 by 480 has to unpack to 1,536,000
    // bytes; another length makes it throw when the width and height don't fit.
    const bytes = new Uint8ClampedArray(await new Response(pixels).arrayBuffer());
    Object.assign(canvas, { width, height });
    canvas.getContext('2d')?.putImageData(new ImageData(bytes, width, height), 0, 0);
    times.push(performance.now() - start);
  }
  return times;
}

/** From swapping two widgets to the new picture, against `cmake --build` of that change alone. */
export const swappingOnDevice = () =>
  withDevicePreview(async (page, projectDir) => {
    const root = join(projectDir, 'simulator/.kz54/preview');
    const args = ['--build', join(root, 'build')];
    const build = () => childProcesses.run({ file: 'cmake', args }).result;
    await page.locator('[data-widget-overlay=w0]').click();
    const swaps: number[] = [];
    const builds: number[] = [];
    for (let round = 0; round < rounds; round++) {
      // The code as it was before the swap, needed to take the build back to that state.
      const before = await readCode(root);
      // Even rounds bring the widget forward and odd rounds send it back, so each swap finds the
      // order that it can change.
      const name = round % 2 === 0 ? 'Bring Forward' : 'Send Backward';
      const tool = page.getByRole('toolbar').getByRole('button', { name });
      swaps.push(await msToPaint(page, 'click', () => tool.click()));
      await page.locator('[data-preview=ready]').waitFor();

      // Keeps files that are new or whose text differs. A file that the swap removed doesn't
      // appear here.
      const changed = (await readCode(root)).filter(([path, text]) =>
        before.every(([old, oldText]) => old !== path || oldText !== text),
      );
      const paths = changed.map(([path]) => path);
      // Restores the old texts and builds them untimed, then writes the new texts again. The timed
      // build thus has just the swap's changes to compile, and the directory ends with the code
      // that the editor wrote.
      writeFiles(root, Object.fromEntries(before.filter(([path]) => paths.includes(path))));
      await build();
      writeFiles(root, Object.fromEntries(changed));
      const start = performance.now();
      await build();
      builds.push(performance.now() - start);
    }
    return median(swaps) / median(builds);
  });

/**
 * Paths stay relative to the root, so the pairs can go straight back into writeFiles.
 */
async function readCode(root: string) {
  const paths = await listFiles(root, 'generated');
  return paths.map((path) => [path, readFileSync(join(root, path), 'utf8')] as const);
}

/** Changes the whole display with each frame. */
const animation = `#include "./gui_app.h"
static void paint(void *screen, int32_t value)
{
    lv_obj_set_style_bg_color(screen, lv_color_hex((uint32_t)value), 0);
    lv_obj_set_style_bg_opa(screen, LV_OPA_COVER, 0);
}
void custom_init(void)
{
    lv_anim_t anim;
    lv_anim_init(&anim);
    lv_anim_set_var(&anim, lv_scr_act());
    lv_anim_set_exec_cb(&anim, paint);
    lv_anim_set_values(&anim, 0, 0xFFFFFF);
    lv_anim_set_time(&anim, 60000);
    lv_anim_start(&anim);
}
`;

/** Frames of an animation that LVGL made, against those shown. */
export const animatingOnDevice = () =>
  withDevicePreview(
    async (page) => {
      await page.waitForTimeout(500);
      const { seqs, shown } = await page.evaluate(watchFrames, 5000);
      // LVGL counts each part of the display that it has drawn.
      const drawnParts = (seqs.at(-1) ?? 0) - (seqs[0] ?? 0);
      // Twelve parts make one frame. If the counter rises by 3600 while 240 frames are shown, 300
      // were made, and the result is 1.25.
      return drawnParts / (480 / 40) / shown;
    },
    {
      'custom/gui_app.h': '#include "lvgl.h"\nvoid custom_init(void);\n',
      'custom/gui_app.c': animation,
    },
  );

/** Runs in the page. */
async function watchFrames(ms: number): Promise<{ seqs: readonly number[]; shown: number }> {
  const { previewGetFrame } = api;
  const seqs: number[] = [];
  // Passes each frame on unchanged, so the editor goes on showing them while their numbers are
  // collected.
  api.previewGetFrame = async () => {
    const frame = await previewGetFrame();
    seqs.push(frame.seq);
    return frame;
  };
  const paintCount = paints.length;
  await new Promise((resolve) => setTimeout(resolve, ms));
  // Takes one off because the counter's difference also spans the gaps between frames: the numbers
  // 120, 132 and 144 make two frames of twelve parts, and three paints count as two as well.
  return { seqs, shown: paints.length - paintCount - 1 };
}
