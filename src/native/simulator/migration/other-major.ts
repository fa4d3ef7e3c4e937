import { join } from 'node:path';
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import type { CodegenTexts } from './codegen-texts.ts';
import type { BuildConfig } from './ensure-lvgl-build-config.ts';
import type { Migration } from './migration.ts';
import { replaceOnce } from './replace-once.ts';

/** What tells that the simulator's files were made for an LVGL major. */
const marks: Readonly<Record<LvglProfileId, { readonly main: RegExp; readonly cmake: RegExp }>> = {
  v8: {
    main: /\blv_disp_drv_/,
    cmake: /\$\{LVGL_DIR\}\/src\)|-DLVGL_VERSION_MAJOR=8\b|-DLV_CONF_INCLUDE_SIMPLE\b/,
  },
  v9: { main: /\blv_display_create\b/, cmake: /\$\{LVGL_DIR\}\/include\b/ },
};

/**
 * A project that was moved to another LVGL major still has the simulator of the former one, which
 * can't be compiled any more.
 */
export async function replaceOtherMajor(
  migration: Migration,
  { displayWidth, displayHeight, lvglVersion }: BuildConfig,
  texts: CodegenTexts,
): Promise<void> {
  const lvgl = profileIdOf(lvglVersion);
  const own = marks[lvgl];
  const others = Object.values(marks).filter((mark) => mark !== own);
  const isOther = (file: 'main' | 'cmake', text: string) =>
    others.some((mark) => mark[file].test(text));
  const colorDepth = await readColorDepth(migration);
  await replaceOnce(migration, 'simulator/main.c', lvgl, (text) =>
    isOther('main', text) ? texts.buildSimulatorMainC(displayWidth, displayHeight) : text,
  );
  await replaceOnce(migration, 'simulator/CMakeLists.txt', lvgl, (text) => {
    const projectName = /^project\((.+?)(?:_simulator)?\)/m.exec(text)?.[1] ?? 'lvgl';
    return isOther('cmake', text) ? texts.buildSimulatorCMake({ projectName, colorDepth }) : text;
  });
}

/** The colour depth that the code of the project was generated for. */
async function readColorDepth({ projectDir }: Migration): Promise<number> {
  const path = join(projectDir, 'simulator', 'lv_conf_custom.h');
  const config = (await readTextIfThere(path)) ?? '';
  return Number(/^\s*#define LV_COLOR_DEPTH (\d+)/m.exec(config)?.[1] ?? 16);
}
