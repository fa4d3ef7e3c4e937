import { existsSync } from 'node:fs';
import { mkdir, readdir, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import { newId } from '../../base/ids.ts';
import type { LogLevel, LogMessage } from '../../bridge/log-operations.ts';
import { lvglVersions, resolveLvglVersion } from '../../model/lvgl/versions.ts';
import { removeWhenFree } from '../files/remove-when-free.ts';
import { renameWhenFree } from '../files/replace-file.ts';
import type { Processes } from '../processes/processes.ts';
import type { Folders } from './folders.ts';
import { isLvglSourceTree, lvglSourceDir } from './lvgl-folders.ts';

export interface LvglSourcesContext {
  readonly folders: Folders;
  readonly processes: Processes;
  /** What git can clone, also a folder. 'none' brings nothing. */
  readonly repository?: string;
  log(level: LogLevel, message: LogMessage): void;
}

/** Clones the LVGL releases that are missing. What is there already, however it came, stays. */
export async function bringLvglSources(context: LvglSourcesContext): Promise<void> {
  const { folders, repository, log } = context;
  const isMissing = (versionId: string) => !existsSync(lvglSourceDir(folders, versionId));
  const missing = lvglVersions.map(({ id }) => id).filter(isMissing);
  if (repository === 'none' || missing.length === 0 || awaited.size > 0) return;

  missing.forEach((versionId) => awaited.add(versionId));
  let tags = '';
  try {
    tags = await git(context, ['ls-remote', '--tags', repositoryOf(context)], answerTimeoutMs);
    for (const versionId of missing) {
      log('info', { messageKey: 'logs.lvgl.fetching', messageParams: { version: versionId } });
      await bringVersion(context, versionId, tags);
      awaited.delete(versionId);
      log('info', { messageKey: 'logs.lvgl.fetched', messageParams: { version: versionId } });
    }
  } catch (error) {
    log('warn', { messageKey: 'logs.lvgl.failed', messageParams: { detail: errorText(error) } });
    for (const versionId of missing.filter(isMissing)) {
      const dir = lvglSourceDir(folders, versionId);
      const source = [...branchOf(versionId, tags), repositoryOf(context)].join(' ');
      log('warn', { message: `git clone --depth 1 ${source} "${dir}"` });
    }
  } finally {
    awaited.clear();
  }
}

/** Whether a build that fails now for want of LVGL may succeed in a moment. */
export const isLvglAwaited = (versionId: string | undefined): boolean =>
  awaited.has(resolveLvglVersion(versionId).id);

const awaited = new Set<string>();

// Without a network the user hears of it at once; a slow one has time enough for some 10 MB.
const answerTimeoutMs = 10_000;
const cloneTimeoutMs = 300_000;

const repositoryOf = ({ repository }: LvglSourcesContext) =>
  repository || 'https://github.com/lvgl/lvgl.git';

/** Developed on the main branch, until there is a tag. */
const unreleasedVersion = 'v9.6.0';

const branchOf = (versionId: string, tags: string): readonly string[] =>
  versionId === unreleasedVersion && !tags.includes(`refs/tags/${versionId}\n`)
    ? []
    : ['--branch', versionId];

/** What the simulator and the font converter read. The rest is several times as much. */
const neededFiles = [
  '/src/',
  '/include/',
  '/lvgl.h',
  '/lvgl_private.h',
  '/lv_version.h',
  '/lv_conf_template.h',
  '/LICENCE.txt',
  '/scripts/built_in_font/*.ttf',
  '/scripts/built_in_font/FontAwesome*',
];

/** Under its own name the folder appears only when it is complete. */
async function bringVersion(
  context: LvglSourcesContext,
  versionId: string,
  tags: string,
): Promise<void> {
  const dir = lvglSourceDir(context.folders, versionId);
  const unfinished = join(dirname(dir), `.${basename(dir)}-`);
  await mkdir(dirname(dir), { recursive: true });
  const clone = unfinished + newId().slice(0, 8);
  try {
    const source = [...branchOf(versionId, tags), repositoryOf(context)];
    // Each option is for one kind of repository, and git passes over those that don't fit.
    const littleData = ['--depth', '1', '--filter=blob:none', '--shared'];
    const lineEnds = ['--config', 'core.autocrlf=false'];
    await git(context, ['clone', '--no-checkout', ...littleData, ...lineEnds, ...source, clone]);
    await mkdir(join(clone, '.git', 'info'), { recursive: true });
    await writeFile(join(clone, '.git', 'info', 'sparse-checkout'), neededFiles.join('\n'));
    // Without force git takes it for a success when it could write only some of the files.
    const checkout = ['-c', 'core.sparseCheckout=true', 'checkout', '--quiet', '--force'];
    await git(context, ['-C', clone, ...checkout]);
    if (!isLvglSourceTree(clone)) throw new Error(`no LVGL: ${repositoryOf(context)}`);
    await removeWhenFree(join(clone, '.git'));
    await renameWhenFree(clone, dir);
  } catch (error) {
    // Another host may have been quicker.
    if (!isLvglSourceTree(dir)) throw error;
  } finally {
    await removeAll(unfinished);
  }
}

/**
 * Removes everything whose path begins so, also what a host left behind that ended in the middle.
 */
async function removeAll(start: string): Promise<void> {
  const names = await readdir(dirname(start));
  const leftovers = names.filter((name) => name.startsWith(basename(start)));
  await Promise.allSettled(leftovers.map((name) => removeWhenFree(join(dirname(start), name))));
}

async function git(
  { processes }: LvglSourcesContext,
  args: readonly string[],
  timeoutMs = cloneTimeoutMs,
): Promise<string> {
  const { exitCode, stdout, stderr, error } = await processes.run(
    { file: 'git', args, env: gitSettings },
    { timeoutMs },
  ).result;
  if (exitCode === 0) return stdout;
  throw new Error(error ?? /^(?:fatal|error): .+/m.exec(stderr)?.[0] ?? stderr);
}

const gitSettings = {
  LANGUAGE: 'en',
  // Nobody sees its questions.
  GIT_TERMINAL_PROMPT: '0',
  GCM_INTERACTIVE: 'never',
  // A connection that has died, in bytes a second and seconds.
  GIT_HTTP_LOW_SPEED_LIMIT: '1000',
  GIT_HTTP_LOW_SPEED_TIME: '15',
  // In a hook these name the user's own repository.
  GIT_DIR: undefined,
  GIT_WORK_TREE: undefined,
  GIT_INDEX_FILE: undefined,
};
