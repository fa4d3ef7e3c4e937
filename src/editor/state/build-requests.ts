import type { CompileRequest, SimulationStartRequest } from '../../bridge/build-operations.ts';
import type { CodegenRequest } from '../../bridge/codegen-operations.ts';
import { designStore } from './design-store.ts';
import { previewRequestFromState } from './snapshots.ts';

export interface BuildRequests {
  readonly codegen: CodegenRequest;
  readonly compile: CompileRequest;
  readonly simulation: SimulationStartRequest;
}

/**
 * What the host needs for a build. None for a project that has no file yet, and while there is no
 * project.
 */
export function buildRequests(): BuildRequests | undefined {
  const codegen = previewRequestFromState(designStore.getState());
  if (!codegen) return undefined;
  const { projectDir: projectPath, project } = codegen;
  const { lvglVersion, display, settings } = project;
  return {
    codegen,
    compile: {
      projectPath,
      displayWidth: display.width,
      displayHeight: display.height,
      lvglVersion,
    },
    simulation: {
      projectPath,
      mode: 'process',
      generationStrategy: settings?.generationStrategy ?? 'resource',
    },
  };
}
