/*
 * Runs CMake's two steps for a project: configure, which is skipped when nothing it depends on has
 * changed, and compile. A fingerprint of the inputs is worked out first, compared with the one
 * stored in the build folder, and stored anew after a configure that succeeded. Failures that come
 * from an outdated cache or from Ninja's version check are recognised by their text and repeated
 * in another way; others go back to the caller as they are. Output reaches the caller through
 * `onProgress` as well as in the result.
 */
import { createHash } from 'node:crypto';
import { existsSync, statSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join, sep } from 'node:path';
import { listFiles } from '../../../codegen/service/files/list-files.ts';
import { writeInside } from '../../../platform/files/change-inside.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import type { ProcessRunResult, RunOptions } from '../../../platform/processes/processes.ts';
import type { BuildMachine } from '../build-machine.ts';
import type { OnBuildProgress } from './build-progress.ts';
import { isCmakeCacheStale, staleCachePatterns } from './cmake-cache.ts';
import { hasFailed, joinRuns, notRun, succeeded } from './run-outcome.ts';
import type { Toolchain } from './toolchain.ts';

interface CmakeBuild {
  /**
   * The bridge passes its readable form of the path here, which may differ from the one the user
   * knows; it translates the output back.
   */
  readonly projectDir: string;
  /** Where the build file lies from which CMake begins. */
  readonly sourceDir: string;
  readonly buildDir: string;
  readonly toolchain: Toolchain;
  readonly machine: BuildMachine;
  /** What the tools need because of where they lie. */
  readonly toolSettings: readonly string[];
  readonly isVerbose: boolean;
  /**
   * Each call starts one CMake process, or none when the build was cancelled before.
   */
  readonly cmake: (args: readonly string[], options?: RunOptions) => Promise<ProcessRunResult>;
  readonly onProgress: OnBuildProgress;
}

/** Configures the project when something asks for it, and compiles what has changed. */
export async function buildWithCmake(build: CmakeBuild): Promise<ProcessRunResult> {
  // Taken before configuring, so that a file edited while CMake runs differs from the stored value
  // and is noticed by the next build.
  const fingerprint = await configureFingerprint(build);
  const configured = await configureWhenNeeded(build, fingerprint);
  if (!succeeded(configured)) return configured;
  const compiled = await compile(build);
  if (!isNinjaProbeFailure(compiled)) return joinRuns(configured, compiled);
  // Ninja has called CMake by itself, which then could not make out Ninja's version.
  const repeated = await configureProject(build, fingerprint, false);
  // Compiles once more only; a second failure of the same kind is returned as it stands.
  return succeeded(repeated) ? joinRuns(repeated, await compile(build)) : repeated;
}

const cmakeLists = ['CMakeLists.txt', 'simulator/CMakeLists.txt'];

/** Changes with everything that CMake looks at when it writes the build file. */
async function configureFingerprint(build: CmakeBuild): Promise<string> {
  const { projectDir, toolchain } = build;
  const { lvglLibPath = '' } = toolchain;
  const hash = createHash('sha1');
  for (const name of cmakeLists) {
    const path = join(projectDir, name);
    // The name goes in too, so that text moved from one build file to the other changes the hash.
    hash.update(name);
    hash.update((await readTextIfThere(path)) ?? '');
  }
  for (const folder of ['generated', 'custom']) {
    const paths = await listFiles(projectDir, folder);
    // Only the paths count: adding, removing or renaming a source file asks for a new configure,
    // while editing one is left to the compile step.
    for (const path of paths) if (path.endsWith('.c')) hash.update(path);
  }
  // Another compiler, library folder or verbosity changes these arguments and so the fingerprint.
  hash.update(buildConfigureArgs(build).join('\n'));
  // A library that appears at an unchanged path turns 0 into 1, and the project is configured
  // again.
  hash.update(existsSync(lvglLibPath) ? '1' : '0');
  return hash.digest('hex');
}

async function configureWhenNeeded(
  build: CmakeBuild,
  fingerprint: string,
): Promise<ProcessRunResult> {
  const { projectDir, sourceDir, buildDir, toolchain } = build;
  const cachePath = join(buildDir, 'CMakeCache.txt');
  // Kept apart from the other checks because it also decides whether the configure begins with a
  // fresh cache.
  const isStale = await isCmakeCacheStale(cachePath, sourceDir, toolchain);
  const isConfigured =
    !isStale &&
    isBuildNinjaUpToDate(projectDir, buildDir) &&
    fingerprint === (await readFingerprint(buildDir));
  // Exit code 0 stands for a configure that had nothing to do, so that buildWithCmake goes on to
  // compile.
  return isConfigured
    ? { ...notRun(), exitCode: 0 }
    : configureProject(build, fingerprint, isStale);
}

function isBuildNinjaUpToDate(projectDir: string, buildDir: string): boolean {
  // A missing file counts as time 0. Without build.ninja any existing build file is newer, which
  // forces a configure; a missing simulator/CMakeLists.txt never does.
  const written = modifiedMs(join(buildDir, 'build.ninja'));
  return cmakeLists.every((name) => written >= modifiedMs(join(projectDir, name)));
}

const modifiedMs = (path: string) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;

const fingerprintFile = '.kz54-configure-fingerprint';

async function readFingerprint(buildDir: string): Promise<string | undefined> {
  // An unreadable fingerprint equals no digest, so the project is configured again.
  const text = await readTextIfThere(join(buildDir, fingerprintFile)).catch(() => undefined);
  return text?.trim();
}

async function configureProject(
  build: CmakeBuild,
  fingerprint: string,
  isStale: boolean,
): Promise<ProcessRunResult> {
  const run = (options?: ConfigureOptions) => build.cmake(buildConfigureArgs(build, options));
  const result = await configure(run, isStale, build.onProgress);
  // Without it the next build configures once more than it has to.
  if (succeeded(result)) {
    // Stored only after success: when changed inputs fail to configure, the old value stays and
    // still differs next time.
    await writeInside(build.buildDir, fingerprintFile, fingerprint).catch(() => {});
  }
  return result;
}

interface ConfigureOptions {
  /** Throws away CMake's cache first. */
  readonly fresh?: boolean;
  /** Writes makefiles in place of Ninja's build file. */
  readonly makefiles?: boolean;
}

function buildConfigureArgs(
  { sourceDir, buildDir, toolchain, machine, toolSettings, isVerbose }: CmakeBuild,
  { fresh, makefiles }: ConfigureOptions = {},
): string[] {
  // The fingerprint uses these arguments without options, so `--fresh` and the makefile fallback
  // don't alter it. After that fallback the cache names another generator than Ninja, which
  // isCmakeCacheStale reports as stale, and the next build tries Ninja again with a fresh cache.
  return [
    ...(fresh ? ['--fresh'] : []),
    ...['-S', sourceDir, '-B', buildDir],
    ...['-G', makefiles ? machine.makefileGenerator : 'Ninja'],
    ...(makefiles ? [pathSetting('CMAKE_MAKE_PROGRAM', toolchain.makePath)] : []),
    pathSetting('CMAKE_C_COMPILER', toolchain.gccPath),
    pathSetting('CMAKE_CXX_COMPILER', toolchain.gxxPath),
    pathSetting('TARNWICK_LVGL_DIR', toolchain.lvglDir),
    pathSetting('TARNWICK_LVGL_LIB', toolchain.lvglLibPath),
    // Otherwise Windows opens a console beside the window.
    '-DCMAKE_WIN32_EXECUTABLE=ON',
    ...(isVerbose ? ['-DCMAKE_VERBOSE_MAKEFILE=ON'] : []),
    ...machine.cmakeArgs,
    ...toolSettings,
  ];
}

/** A path as a setting of CMake, in whose files a backslash begins an escape, on Windows too. */
export const pathSetting = (name: string, path = '') => `-D${name}=${path.split(sep).join('/')}`;

type ConfigureRun = (options?: ConfigureOptions) => Promise<ProcessRunResult>;

/** CMake's configure step, repeated for the two troubles that it can get over. */
async function configure(
  run: ConfigureRun,
  isCacheStale: boolean,
  onProgress: OnBuildProgress,
): Promise<ProcessRunResult> {
  const refresh = () => {
    onProgress({ kind: 'cache-refresh-start' });
    return run({ fresh: true });
  };
  const first = await (isCacheStale ? refresh() : run());
  // Only a cache that looked fine beforehand is refreshed here, so a configure refreshes at most
  // once at this stage.
  const isRefreshedLate = !isCacheStale && isStaleCacheFailure(first);
  const second = isRefreshedLate ? joinRuns(first, await refresh()) : first;
  const result = await recoverFromNinjaProbeFailure(second, run);

  // Told once, after the last attempt. Runs that the Ninja retries replaced don't show up.
  onProgress({ kind: 'process-output', chunk: result.stdout });
  onProgress({ kind: 'process-output', chunk: result.stderr });
  if (succeeded(result) && (isCacheStale || isRefreshedLate)) {
    onProgress({ kind: 'cache-refresh-success' });
  }
  return result;
}

function isStaleCacheFailure(result: ProcessRunResult): boolean {
  const text = `${result.stdout}\n${result.stderr}\n${result.error ?? ''}`;
  return hasFailed(result) && staleCachePatterns.some((pattern) => pattern.test(text));
}

/**
 * With a late refresh a configure can thus take nine runs: two before the retries, six retries,
 * and one with makefiles.
 */
const ninjaProbeRetries = 6;

async function recoverFromNinjaProbeFailure(
  failed: ProcessRunResult,
  run: ConfigureRun,
): Promise<ProcessRunResult> {
  let result = failed;
  for (let retry = 0; retry < ninjaProbeRetries && isNinjaProbeFailure(result); retry++) {
    result = await run();
  }
  // Makefiles need no Ninja, so this last attempt avoids the version check. It starts fresh
  // because CMake refuses to change the generator of an existing cache.
  return isNinjaProbeFailure(result) ? run({ fresh: true, makefiles: true }) : result;
}

/** CMake asks Ninja for its version, and on a busy machine sometimes gets an empty answer. */
function isNinjaProbeFailure(result: ProcessRunResult): boolean {
  const text = `${result.stdout}\n${result.stderr}`;
  return hasFailed(result) && /detected version of Ninja \(\) is less than/i.test(text);
}

function compile({
  buildDir,
  isVerbose,
  cmake,
  onProgress,
}: CmakeBuild): Promise<ProcessRunResult> {
  // `--build` uses the generator the folder was configured with, so this also works after the
  // fallback to makefiles.
  const args = ['--build', buildDir, '--parallel', String(availableParallelism())];
  return cmake(isVerbose ? [...args, '--verbose'] : args, {
    onLine: (chunk) => onProgress({ kind: 'process-output', chunk }),
  });
}
