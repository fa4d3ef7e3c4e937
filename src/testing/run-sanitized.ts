import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { basename, join } from 'node:path';
import { test } from 'vitest';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { listFiles } from '../codegen/service/files/list-files.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import type { ProcessRunResult } from '../platform/processes/processes.ts';
import { lvglFlags } from './compile-c.ts';
import { buildInputs } from './generated-code.ts';
import { withAllModules } from './run-simulator.ts';
import { writeChangedFiles } from './write-files.ts';

const folders = createFolders(process.env, process.cwd());
const canRun =
  process.platform === 'linux' &&
  isLvglSourceTree(lvglSourceDir(folders, defaultLvglVersion.id)) &&
  ['gcc', 'ninja'].every((tool) => existsSync(join('/usr/bin', tool)));
if (!canRun)
  console.warn("Skipped: the search for memory errors needs Linux, GCC and LVGL's sources");

/** Skipped where the program can't be built. The first one on a machine waits for LVGL. */
export function testWithSanitizer(name: string, run: () => Promise<void>): void {
  test.skipIf(!canRun)(name, { timeout: 900_000 }, run);
}

/**
 * Builds a product for this machine, goes through its screens twice and gives back what it prints:
 * "done", or what is wrong with its memory. LVGL is compiled once for each configuration, and again
 * when its sources change. One at a time: those with the same LVGL use one folder.
 */
export async function walkThroughScreens(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
  walkEnv: Readonly<Record<string, string>> = {},
): Promise<string> {
  const lvConfTemplate = readLvConfTemplate(folders, project.lvglVersion);
  const files = buildAllFiles(buildInputs(project, { lvConfTemplate, ...fields }));
  const texts = Object.fromEntries(files.map((file) => [file.relativePath, file.content]));
  const lvConf = 'simulator/lv_conf_custom.h';
  const settings = withSystemMemory(withAllModules(texts[lvConf] ?? ''));
  texts[lvConf] = withoutComments(settings);

  const lvglDir = lvglSourceDir(folders, project.lvglVersion);
  const hash = createHash('sha1').update(texts[lvConf]).digest('hex').slice(0, 8);
  const folder = `${basename(lvglDir)}-${hash}`;
  const cwd = join(process.cwd(), 'node_modules/.cache/sanitized', folder);
  const isSource = (path: string) => path.endsWith('.c');
  const lvglSources = (await listFiles(lvglDir, 'src')).filter(isSource);
  const ownSources = [...Object.keys(texts).filter(isSource), walkScreens];
  const buildFile = ninjaFile(lvglDir, lvglSources, ownSources);
  writeChangedFiles(cwd, { ...texts, 'build.ninja': buildFile });
  const build = await run(cwd, '/usr/bin/ninja');
  if (build.exitCode !== 0) {
    throw new Error(build.stdout.slice(build.stdout.indexOf('FAILED')) + build.stderr);
  }
  const names = project.screens.map(({ name }) => name);
  const walk = (options: string) =>
    run(cwd, join(cwd, 'walk'), names, { ...walkEnv, ASAN_OPTIONS: options });
  const found = await walk('detect_leaks=1');
  // Under a debugger, and in some containers, nobody can look for leaks.
  const canFindLeaks = !found.stderr.includes('LeakSanitizer has encountered a fatal error');
  const { stdout, stderr, error = '' } = canFindLeaks ? found : await walk('detect_leaks=0');
  return stdout + stderr + error;
}

const walkScreens = join(import.meta.dirname, 'walk-screens.c');

/** LVGL's own memory is one array, in which nobody sees what belongs to whom. */
function withSystemMemory(lvConf: string): string {
  return lvConf
    .replace(/(?<=#define LV_MEM_CUSTOM +)0/, '1')
    .replace(/(?<=#define LV_USE_STDLIB_MALLOC +)LV_STDLIB_BUILTIN/, 'LV_STDLIB_CLIB');
}

/** They tell why a module is on, which makes no difference to LVGL. */
const withoutComments = (lvConf: string): string => lvConf.replace(/ *\/\*.*?\*\/$/gm, '');

function ninjaFile(
  lvglDir: string,
  lvglSources: readonly string[],
  ownSources: readonly string[],
): string {
  const escape = (path: string) => path.replace(/[$ :]/g, '$$$&');
  const objects: string[] = [];
  const compile = (source: string, path: string, warnings: string) => {
    const object = escape(`objects/${path.replace(/^\//, '')}.o`);
    objects.push(object);
    return `build ${object}: compile ${escape(source)}\n  warnings = ${warnings}`;
  };
  return [
    `flags = -I. -Isimulator ${lvglFlags(lvglDir).map(quoted).join(' ')}`,
    'rule compile',
    '  command = gcc -c -g1 -fsanitize=address $warnings $flags -MD -MF $out.d $in -o $out',
    '  deps = gcc',
    '  depfile = $out.d',
    'rule link',
    '  command = gcc -fsanitize=address @$out.rsp -lm -o $out',
    '  rspfile = $out.rsp',
    '  rspfile_content = $in',
    ...lvglSources.map((path) => compile(join(lvglDir, path), `lvgl/${path}`, '-w')),
    ...ownSources.map((path) => compile(path, path, '-Wall -Wextra -Werror')),
    `build walk: link ${objects.join(' ')}`,
    '',
  ].join('\n');
}

/** For the shell that Ninja starts. */
const quoted = (flag: string) => `'${flag.replaceAll('$', '$$')}'`;

function run(
  cwd: string,
  file: string,
  args: readonly string[] = [],
  env: Readonly<Record<string, string>> = {},
): Promise<ProcessRunResult> {
  return childProcesses.run({ file, args, cwd, env }, { timeoutMs: 600_000 }).result;
}
