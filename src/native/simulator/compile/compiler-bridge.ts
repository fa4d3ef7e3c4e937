import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { CompileRequest } from '../../../bridge/build-operations.ts';
import { resolveEntryInside } from '../../../platform/files/change-inside.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import type {
  Processes,
  ProcessRunResult,
  RunningProcess,
  RunOptions,
} from '../../../platform/processes/processes.ts';
import type { CodegenTexts } from '../migration/codegen-texts.ts';
import { ensureLvglBuildConfig } from '../migration/ensure-lvgl-build-config.ts';
import type { OnBuildProgress } from './build-progress.ts';
import { buildWithCmake } from './cmake-build.ts';
import { parseGccDiagnostics } from './gcc-diagnostics.ts';
import { cacheLvglLibrary } from './lvgl-library-cache.ts';
import { manifestSettings } from './manifest-copy.ts';
import { readablePath } from './readable-path.ts';
import { hasFailed, notRun, succeeded } from './run-outcome.ts';
import {
  resolveToolchain,
  type Toolchain,
  type ToolchainContext,
  toolEnvironment,
} from './toolchain.ts';

export interface CompilerContext extends ToolchainContext {
  readonly processes: Processes;
  readonly codegenTexts: (lvglVersion: string | undefined) => CodegenTexts;
}

/** Turns a generated project into its simulator program. */
export class CompilerBridge {
  readonly #context: CompilerContext;
  #activeProcess?: RunningProcess;
  /** Absent until a build has started its first tool. */
  #isCancelled?: boolean;

  constructor(context: CompilerContext) {
    this.#context = context;
  }

  async build(request: CompileRequest, onProgress: OnBuildProgress): Promise<ProcessRunResult> {
    const { projectPath: projectDir, lvglVersion } = request;
    const cmakeLists = join(projectDir, 'CMakeLists.txt');
    const rootCMake = await readTextIfThere(cmakeLists);
    if (rootCMake === undefined) return notRun(`CMakeLists.txt not found: ${cmakeLists}`);

    const { displayWidth = 320, displayHeight = 240 } = request;
    await ensureLvglBuildConfig(
      { projectDir, tell: (message) => onProgress({ kind: 'migrated', message }) },
      { displayWidth, displayHeight, lvglVersion },
      this.#context.codegenTexts(lvglVersion),
    );
    const toolchain = await resolveToolchain(
      this.#context,
      projectDir,
      'simulator-default',
      lvglVersion,
    );
    // The folder itself may be a link to another disk.
    const buildDir = resolveEntryInside(projectDir, 'simulator/build');
    await mkdir(buildDir, { recursive: true });

    const readable = await readablePath(projectDir, this.#context.folders);
    const withUsersPath = (text: string) =>
      readable === projectDir ? text : text.replaceAll(readable.replaceAll('\\', '/'), projectDir);
    const toolSettings = await manifestSettings(this.#context.processes, toolchain, buildDir);
    const result = await this.#runTools(() =>
      buildWithCmake({
        projectDir: readable,
        sourceDir: addsSimulator.test(rootCMake) ? readable : join(readable, 'simulator'),
        buildDir: join(readable, 'simulator', 'build'),
        toolchain,
        machine: this.#context.machine,
        toolSettings,
        isVerbose: request.verbose === true,
        cmake: (args, options) => this.#runCmake(projectDir, toolchain, args, options),
        onProgress: (event) =>
          onProgress(
            event.kind === 'process-output'
              ? { ...event, chunk: withUsersPath(event.chunk) }
              : event,
          ),
      }),
    );
    if (succeeded(result) && toolchain.lvglLibPath) {
      await cacheLvglLibrary(buildDir, toolchain.lvglLibPath);
    }
    if (hasFailed(result) && areToolsUnreachable(toolchain.toolDir, result)) {
      onProgress({ kind: 'tools-unreachable', folder: dirname(toolchain.toolDir) });
    }
    return {
      ...result,
      stdout: withUsersPath(result.stdout),
      stderr: withUsersPath(result.stderr),
    };
  }

  /** Answers whether there was anything to cancel. */
  cancel(): boolean {
    if (this.#isCancelled === undefined) return false;
    this.#isCancelled = true;
    this.#activeProcess?.cancel();
    return true;
  }

  /** Between two tools there is nothing to stop, but the next one must not start. */
  async #runTools(run: () => Promise<ProcessRunResult>): Promise<ProcessRunResult> {
    try {
      const result = await run();
      return this.#isCancelled ? { ...result, cancelled: true } : result;
    } finally {
      this.#isCancelled = undefined;
    }
  }

  async #runCmake(
    cwd: string,
    toolchain: Toolchain,
    args: readonly string[],
    options?: RunOptions,
  ): Promise<ProcessRunResult> {
    const env = toolEnvironment(toolchain);
    if (this.#isCancelled) return { ...notRun(), cancelled: true };
    this.#isCancelled = false;
    this.#activeProcess = this.#context.processes.run(
      { file: toolchain.cmakePath, args, cwd, env },
      options,
    );
    try {
      return await this.#activeProcess.result;
    } finally {
      this.#activeProcess = undefined;
    }
  }
}

/**
 * Whether a build failed as the tools don't find their own files: some can't read a blank in their
 * path, or letters that the system's language lacks. A missing header of the user's has a place.
 */
function areToolsUnreachable(toolDir: string, { stdout, stderr }: ProcessRunResult): boolean {
  const output = stdout + stderr;
  const hasPlace = parseGccDiagnostics(output).some(({ type }) => type === 'error');
  return /[^!-~]/.test(toolDir) && !hasPlace && missingToolFile.test(output);
}

const missingToolFile =
  /simple test program|^(?!.*cannot find -l).*(No such file or directory|Invalid argument)/m;

/**
 * Found in the build file of a project. Where firmware has one of its own, the simulator is built
 * alone, as it is where that file adds it on a condition.
 */
const addsSimulator = /^add_subdirectory\s*\(\s*"?(\.\/|\$\{\w+\}\/)?simulator\/?"?[\s)]/im;
