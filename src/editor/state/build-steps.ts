import type {
  CompileRequest,
  CompileResult,
  SimulationStartRequest,
} from '../../bridge/build-operations.ts';
import type { CodegenRequest, CodegenResult } from '../../bridge/codegen-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import { host } from './ask-host.ts';
import { design, designStore } from './design-store.ts';
import { usingProject } from './project-in-use.ts';

// The steps from the design to the running simulator. Each shows the user how far the build is.

export async function generateProjectCode(request: CodegenRequest): Promise<CodegenResult> {
  design.setCompileStage('codegen');
  const answer = await host().codegenGenerate(request);
  if (answer.success) {
    design.clearImageSettingsChangedFlag();
    design.markCodegenGenerated();
  }
  return answer;
}

export function compileSimulator(request: CompileRequest): Promise<CompileResult> {
  design.setCompileStage('compile');
  return host().compilerBuild(request);
}

/** The editor stays locked until the simulator's window is closed. */
export async function launchSimulator(request: SimulationStartRequest): Promise<HostResult> {
  design.setCompileStage('simulation');
  const answer = await host().simulationStart(request);
  if (answer.success) design.setSimulationLocked(true);
  return answer;
}

/** Holds from the first question on. The design's own build stage begins later. */
let isBuilding = false;

export const isBuildUnderWay = (): boolean =>
  isBuilding || designStore.getState().compileStage !== null;

/** There is only one at a time: look at `isBuildUnderWay` first. */
export async function runBuild<Result>(build: () => Promise<Result>): Promise<Result> {
  isBuilding = true;
  try {
    return await usingProject(build);
  } finally {
    isBuilding = false;
    design.setCompileStage(null);
  }
}
