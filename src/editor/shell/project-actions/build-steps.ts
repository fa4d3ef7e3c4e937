import type { CompileRequest, SimulationStartRequest } from '../../../bridge/build-operations.ts';
import type { CodegenRequest } from '../../../bridge/codegen-operations.ts';
import { t } from '../../i18n/texts.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import type { CompileStage } from '../../state/design-state.ts';
import { design } from '../../state/design-store.ts';
import { host, logFailure } from '../../state/ask-host.ts';
import type { BuildRequests } from './build-requests.ts';

/** Why a build went no further. One that the user cancelled has no failure. */
export interface BuildStop {
  readonly stage: CompileStage;
  readonly failure?: string;
}

/** From the design to a simulator that can be started. */
export async function buildProgram(requests: BuildRequests): Promise<BuildStop | undefined> {
  return (await generateCode(requests.codegen)) ?? buildSimulator(requests.compile);
}

/** The host tells the user of a failure in the log. */
export async function generateCode(request: CodegenRequest): Promise<BuildStop | undefined> {
  design.setCompileStage('codegen');
  const answer = await host().codegenGenerate(request);
  if (!answer.success) {
    return { stage: 'codegen', failure: answer.error || t('compilerDialog.codegenFailure') };
  }
  design.clearImageSettingsChangedFlag();
  design.markCodegenGenerated();
  return undefined;
}

async function buildSimulator(request: CompileRequest): Promise<BuildStop | undefined> {
  design.setCompileStage('compile');
  const { success, cancelled, error } = await host().compilerBuild(request);
  if (success) return undefined;
  if (cancelled) return { stage: 'compile' };
  return { stage: 'compile', failure: error || t('compilerDialog.unknownFailure') };
}

/** The editor stays locked until the user has closed the simulator's window. */
export async function startSimulator(request: SimulationStartRequest): Promise<void> {
  design.setCompileStage('simulation');
  const answer = await host().simulationStart(request);
  if (answer.success) {
    writeUiAppLog('simulation started');
    return design.setSimulationLocked(true);
  }
  const failure = answer.error || t('logs.simulation.failed');
  logFailure('logs.simulation.failedWithDetail', failure);
  writeUiAppLog(`simulation start failed: ${failure}`, 'error');
}
