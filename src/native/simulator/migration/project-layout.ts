import { existsSync } from 'node:fs';
import { readFile, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { rewriteText } from './rewrite-text.ts';

/** Older projects kept parts of the simulator elsewhere. What can't be moved stays. */
export async function migrateProjectLayout(projectDir: string): Promise<void> {
  const simulatorDir = join(projectDir, 'simulator');
  await moveOnce(
    join(projectDir, 'generated', 'lv_conf_custom.h'),
    join(simulatorDir, 'lv_conf_custom.h'),
  );
  await moveOnce(join(projectDir, 'third_party'), join(simulatorDir, 'third_party'));
  await deleteOldBuild(join(projectDir, 'build'));
  await rewriteText(join(simulatorDir, 'CMakeLists.txt'), (text) =>
    text
      .replaceAll('${PROJECT_ROOT}/third_party', '${SIMULATOR_DIR}/third_party')
      .replace(/^.*-DLVGL_STORAGE_PATH=.*\n/gm, ''),
  );
}

async function moveOnce(from: string, to: string): Promise<void> {
  if (existsSync(from) && !existsSync(to)) await rename(from, to).catch(() => {});
}

/** Only the simulator's own: a firmware project may have a folder of the same name. */
async function deleteOldBuild(folder: string): Promise<void> {
  const cache = await readFile(join(folder, 'CMakeCache.txt'), 'utf8').catch(() => '');
  if (!cache.includes('_simulator_SOURCE_DIR:')) return;
  await rm(folder, { recursive: true, force: true }).catch(() => {});
}
