import { existsSync } from 'node:fs';
import { readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import type { CodegenTexts } from './codegen-texts.ts';
import { migrateGeneratedSources } from './generated-sources.ts';
import { migrateProjectLayout } from './project-layout.ts';
import { rewriteText } from './rewrite-text.ts';
import { migrateSimulatorCMake, migrateV9SimulatorCMake } from './simulator-cmake.ts';
import { migrateSimulatorMain } from './simulator-main.ts';

interface BuildConfig {
  readonly displayWidth: number;
  readonly displayHeight: number;
  readonly lvglVersion: string | undefined;
}

/** Brings a project of an earlier scaffold to today's build files. Others stay as they are. */
export async function ensureLvglBuildConfig(
  projectDir: string,
  { displayWidth, displayHeight, lvglVersion }: BuildConfig,
  texts: CodegenTexts,
): Promise<void> {
  const cmakePath = join(projectDir, 'simulator', 'CMakeLists.txt');
  if (profileIdOf(lvglVersion) !== 'v8') {
    return rewriteText(cmakePath, (text) => migrateV9SimulatorCMake(text, texts));
  }
  await migrateProjectLayout(projectDir);
  await migrateGeneratedSources(projectDir);
  await migrateSimulatorMain(join(projectDir, 'simulator', 'main.c'), () =>
    texts.buildSimulatorMainC(displayWidth, displayHeight),
  );
  await rewriteText(cmakePath, (text) => migrateSimulatorCMake(text, texts));
  await deleteUnusedConfig(projectDir, cmakePath);
}

/** Where lv_conf_custom.h is named as the configuration, an older one only misleads its reader. */
async function deleteUnusedConfig(projectDir: string, cmakePath: string): Promise<void> {
  if (!existsSync(cmakePath)) return;
  const cmake = await readFile(cmakePath, 'utf8');
  if (!cmake.includes('-DLV_CONF_PATH=lv_conf_custom.h')) return;
  await rm(join(projectDir, 'generated', 'lv_conf.h'), { force: true });
}
