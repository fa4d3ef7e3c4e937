import type { ArgsOf } from '../../../assistant/catalogue/catalogue.ts';
import { defaultWaitSeconds } from '../../../assistant/catalogue/tools/builds.ts';
import type { SimulationStatus } from '../../../bridge/build-operations.ts';
import type { CodegenRequest } from '../../../bridge/codegen-operations.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import { host } from '../../state/ask-host.ts';
import { type BuildRequests, buildRequests } from '../../state/build-requests.ts';
import {
  compileSimulator,
  generateProjectCode,
  isBuildUnderWay,
  launchSimulator,
  runBuild,
} from '../../state/build-steps.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';
import { fileChanges } from '../../state/file-changes.ts';
import { readOwnFiles } from '../../state/own-files.ts';
import { isSameValue } from '../../state/same-value.ts';
import { saveForBuild } from '../../state/save-project.ts';
import { unsavedCustomFiles } from '../../state/unsaved-work.ts';
import {
  type BuildReport,
  describeBuild,
  describeEmptyStart,
  describeGifMemory,
  describeHeapMemory,
  inEnglish,
} from '../build-report.ts';
import { BuildRunner } from '../build-runner.ts';
import { describeOwnCodeChars } from '../own-code-chars.ts';
import { toolFailure } from '../tool-failure.ts';
import type { ReadHandler } from '../tool-handlers.ts';

type BuildTool = 'build_generate' | 'build_compile' | 'simulation_start';

interface MadeBuild {
  readonly report: BuildReport;
  readonly sources: readonly unknown[];
}

const runner = new BuildRunner<MadeBuild>();

const buildHandler =
  (tool: BuildTool) =>
  async (
    { projectSwitchToken }: DesignState,
    { waitSeconds = defaultWaitSeconds }: ArgsOf<BuildTool>,
    sender: string,
    untilHandsOff: () => Promise<void>,
  ) => {
    const waitMs = waitSeconds * 1000;
    const start = async () => {
      await untilHandsOff();
      if (designStore.getState().projectSwitchToken === projectSwitchToken) return build(tool);
      throw toolFailure(
        'precondition-failed',
        'The user has opened or closed a project meanwhile. Nothing was built.',
        'Look at the open project with project_get_info first.',
      );
    };
    const run = await runner.run({ tool, sender, waitMs, build: start, isStillTrue });
    const elapsedSeconds = Math.round(run.elapsedMs / 100) / 10;
    if (!run.done) {
      const stage = designStore.getState().compileStage ?? 'starting';
      const { progress } = stage === 'compile' ? await host().compilerGetStatus() : {};
      return {
        status: 'running',
        stage,
        ...(progress && { progress }),
        elapsedSeconds,
        next: `The build is still running. Call ${tool} again to keep waiting for it. Do not edit the project meanwhile; edits are rejected while a build runs.`,
      };
    }
    const isGenerate = tool === 'build_generate';
    const projectDir = buildRequests()?.compile.projectPath ?? '';
    const { report } = run.report;
    if (report.compile?.cancelled) {
      throw toolFailure('cancelled', 'The build was cancelled by the user in the app.');
    }
    const result = { ...describeBuild(report, projectDir, isGenerate), elapsedSeconds };
    // What was typed at the start of the call may have been saved since.
    const unsaved = unsavedCustomFiles(designStore.getState());
    return isGenerate ? result : withUnsavedCode(result, unsaved);
  };

export const buildGenerate = buildHandler('build_generate');
export const buildCompile = buildHandler('build_compile');
export const simulationStart = buildHandler('simulation_start');

function withUnsavedCode(result: { readonly next?: string }, files: readonly string[]) {
  if (files.length === 0) return result;
  const note = `The user has unsaved edits in ${files.join(', ')} in the code preview panel; this build used the version saved on disk. Ask the user to save them if they should be included.`;
  return {
    ...result,
    unsavedCustomEdits: files,
    next: result.next ? `${result.next} ${note}` : note,
  };
}

/** What a product is made from: the design, the files that count as changed, and the user's own. */
async function sourcesOf({ kzProject, projectFilePath }: DesignState): Promise<readonly unknown[]> {
  const ownFiles = projectFilePath ? await readOwnFiles(projectFilePath) : [];
  return [projectFilePath, kzProject, fileChanges.getState(), ownFiles];
}

/** Nothing has changed since, and a simulator that was started is there. */
async function isStillTrue({ report, sources }: MadeBuild): Promise<boolean> {
  if (!isSameValue(sources, await sourcesOf(designStore.getState()))) return false;
  return !report.simulation?.success || (await host().simulationGetStatus()).isRunning;
}

async function build(tool: BuildTool): Promise<MadeBuild> {
  requireBuildable();
  if (isBuildUnderWay()) {
    throw toolFailure(
      'busy',
      'A build is already in progress.',
      'Wait for it to finish, then retry.',
    );
  }
  return runBuild(async () => {
    if (tool !== 'build_generate') await requireFreeSimulator(tool);
    if (!(await saveForBuild())) {
      throw toolFailure(
        'internal',
        'Saving the project before the build failed.',
        'See the app log panel for the reason.',
      );
    }
    // Saving may have taken in what the user has changed meanwhile.
    const state = designStore.getState();
    const requests = requireBuildable();
    const generated = await generate(requests.codegen);
    // Generating brings back what is missing of the user's own files.
    const sources = await sourcesOf(state);
    if (!generated.codegen.success || tool === 'build_generate') {
      return { sources, report: generated };
    }
    return { sources, report: { ...generated, ...(await compileAndStart(tool, requests)) } };
  });
}

function requireBuildable(): BuildRequests {
  const requests = buildRequests();
  if (requests) return requests;
  throw designStore.getState().projectOpened
    ? toolFailure(
        'precondition-failed',
        'The project has not been saved to disk yet, so it cannot be built.',
        'Ask the user to save the project once (File > Save As), then retry.',
      )
    : toolFailure('no-project', 'No project is open.', 'Ask the user to open or create a project.');
}

async function requireFreeSimulator(tool: BuildTool): Promise<void> {
  const { isRunning } = await host().simulationGetStatus();
  if (!isRunning) return;
  design.setSimulationLocked(true);
  throw toolFailure(
    'busy',
    tool === 'simulation_start'
      ? 'A simulation is already running.'
      : 'A simulation is running and holds simulator.exe, so the project cannot be rebuilt.',
    'Call simulation_stop first, then retry.',
  );
}

async function generate(request: CodegenRequest) {
  const { warning, heapWarning } = await host().codegenCheckGifMemory(request);
  const emptyStart = describeEmptyStart(request.project.screens);
  const codegen = await generateProjectCode(request);
  const missingChars = describeOwnCodeChars(codegen.files, request.project);
  const warnings = [
    ...(emptyStart ? [emptyStart] : []),
    ...(warning ? [describeGifMemory(warning)] : []),
    ...(heapWarning ? [describeHeapMemory(heapWarning)] : []),
    ...(missingChars ? [missingChars] : []),
  ];
  return { warnings, codegen };
}

async function compileAndStart(tool: BuildTool, requests: BuildRequests) {
  const compile = await compileSimulator(requests.compile);
  if (!compile.success || tool === 'build_compile') return { compile };
  const simulation = await launchSimulator(requests.simulation);
  return { compile, simulation: simulation.success ? await surviveStart() : simulation };
}

/** So long Wine may look for a display, and a product set up its screens before it crashes. */
const startMs = 5000;

async function surviveStart(): Promise<HostResult> {
  const { isRunning, ended } = await simulatorAfter(startMs);
  if (isRunning) return { success: true };
  design.setSimulationLocked(false);
  const reason = ended ? ` ${inEnglish(ended)}` : '';
  return { success: false, error: `The simulator ended at once.${reason}` };
}

const pollMs = 100;

/** Comes back sooner when the simulator has ended. */
async function simulatorAfter(timeMs: number): Promise<SimulationStatus> {
  const deadline = performance.now() + timeMs;
  for (;;) {
    const status = await host().simulationGetStatus();
    if (!status.isRunning || performance.now() >= deadline) return status;
    await new Promise((resolve) => setTimeout(resolve, pollMs));
  }
}

const stopTimeoutMs = 5000;

export const simulationStop: ReadHandler<'simulation_stop'> = async () => {
  const { isRunning: wasRunning, ended } = await host().simulationGetStatus();
  const answer = wasRunning ? await host().simulationStop() : undefined;
  const { isRunning: running } = await simulatorAfter(answer?.success ? stopTimeoutMs : 0);
  if (!running) design.setSimulationLocked(false);
  else if (answer && !answer.success) {
    const details = { reason: answer.error || 'unknown' };
    throw toolFailure('internal', 'Failed to stop the simulation.', undefined, details);
  }
  return { wasRunning, running, ...(ended && { ended: inEnglish(ended) }) };
};

export const simulationStatus: ReadHandler<'simulation_status'> = async () => {
  const { isRunning, mode, ended } = await host().simulationGetStatus();
  return {
    running: isRunning,
    ...(mode && { mode }),
    ...(ended && { ended: inEnglish(ended) }),
  };
};
