import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { basename, join } from 'node:path';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { listFiles } from '../codegen/service/files/list-files.ts';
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

export const canBuildPrograms =
  process.platform === 'linux' &&
  isLvglSourceTree(lvglSourceDir(folders, defaultLvglVersion.id)) &&
  ['gcc', 'ninja'].every((tool) => existsSync(join('/usr/bin', tool)));

export interface ProgramKind {
  /** Also the folder in which its programs are built. */
  readonly name: string;
  /** The file with its `main`, in C or C++. */
  readonly main: string;
  /** With what it needs to compile and to link. */
  readonly compiler: string;
  /** For programs that aren't made for this machine. */
  readonly emulator?: string;
  readonly adjustLvConf?: (lvConf: string) => string;
}

/** Runs a program that was built, and gives back what it did. */
export type Program = (
  args: readonly string[],
  env?: Readonly<Record<string, string>>,
) => Promise<ProcessRunResult>;

/**
 * Builds a product with another main program than that of the simulator. LVGL is compiled once for
 * each configuration and test worker, and again when its sources change. One at a time: those with
 * the same LVGL use one folder.
 */
export async function buildProgram(
  { name, main, compiler, emulator, adjustLvConf = (lvConf) => lvConf }: ProgramKind,
  project: ProjectDocument,
  fields: Partial<BuildInputs>,
): Promise<Program> {
  const lvConfTemplate = readLvConfTemplate(folders, project.lvglVersion);
  const files = buildAllFiles(buildInputs(project, { lvConfTemplate, ...fields }));
  const texts = Object.fromEntries(files.map((file) => [file.relativePath, file.content]));
  const lvConf = 'simulator/lv_conf_custom.h';
  const settings = adjustLvConf(withAllModules(texts[lvConf] ?? ''));
  texts[lvConf] = withoutComments(settings);

  const lvglDir = lvglSourceDir(folders, project.lvglVersion);
  const hash = createHash('sha1').update(texts[lvConf]).digest('hex').slice(0, 8);
  const folder = `${basename(lvglDir)}-${hash}`;
  // Test files that run at the same time would write over each other's code.
  const cwd = join(process.cwd(), 'node_modules/.cache', name, folder, testWorker);
  const isSource = (path: string) => path.endsWith('.c');
  const lvglSources = (await listFiles(lvglDir, 'src')).filter(isSource);
  const ownSources = [...Object.keys(texts).filter(isSource), main];
  const buildFile = ninjaFile(compiler, lvglDir, lvglSources, ownSources);
  writeChangedFiles(cwd, { ...texts, 'build.ninja': buildFile });
  const build = await run(cwd, '/usr/bin/ninja', []);
  if (build.exitCode !== 0) {
    throw new Error(build.stdout.slice(build.stdout.indexOf('FAILED')) + build.stderr);
  }
  const [file, ...first] = [...(emulator ? [emulator] : []), './program'];
  return (args, env) => run(cwd, file, [...first, ...args], env);
}

const testWorker = process.env.VITEST_POOL_ID ?? '1';

/** The configuration without its comments, which make no difference to LVGL. */
const withoutComments = (lvConf: string): string => lvConf.replace(/ *\/\*.*?\*\/$/gm, '');

function ninjaFile(
  compiler: string,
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
    `  command = ${compiler} -c -g1 $warnings $flags -MD -MF $out.d $in -o $out`,
    '  deps = gcc',
    '  depfile = $out.d',
    'rule link',
    `  command = ${compiler} @$out.rsp -lm -o $out`,
    '  rspfile = $out.rsp',
    '  rspfile_content = $in',
    ...lvglSources.map((path) => compile(join(lvglDir, path), `lvgl/${path}`, '-w')),
    ...ownSources.map((path) => compile(path, path, '-Wall -Wextra -Werror')),
    `build program: link ${objects.join(' ')}`,
    '',
  ].join('\n');
}

/** For the shell that Ninja starts. */
const quoted = (flag: string) => `'${flag.replaceAll('$', '$$')}'`;

function run(
  cwd: string,
  file: string,
  args: readonly string[],
  env: Readonly<Record<string, string>> = {},
): Promise<ProcessRunResult> {
  return childProcesses.run({ file, args, cwd, env }, { timeoutMs: 600_000 }).result;
}
