import { patchFields } from '../../../base/change-fields.ts';
import type { CompileStage, DesignState } from '../design-state.ts';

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
