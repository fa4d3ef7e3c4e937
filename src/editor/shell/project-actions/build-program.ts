import type {
  CompileRequest,
  CompileResult,
  SimulationStartRequest,
} from '../../../bridge/build-operations.ts';
import type { CodegenRequest, CodegenResult } from '../../../bridge/codegen-operations.ts';
import { namesProblem } from '../../i18n/id-conflict-text.ts';
import { t } from '../../i18n/texts.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { logFailure } from '../../state/ask-host.ts';
import type { BuildRequests } from '../../state/build-requests.ts';
import { compileSimulator, generateProjectCode, launchSimulator } from '../../state/build-steps.ts';
import type { CompileStage } from '../../state/design-state.ts';
import { design } from '../../state/design-store.ts';
import { codegenGaps } from '../../state/log-text.ts';

/** Why a build went no further. One that the user cancelled has no failure. */
export interface BuildStop {
  readonly stage: CompileStage;
  readonly failure?: string;
}

/** Makes a simulator that can be started of the design. */
export async function buildProgram(requests: BuildRequests): Promise<BuildStop | undefined> {
  return (await generateCode(requests.codegen)) ?? buildSimulator(requests.compile);
}

/** The log has been told of a failure, and of what the code lacks. */
export async function generateCode(request: CodegenRequest): Promise<BuildStop | undefined> {
  const answer = await makeCode(request);
  if (!answer.success || codegenGaps(answer).length > 0) design.showLog();
  return answer.success
    ? undefined
    : { stage: 'codegen', failure: answer.error || t('compilerDialog.codegenFailure') };
}

export async function makeCode(request: CodegenRequest): Promise<CodegenResult> {
  const error = namesProblem(request.project, t);
  if (!error) return generateProjectCode(request);
  logFailure('logs.codegen.generateFailed', error);
  return { success: false, files: [], error };
}

async function buildSimulator(request: CompileRequest): Promise<BuildStop | undefined> {
  const answer = await compileSimulator(request);
  const { success, cancelled, error } = answer;
  if (success) return undefined;
  if (cancelled) return { stage: 'compile' };
  const failure = [firstErrorOf(answer), error].filter(Boolean).join('\n');
  return { stage: 'compile', failure: failure || t('compilerDialog.unknownFailure') };
}

/** The compiler names a place in a file. The linker and CMake only say what they lack. */
function firstErrorOf({ errors = [], output = '' }: CompileResult): string | undefined {
  const error = errors.find(({ type }) => type === 'error');
  if (error) return `${error.file}:${error.line}: ${error.message}`;
  const lines = output.split(/\r?\n/);
  return lines
    .find((line) => /undefined reference|multiple definition|\berror\b/i.test(line))
    ?.trim();
}

export async function startSimulator(request: SimulationStartRequest): Promise<void> {
  const answer = await launchSimulator(request);
  if (answer.success) return writeUiAppLog('simulation started');
  const failure = answer.error || t('logs.simulation.failed');
  logFailure('logs.simulation.failedWithDetail', failure);
  design.showLog();
  writeUiAppLog(`simulation start failed: ${failure}`, 'error');
}
