import { availableParallelism } from 'node:os';
import { join, sep } from 'node:path';
import { writeInside } from '../../../platform/files/change-inside.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import type { ProcessRunResult, RunOptions } from '../../../platform/processes/processes.ts';
import type { BuildMachine } from '../build-machine.ts';
import type { OnBuildProgress } from './build-progress.ts';
import { isCmakeCacheStale } from './cmake-cache.ts';
import { configure, type ConfigureOptions, isNinjaProbeFailure } from './configure.ts';
import { configureFingerprint, isBuildNinjaUpToDate } from './configure-fingerprint.ts';
import { joinRuns, notRun, succeeded } from './run-outcome.ts';
import type { Toolchain } from './toolchain.ts';

interface CmakeBuild {
  readonly projectDir: string;
  readonly buildDir: string;
  readonly toolchain: Toolchain;
  readonly machine: BuildMachine;
  readonly isVerbose: boolean;
  readonly cmake: (args: readonly string[], options?: RunOptions) => Promise<ProcessRunResult>;
  readonly onProgress: OnBuildProgress;
}

/** Configures the project when something asks for it, and compiles what has changed. */
export async function buildWithCmake(build: CmakeBuild): Promise<ProcessRunResult> {
  const { projectDir, toolchain } = build;
  const fingerprint = await configureFingerprint(projectDir, toolchain.lvglLibPath);
  const configured = await configureWhenNeeded(build, fingerprint);
  if (!succeeded(configured)) return configured;
  const compiled = await compile(build);
  if (!isNinjaProbeFailure(compiled)) return joinRuns(configured, compiled);
  // Ninja has called CMake by itself, which then could not make out Ninja's version.
  const repeated = await configureProject(build, fingerprint, false);
  return succeeded(repeated) ? joinRuns(repeated, await compile(build)) : repeated;
}

async function configureWhenNeeded(
  build: CmakeBuild,
  fingerprint: string,
): Promise<ProcessRunResult> {
  const { projectDir, buildDir, toolchain } = build;
  const cachePath = join(buildDir, 'CMakeCache.txt');
  const isStale = await isCmakeCacheStale(cachePath, projectDir, toolchain);
  const isConfigured =
    !isStale &&
    isBuildNinjaUpToDate(projectDir, buildDir) &&
    fingerprint === (await readFingerprint(buildDir));
  return isConfigured
    ? { ...notRun(), exitCode: 0 }
    : configureProject(build, fingerprint, isStale);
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
    await writeInside(build.buildDir, fingerprintFile, fingerprint).catch(() => {});
  }
  return result;
}

function buildConfigureArgs(
  { projectDir, buildDir, toolchain, machine, isVerbose }: CmakeBuild,
  { fresh, makefiles }: ConfigureOptions = {},
): string[] {
  return [
    ...(fresh ? ['--fresh'] : []),
    ...['-S', projectDir, '-B', buildDir],
    ...['-G', makefiles ? machine.makefileGenerator : 'Ninja'],
    ...(makefiles ? [pathSetting('CMAKE_MAKE_PROGRAM', toolchain.makePath)] : []),
    pathSetting('CMAKE_C_COMPILER', toolchain.gccPath),
    pathSetting('CMAKE_CXX_COMPILER', toolchain.gxxPath),
    pathSetting('TARNWICK_LVGL_DIR', toolchain.lvglDir),
    pathSetting('TARNWICK_LVGL_LIB', toolchain.lvglLibPath),
    ...(isVerbose ? ['-DCMAKE_VERBOSE_MAKEFILE=ON'] : []),
    ...machine.cmakeArgs,
  ];
}

/** In CMake's files a backslash begins an escape, on Windows too. */
export const pathSetting = (name: string, path = '') => `-D${name}=${path.split(sep).join('/')}`;

function compile({
  buildDir,
  isVerbose,
  cmake,
  onProgress,
}: CmakeBuild): Promise<ProcessRunResult> {
  const args = ['--build', buildDir, '--parallel', String(availableParallelism())];
  return cmake(isVerbose ? [...args, '--verbose'] : args, {
    onLine: (chunk) => onProgress({ kind: 'process-output', chunk }),
  });
}

const fingerprintFile = '.kz54-configure-fingerprint';

async function readFingerprint(buildDir: string): Promise<string | undefined> {
  const text = await readTextIfThere(join(buildDir, fingerprintFile)).catch(() => undefined);
  return text?.trim();
}
