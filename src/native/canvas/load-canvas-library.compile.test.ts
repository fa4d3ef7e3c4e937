/*
 * Compiles small C libraries with gcc and loads them the way an installed one is loaded, to check
 * how values cross the border between JavaScript and native code. The C functions record their
 * arguments in a four-byte frame, which the test reads back.
 */
import { execFileSync, spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { loadCanvasLibrary } from './load-canvas-library.ts';
import { nativeLibraryFile } from './native-library.ts';

/**
 * Without gcc the status is null rather than 0, so the tests are skipped.
 */
const testWithGcc = test.skipIf(spawnSync('gcc', ['--version']).status !== 0);

function aLibraryFolder(source: string): string {
  const folder = aTempFolder();
  const file = join(folder, 'lvgl_sim.c');
  writeFileSync(file, source);
  execFileSync('gcc', ['-shared', '-fPIC', '-o', join(folder, nativeLibraryFile), file]);
  return folder;
}

const emptyFunctions = `
  sim_init sim_deinit delete_obj clear_screen move_foreground move_background set_parent
  set_size set_text set_bg_color set_value set_range set_radius set_border_width
  set_border_color set_font_size set_opacity set_shadow set_padding set_text_align
  send_mouse_event tick set_options set_map set_col_count set_row_count
  set_visible_row_count set_brightness batch_commands`
  .trim()
  .split(/\s+/)
  .map((name) => `void lvgl_${name}(void) {}`)
  .join('\n');

testWithGcc('an installed library takes plain arguments and gives copies of its frames', () => {
  const library = loadCanvasLibrary(
    aLibraryFolder(`
      #include <stdint.h>
      #include <string.h>
      static signed char frame[4];
      int64_t lvgl_create_obj(int64_t parent, const char *type) { return parent + strlen(type); }
      void lvgl_set_pos(int64_t obj, int x, int y) { frame[0] = x; frame[1] = y; }
      void lvgl_set_checked(int64_t obj, int state) { frame[2] = state; }
      void *lvgl_get_framebuffer(int *size) { *size = frame[0] ? 4 : 0; return frame; }
      ${emptyFunctions}`),
  );
  expect(library.getFrameBuffer()).toEqual(new Uint8Array());
  expect(library.createWidget(0n, 'lv_btn')).toBe(6n);
  // The text is two bytes long in UTF-8, and a handle this large would lose its last digits as an
  // ordinary number.
  expect(library.createWidget(2n ** 62n, 'ü')).toBe(2n ** 62n + 2n);

  library.setPosition(1n, 7, -1);
  library.setChecked(1n, true);
  const frame = library.getFrameBuffer();
  // Overwrites the native frame. The copy taken before still has 7 and -1, the latter as the byte
  // 255.
  library.setPosition(1n, 8, 8);
  expect(frame).toEqual(Uint8Array.of(7, 255, 1, 0));
});

testWithGcc('an installed library that lacks a function is not used', () => {
  const folder = aLibraryFolder(emptyFunctions);
  expect(() => loadCanvasLibrary(folder)).toThrow('lvgl_create_obj');
});
