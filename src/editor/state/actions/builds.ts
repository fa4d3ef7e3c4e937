import { patchFields } from '../../../base/change-fields.ts';
import type { CompileStage, DesignState } from '../design-state.ts';
import { withOutgoing } from '../outbox.ts';

export function setCompileStage(
  state: DesignState,
  compileStage: CompileStage | null,
): DesignState {
  return patchFields(state, { compileStage });
}

export function setSimulationLocked(state: DesignState, isSimulationLocked: boolean): DesignState {
  return patchFields(state, { isSimulationLocked });
}

export function markCodegenGenerated(state: DesignState): DesignState {
  return { ...state, codegenGeneratedVersion: state.codegenGeneratedVersion + 1 };
}

export function showCompilerFailure(state: DesignState, message: string): DesignState {
  return patchFields(state, { compilerFailureMessage: message });
}

export function clearCompilerFailure(state: DesignState): DesignState {
  return patchFields(state, { compilerFailureMessage: null });
}

export function showProjectOpenError(state: DesignState, message: string): DesignState {
  return withAppLogError(
    { ...state, projectOpenErrorMessage: message },
    `project open failed: ${message}`,
  );
}

export function clearProjectOpenError(state: DesignState): DesignState {
  return patchFields(state, { projectOpenErrorMessage: null });
}

export function showExportProjectError(state: DesignState, message: string): DesignState {
  return withAppLogError(
    { ...state, exportProjectErrorMessage: message },
    `export project failed: ${message}`,
  );
}

export function clearExportProjectError(state: DesignState): DesignState {
  return patchFields(state, { exportProjectErrorMessage: null });
}

export function clearProjectRepairNotice(state: DesignState): DesignState {
  return patchFields(state, { projectRepairNotice: null });
}

function withAppLogError(state: DesignState, message: string): DesignState {
  return withOutgoing(state, { to: 'app-log', level: 'error', message });
}
