/*
 * Chooses by the configured LVGL version how a project is migrated, then runs the steps one after
 * another. Files made for another major are replaced first, and the texts that remain are patched
 * in place. The order counts, because later steps read from disk what earlier ones have left
 * there.
 */
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';
import type { CodegenTexts } from './codegen-texts.ts';
import { migrateGeneratedSources } from './generated-sources.ts';
import type { Migration } from './migration.ts';
import { replaceOtherMajor } from './other-major.ts';
import { migrateProjectLayout } from './project-layout.ts';
import { rewriteText } from './rewrite-text.ts';
import { migrateSimulatorCMake, migrateV9SimulatorCMake } from './simulator-cmake.ts';
import { migrateSimulatorMain, migrateV9SimulatorMain } from './simulator-main.ts';

export interface BuildConfig {
  readonly displayWidth: number;
  readonly displayHeight: number;
  readonly lvglVersion: string | undefined;
}

/** Brings a project of an earlier scaffold to today's build files. Others stay as they are. */
export async function ensureLvglBuildConfig(
  migration: Migration,
  config: BuildConfig,
  texts: CodegenTexts,
): Promise<void> {
  await replaceOtherMajor(migration, config, texts);
  await migrateTo[profileIdOf(config.lvglVersion)](migration, texts, config);
}

const cmakeLists = 'simulator/CMakeLists.txt';

type Migrate = (migration: Migration, texts: CodegenTexts, config: BuildConfig) => Promise<void>;

const migrateTo: Readonly<Record<LvglProfileId, Migrate>> = {
  v8: migrateToLvgl8,
  v9: migrateToLvgl9,
};

async function migrateToLvgl9(
  migration: Migration,
  texts: CodegenTexts,
  { displayWidth, displayHeight }: BuildConfig,
): Promise<void> {
  // The new main program is passed as a function because its text is needed only when the file
  // lacks something.
  await migrateV9SimulatorMain(migration, () =>
    texts.buildSimulatorMainC(displayWidth, displayHeight),
  );
  await rewriteText(migration, cmakeLists, (text) => migrateV9SimulatorCMake(text, texts));
}

async function migrateToLvgl8(
  migration: Migration,
  texts: CodegenTexts,
  { displayWidth, displayHeight }: BuildConfig,
): Promise<void> {
  // Folders move first, as the next step edits simulator/lv_conf_custom.h, which may just have
  // come from generated/. CMakeLists.txt is rewritten last: migrateProjectLayout decides by the
  // old LVGL path and -DLV_CONF_INCLUDE_SIMPLE in it, and the rewriting removes both.
  await migrateProjectLayout(migration);
  await migrateGeneratedSources(migration);
  await migrateSimulatorMain(migration, () =>
    texts.buildSimulatorMainC(displayWidth, displayHeight),
  );
  await rewriteText(migration, cmakeLists, (text) => migrateSimulatorCMake(text, texts));
}
