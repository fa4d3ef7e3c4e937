/*
 * Runs the device preview for real: the worker is bundled and forked, and the generated code is
 * compiled for each LVGL version. aPreview makes a project folder with a service around it; the
 * tests send designs through show, read pixels and rectangles back from the running preview and
 * follow the statuses it emits. They cover live edits, the first frame, a cache cleaned during a
 * build, and custom code that fails.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { inflateSync } from 'node:zlib';
import { build } from 'vite';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import type { PreviewStatus } from '../bridge/preview-operations.ts';
import { noImages } from '../codegen/core/build-context.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { withoutFonts } from '../codegen/service/conversions.ts';
import { generate } from '../codegen/service/generate.ts';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { previewRoot } from '../native/preview/preview-dll-builder.ts';
import { createPreviewService } from '../native/preview/preview-handlers.ts';
import { cleanBuildCache } from '../native/simulator/compile/clean-build-cache.ts';
import { forkWorker } from '../native/workers/fork-worker.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';

const installed = createFolders(process.env, process.cwd());
// LVGL is compiled once and kept there.
const folders = { ...installed, userData: join(process.cwd(), 'node_modules/.cache/preview') };
/**
 * One missing source tree or tool skips all tests here, for the other LVGL versions too. For a
 * program that can't be found spawnSync doesn't throw but gives a null status, which fails the
 * comparison with 0.
 */
const canBuild =
  lvglVersions.every(({ id }) => isLvglSourceTree(lvglSourceDir(folders, id))) &&
  ['gcc', 'cmake', 'ninja'].every((tool) => spawnSync(tool, ['--version']).status === 0);
if (!canBuild)
  console.warn("Skipped: the device preview needs LVGL's sources, GCC, CMake and Ninja");
/** For each LVGL. The first one on a machine waits until that is compiled. */
function testWithPreview(name: string, run: (lvglVersion: string) => Promise<void>): void {
  for (const { id } of lvglVersions) {
    test.skipIf(!canBuild)(`${id}: ${name}`, { timeout: 300_000 }, () => run(id));
  }
}

// Among the packages, as the built worker imports some.
const outDir = join(import.meta.dirname, '../../node_modules/.preview-worker-test');

beforeAll(async () => {
  const ssr = 'src/app/preview-worker.ts';
  // Without configFile: false Vite would pick up a configuration file from the working directory
  // and apply it to the worker.
  await build({ configFile: false, logLevel: 'error', build: { ssr, outDir } });
});
afterAll(() => removeWhenFree(outDir));

const onButton = aWidget('lv_obj', { id: 'inner', x: 60, w: 10, h: 10 });
const button = aWidget('lv_btn', { id: 'ok', x: 10, y: 10, children: [onButton] });

const showing = (...widgets: readonly ReturnType<typeof aWidget>[]): ProjectDocument =>
  aProject({
    display: { width: 120, height: 60, colorDepth: 32 },
    systemSettings: createDefaultSystemSettings(),
    screens: [aScreen({ background: '#102030', widgets })],
  });

function aPreview(customCode = 'void custom_init(void) {}') {
  // The blank, the brackets and the semicolon need care in shells and in CMake, where a semicolon
  // separates list items, so every build here also proves that such a path works.
  const projectDir = join(aTempFolder(), 'Anzeige [v2]; neu');
  const statuses: PreviewStatus[] = [];
  const write = (code: string) =>
    writeFiles(projectDir, {
      'custom/gui_app.h': '#include "lvgl.h"\nvoid custom_init(void);\n',
      'custom/gui_app.c': `#include "./gui_app.h"\n${code}\n`,
    });
  write(customCode);
  const codegen = {
    folders,
    convertFonts: withoutFonts,
    convertImages: async () => ({ images: noImages, errors: [] }),
  };
  const service = createPreviewService({
    folders,
    processes: childProcesses,
    bridge: {
      // Payloads are kept in the order they come, whatever the event is called; before the first
      // one lastStatus gives undefined.
      emit: (_name, ...payload) => void statuses.push(payload[0] as PreviewStatus),
      onPageGone() {},
    },
    window: { send() {} },
    fork: forkWorker(join(outDir, 'preview-worker.js')),
    timeoutMs: 5000,
    profileOf: (lvglVersion) => resolveLvglProfile(lvglVersion).profile.preview,
    generate: ({ project }) =>
      generate(codegen, {
        projectDir,
        outputDir: previewRoot(projectDir),
        project,
        emitPreviewHost: true,
      }),
  });
  onTestFinished(() => service.stop());
  return {
    projectDir,
    service,
    write,
    lastStatus: () => statuses.at(-1),
    show: (project: ProjectDocument) => service.sync({ projectDir, project, screenId: 'screen' }),
    /** Red, green and blue of one pixel, after the next frame. None where nothing is drawn. */
    async pixelAt(x: number, y: number) {
      // waitFor tries again only after an error, so a stale answer has to be turned into one.
      const frame = await vi.waitFor(async () => {
        const next = await service.running.getFrame();
        if ('stale' in next) throw new Error('nothing was drawn');
        return next;
      });
      // The frame is the display plus its margins, four bytes to a pixel, row after row, so x and
      // y may be negative. With a width of 320 and margins of 100 on the left and 50 on top, (-5,
      // 30) starts at ((30 + 50) * 320 - 5 + 100) * 4 = 102780.
      const at = ((y + frame.marginTop) * frame.width + x + frame.marginLeft) * 4;
      const [red, green, blue, alpha] = inflateSync(frame.buffer).subarray(at);
      return alpha === 0 ? undefined : [red, green, blue];
    },
  };
}

testWithPreview(
  'edits are drawn at once, and the next library draws the same',
  async (lvglVersion) => {
    const preview = aPreview();
    expect(await preview.show({ ...showing(button), lvglVersion })).toEqual({
      success: true,
      seq: 1,
    });
    // The button starts at (10, 10), so this pixel shows the screen's background, #102030.
    expect(await preview.pixelAt(5, 5)).toEqual([0x10, 0x20, 0x30]);

    const red = { property: 'bg_color', value: '#ff0000', part: 'main', state: 'default' };
    // At x -10 and 100 wide, the button covers -10 to 89. The pixel at -5 thus lies on the part
    // that sticks out of the display and is seen only in the frame's margin.
    const edited = showing(
      { ...button, x: -10, styleChanges: [red] },
      aWidget('lv_obj', { id: 'new', x: 100, y: 20, styleChanges: [{ ...red, value: '#0f0' }] }),
    );
    // Unlike the first answer this one has no seq: the edit goes to the preview that is already
    // running, and the library built from it follows later.
    expect(await preview.show({ ...edited, lvglVersion })).toEqual({ success: true });
    await vi.waitFor(async () => expect(await preview.pixelAt(-5, 30)).toEqual([255, 0, 0]));
    // An id that belongs to no widget, like 'other', is left out and doesn't fail the call.
    expect(await preview.service.running.getRects(['ok', 'new', 'other'])).toEqual([
      { widgetId: 'ok', x: -10, y: 10, w: 100, h: 40 },
      { widgetId: 'new', x: 100, y: 20, w: 100, h: 40 },
    ]);

    // The pointer drags it along beside the display.
    const place = { widgetId: 'ok', y: 10, w: 100, h: 40 };
    // From x -30 on the button covers -25 as well.
    expect(await preview.service.running.setGeometry({ ...place, x: -30 })).toBe(true);
    expect(await preview.pixelAt(-25, 30)).toEqual([255, 0, 0]);
    await preview.service.running.setGeometry({ ...place, x: -10 });
    // Back at -10 it no longer reaches -25, so the margin has to be transparent again and keep no
    // trace of the drag.
    expect(await preview.pixelAt(-25, 30)).toBeUndefined();

    // Waiting for 'building' first makes sure that the 'ready' below belongs to the next library
    // and not to an earlier one.
    await vi.waitFor(() =>
      expect(preview.lastStatus()).toEqual({ status: 'building', isBehind: true }),
    );
    await vi.waitFor(() => expect(preview.lastStatus()).toEqual({ status: 'ready' }), 30_000);
    // The same pixel as before the change of libraries: compiled code has to draw what the live
    // edit drew.
    expect(await preview.pixelAt(-5, 30)).toEqual([255, 0, 0]);

    await preview.show({ ...showing(), lvglVersion });
    expect(await preview.service.running.getRects(['ok', 'inner'])).toEqual([]);
  },
);

testWithPreview(
  'a button that is checked shows so from the first frame on',
  async (lvglVersion) => {
    const preview = aPreview();
    // This colour counts only in the checked state, so green proves that the action on loading the
    // screen has run.
    const green = { property: 'bg_color', value: '#00ff00', part: 'main', state: 'checked' };
    const check = { id: 'check', type: 'widget-action', widgetOperation: 'check' } as const;
    const actions = [{ ...check, targetWidgetId: 'ok', targetWidgetVarName: 'ok' }];
    const project = showing({ ...button, varName: 'ok', styleChanges: [green] });
    const screens = project.screens.map((screen) => ({
      ...screen,
      events: [{ id: 'start', code: 'LV_EVENT_SCREEN_LOADED', actions }],
    }));
    await preview.show({ ...project, screens, lvglVersion });
    // Asked once and without a retry on the colour, so the first frame that arrives has to be
    // green already. The pixel lies on the button, left of its child.
    expect(await preview.pixelAt(20, 30)).toEqual([0, 255, 0]);
  },
);

testWithPreview(
  'a preview comes all the same when the build cache is cleaned meanwhile',
  async (lvglVersion) => {
    const { show, projectDir, service } = aPreview();
    // Not awaited yet, as the cache has to be cleaned while this build is under way.
    const shown = show({ ...showing(button), lvglVersion });
    const buildFile = join(previewRoot(projectDir), 'build/build.ninja');
    // CMake writes build.ninja when it has configured the project, so the file's appearance tells
    // that the build has got that far.
    await vi.waitUntil(() => existsSync(buildFile), { interval: 5, timeout: 100_000 });
    service.beginBuildAnew();
    expect(cleanBuildCache(projectDir, () => {})).toMatchObject({ success: true });
    // The promise from before the cleaning is still kept, and with seq 1, like that of an
    // undisturbed first build.
    expect(await shown).toEqual({ success: true, seq: 1 });
  },
);

testWithPreview(
  'code that does not compile, crashes or hangs costs a message',
  async (lvglVersion) => {
    const design = { ...showing(button), lvglVersion };
    const preview = aPreview('void custom_init(void) { nonsense }');
    // The dots stand for the quotes around the name, which differ with GCC's locale. [^]* runs
    // across line breaks, and the m flag lets ^ match where Ninja's FAILED line begins.
    expect(await preview.show(design)).toEqual({
      success: false,
      error: expect.stringMatching(/error: .nonsense. undeclared[^]*^FAILED: /m),
    });
    const ownFile = join(preview.projectDir, 'custom/gui_app.c').replaceAll('\\', '/');
    expect(preview.lastStatus()).toMatchObject({
      error: expect.stringContaining(`\n${ownFile}:2:`),
    });

    // volatile keeps the compiler from dropping the write, and address 8 is not mapped, so the
    // worker dies of it and the test process lives on.
    preview.write('void custom_init(void) { *(volatile int *)8 = 1; }');
    expect(await preview.show(design)).toEqual({ success: false, error: 'preview worker exited' });
    expect(preview.lastStatus()).toMatchObject({ cause: 'crash' });

    // The timer first fires after a second, so custom_init returns and the preview starts
    // successfully; the loop is noticed only afterwards, hence the longer wait for the status.
    preview.write(`static void hang(lv_timer_t *t) { (void)t; for (;;) {} }
void custom_init(void) { lv_timer_create(hang, 1000, NULL); }`);
    expect(await preview.show(design)).toMatchObject({ success: true });
    await vi.waitFor(
      () => expect(preview.lastStatus()).toMatchObject({ status: 'error', cause: 'loop' }),
      20_000,
    );

    // After a crash and a loop the same service has to draw again. The custom folder now also
    // holds a link to a folder outside the project, whose header is included, and a link that
    // leads nowhere, which must not stop the build.
    const library = aTempFolder();
    writeFiles(library, { 'shared.h': '#define SHARED 1\n' });
    symlinkSync(library, join(preview.projectDir, 'custom', 'library'));
    symlinkSync('/nowhere', join(preview.projectDir, 'custom', 'lost.txt'));
    preview.write('#include "library/shared.h"\nvoid custom_init(void) { (void)SHARED; }');
    expect(await preview.show(design)).toMatchObject({ success: true });
    expect(await preview.pixelAt(5, 5)).toEqual([0x10, 0x20, 0x30]);
  },
);
