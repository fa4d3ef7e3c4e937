import { existsSync } from 'node:fs';
import { readdir, rename, rm } from 'node:fs/promises';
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
  const names = await readdir(folder).catch(() => undefined);
  const isOurs = names?.length === 0 || names?.some((name) => simulatorOutput.includes(name));
  if (isOurs) await rm(folder, { recursive: true, force: true }).catch(() => {});
}

const simulatorOutput = ['CMakeCache.txt', 'simulator.exe', 'simulator'];
