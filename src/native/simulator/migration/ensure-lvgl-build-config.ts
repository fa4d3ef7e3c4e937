import { existsSync } from 'node:fs';
import { readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import type { CodegenTexts } from './codegen-texts.ts';
import { migrateGeneratedSources } from './generated-sources.ts';
import type { Migration } from './migration.ts';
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
  migration: Migration,
  { displayWidth, displayHeight, lvglVersion }: BuildConfig,
  texts: CodegenTexts,
): Promise<void> {
  const cmakeLists = 'simulator/CMakeLists.txt';
  if (profileIdOf(lvglVersion) !== 'v8') {
    return rewriteText(migration, cmakeLists, (text) => migrateV9SimulatorCMake(text, texts));
  }
  await migrateProjectLayout(migration);
  await migrateGeneratedSources(migration);
  await migrateSimulatorMain(migration, () =>
    texts.buildSimulatorMainC(displayWidth, displayHeight),
  );
  await rewriteText(migration, cmakeLists, (text) => migrateSimulatorCMake(text, texts));
  await deleteUnusedConfig(migration, cmakeLists);
}

/** Where lv_conf_custom.h is named as the configuration, an older one only misleads its reader. */
async function deleteUnusedConfig(
  { projectDir, tell }: Migration,
  cmakeLists: string,
): Promise<void> {
  const file = 'generated/lv_conf.h';
  const isThere = [cmakeLists, file].every((name) => existsSync(join(projectDir, name)));
  if (!isThere) return;
  const cmake = await readFile(join(projectDir, cmakeLists), 'utf8');
  if (!cmake.includes('-DLV_CONF_PATH=lv_conf_custom.h')) return;
  await rm(join(projectDir, file));
  tell({ messageKey: 'logs.compiler.fileRemoved', messageParams: { file } });
}
