import { existsSync } from 'node:fs';
import {
  copyFile,
  lstat,
  mkdir,
  readdir,
  readFile,
  realpath,
  rm,
  stat,
  symlink,
  writeFile,
} from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import { listFiles } from '../../codegen/service/files/list-files.ts';
import { writeInside } from '../../platform/files/change-inside.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import type { Command, Processes, RunningProcess } from '../../platform/processes/processes.ts';
import { pathSetting } from '../simulator/compile/cmake-build.ts';
import { isSamePath, readCmakeCache } from '../simulator/compile/cmake-cache.ts';
import { cacheLvglLibrary, hasOwnLvgl } from '../simulator/compile/lvgl-library-cache.ts';
import { manifestSettings } from '../simulator/compile/manifest-copy.ts';
import { readablePath } from '../simulator/compile/readable-path.ts';
import {
  resolveToolchain,
  type Toolchain,
  toolEnvironment,
} from '../simulator/compile/toolchain.ts';
import { nativeLibraryCMake, previewMachine } from './preview-machine.ts';

const configureRuns = 5;
const keptLibraries = 3;

export interface PreviewBuild {
  readonly projectDir: string;
  readonly lvglVersion?: string;
  /** The CMake project of this LVGL. */
  readonly cmakeLists: string;
}

export interface BuiltPreview {
  readonly dllPath: string;
  readonly seq: number;
}

const previewPath = join('simulator', '.kz54', 'preview');

export const previewRoot = (projectDir: string) => join(projectDir, previewPath);

/** Compiles the code of a project into a library that the preview worker can load. */
export class PreviewDllBuilder {
  readonly #folders: Folders;
  readonly #processes: Processes;
  #seq = 0;
  /** What the last configuration was made for. */
  #lastConfigured?: string;
  #active?: RunningProcess;
  #isCancelled = false;
  #isBegunAnew = false;

  constructor(folders: Folders, processes: Processes) {
    this.#folders = folders;
    this.#processes = processes;
  }

  /** Throws with what the tools say when they fail. */
  async build({ projectDir, lvglVersion, cmakeLists }: PreviewBuild): Promise<BuiltPreview> {
    this.#isCancelled = false;
    this.#isBegunAnew = false;
    const readable = await readablePath(projectDir, this.#folders);
    const root = previewRoot(readable);
    const ownPath = (name: string) => resolveInside(readable, join(previewPath, name));
    const buildDir = ownPath('build');
    if (await isConfiguredElsewhere(buildDir, root)) {
      await removeWhenFree(buildDir);
    }
    await mkdir(buildDir, { recursive: true });
    const context = { folders: this.#folders, machine: previewMachine };
    const toolchain = await resolveToolchain(context, root, 'preview-O0', lvglVersion);
    const cachePath = hasOwnLvgl(projectDir) ? undefined : toolchain.lvglLibPath;
    const lvglLib = cachePath && existsSync(cachePath) ? cachePath : '';

    await writeChanged(ownPath('CMakeLists.txt'), cmakeLists);
    await mirrorFolder(join(readable, 'custom'), ownPath('custom'));
    const sources = await sourcesOf(readable, root);
    const configuration = { projectDir: readable, root, buildDir, toolchain, lvglLib };
    const key = [cmakeLists, lvglLib, toolchain.lvglDir, ...sources].join('\n');
    if (key !== this.#lastConfigured || !existsSync(join(buildDir, 'build.ninja'))) {
      // One that is stopped halfway leaves files of which nobody knows what they are for.
      this.#lastConfigured = undefined;
      await this.#configure(configuration);
      this.#lastConfigured = key;
    }
    await this.#compile(configuration).catch((error) => {
      const text = errorText(error);
      // It can't use its own files, which the next build makes anew.
      if (/^ninja: error: /m.test(text)) this.#lastConfigured = undefined;
      // The user's code is compiled from a copy, whose edits would be lost. Tools may name either way.
      const own = slashed(join(projectDir, 'custom'));
      const copies = [root, previewRoot(projectDir)].map((dir) => slashed(join(dir, 'custom')));
      throw new Error(copies.reduce((told, copy) => told.replaceAll(copy, own), text));
    });
    if (cachePath) await cacheLvglLibrary(buildDir, cachePath);
    return this.#publish(join(buildDir, 'preview.dll'), previewRoot(projectDir));
  }

  /** Ends the tools. A build that runs fails. */
  cancel(): void {
    this.#isCancelled = true;
    this.#active?.cancel();
  }

  /** For whoever is about to delete what a running build has made so far. */
  beginAnew(): void {
    this.#isBegunAnew = true;
    this.#active?.cancel();
  }

  async #compile(configuration: Configuration): Promise<void> {
    const { root, buildDir, toolchain } = configuration;
    const compile = () => this.#run(toolchain, toolchain.ninjaPath, ['-C', buildDir], root);
    try {
      await compile();
    } catch (error) {
      if (this.#isCancelled || !this.#isBegunAnew) throw error;
      await this.#configure(configuration);
      await compile();
    }
  }

  async #configure({ projectDir, root, buildDir, toolchain, lvglLib }: Configuration) {
    const include = join(buildDir, 'native-library.cmake');
    const args = [
      ...['-S', root, '-B', buildDir, '-G', 'Ninja'],
      pathSetting('CMAKE_C_COMPILER', toolchain.gccPath),
      '-DCMAKE_C_FLAGS=-O0 -pipe',
      pathSetting('PREVIEW_ROOT', root),
      pathSetting('PREVIEW_PROJECT_ROOT', projectDir),
      pathSetting('TARNWICK_LVGL_DIR', toolchain.lvglDir),
      // Also when there is none: CMake would remember the last one.
      pathSetting('TARNWICK_LVGL_LIB', lvglLib),
      ...(nativeLibraryCMake ? [pathSetting('CMAKE_PROJECT_INCLUDE', include)] : []),
      // The library gets no manifest, but CMake first tries to make a program.
      ...(await manifestSettings(this.#processes, toolchain, buildDir)),
    ];
    for (let run = 1; ; run++) {
      try {
        if (nativeLibraryCMake) await writeInside(root, include, nativeLibraryCMake);
        return await this.#run(toolchain, toolchain.cmakePath, args, root);
      } catch (error) {
        if (run === configureRuns || this.#isCancelled) throw error;
      }
    }
  }

  async #run(toolchain: Toolchain, file: string, args: readonly string[], cwd: string) {
    if (this.#isCancelled) throw new Error('preview stopped');
    const env = toolEnvironment(toolchain);
    this.#active = this.#processes.run({ file, args, cwd, env } satisfies Command);
    const { exitCode, stdout, stderr, error, cancelled } = await this.#active.result;
    this.#active = undefined;
    if (cancelled) throw new Error('preview stopped');
    if (exitCode === 0) return;
    const commands = stdout.match(failedCommand) ?? [];
    const messages = stdout.replace(ninjaProgress, '').replace(failedCommand, '') + stderr;
    const output = [messages, ...commands].join('');
    throw new Error(error ?? `${file} exited with ${exitCode}\n${output.slice(0, maxOutput)}`);
  }

  /** A build never writes over the library that is loaded. */
  async #publish(built: string, root: string): Promise<BuiltPreview> {
    if (!existsSync(built)) throw new Error(`preview.dll not produced: ${built}`);
    const numbers = (await readdir(root)).map((name) =>
      Number(/^preview_(\d+)\.dll$/.exec(name)?.[1] ?? 0),
    );
    const seq = Math.max(this.#seq, ...numbers) + 1;
    this.#seq = seq;
    // The largest numbers have no next one, and then a link may lie there.
    const dllPath = resolveInside(root, `preview_${seq}.dll`);
    await copyFile(built, dllPath);
    for (const number of numbers.filter((n) => n > 0 && n <= seq - keptLibraries)) {
      // One that is still loaded stays until a later build.
      await rm(join(root, `preview_${number}.dll`), { force: true }).catch(() => {});
    }
    return { dllPath, seq };
  }
}

// One wrong file can lead to megabytes of errors, of which the first ones tell.
const maxOutput = 50_000;

const ninjaProgress = /^\[\d+\/\d+\] .*\n/gm;

/** Ninja names what it could not make, and below it how it tried. */
const failedCommand = /^FAILED: .*\n.*\n/gm;

/** As CMake and the compiler write paths. */
const slashed = (path: string) => path.replaceAll('\\', '/');

interface Configuration {
  readonly projectDir: string;
  readonly root: string;
  readonly buildDir: string;
  readonly toolchain: Toolchain;
  readonly lvglLib: string;
}

/** The project was moved or copied since. */
async function isConfiguredElsewhere(buildDir: string, root: string): Promise<boolean> {
  const cache = await readCmakeCache(join(buildDir, 'CMakeCache.txt'));
  const home = cache.get('CMAKE_HOME_DIRECTORY');
  return home !== undefined && !isSamePath(home, root);
}

/** What stays as it is isn't compiled again. */
async function writeChanged(path: string, content: string | Buffer): Promise<void> {
  const old = await readFile(path).catch(() => undefined);
  if (old?.equals(Buffer.from(content))) return;
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, content);
}

async function mirrorFolder(source: string, mirror: string): Promise<void> {
  const [names, mirrored] = [await listFiles(source, '.'), await listFiles(mirror, '.')];
  for (const name of mirrored.filter((old) => !names.includes(old))) {
    await rm(join(mirror, name), { force: true });
  }
  for (const name of names) await mirrorFile(join(source, name), join(mirror, name));
}

async function mirrorFile(path: string, copy: string): Promise<void> {
  const target = await stat(path).catch(() => undefined);
  const old = await lstat(copy).catch(() => undefined);
  // A folder may have become a file since, or a link may lead nowhere.
  if (old && !(old.isFile() && target?.isFile())) await rm(copy, { recursive: true });
  if (target?.isFile()) await writeChanged(copy, await readFile(path));
  if (!target?.isDirectory()) return;
  // Linked as in the project, where CMake finds headers in such a folder, but no sources.
  await mkdir(dirname(copy), { recursive: true });
  await symlink(await realpath(path), copy, 'junction');
}

/** CMake looks for them when it configures, and only then. */
async function sourcesOf(projectDir: string, root: string): Promise<readonly string[]> {
  const isFont = (name: string) => /(^|[\\/])font[\\/]/.test(name);
  const folders = [
    [join(root, 'generated'), (name: string) => !isFont(name)],
    [join(projectDir, 'generated', 'font'), () => true],
    [join(root, 'custom'), () => true],
    [join(projectDir, 'simulator', 'host'), () => true],
  ] as const;
  const lists = await Promise.all(
    folders.map(async ([folder, isWanted]) =>
      (await listFiles(folder, '.'))
        .filter((name) => name.endsWith('.c') && isWanted(name))
        .map((name) => join(folder, name)),
    ),
  );
  return lists.flat().sort();
}
