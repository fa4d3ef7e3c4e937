import type { CodegenRequest } from '../../../bridge/codegen-operations.ts';
import { askUser } from '../../controls/open-dialog.tsx';
import { host } from '../../state/ask-host.ts';
import { isWarningSuppressed } from '../../state/warnings.ts';
import { GifMemoryDialog } from '../dialogs/build/gif-memory-dialog.tsx';
import { SimulationOverwriteDialog } from '../dialogs/build/simulation-overwrite-dialog.tsx';

/** Generating replaces what the user may have changed by hand. */
export async function confirmBuildOverwrite(): Promise<boolean> {
  if (isWarningSuppressed('simulationOverwrite')) return true;
  return (await askUser(SimulationOverwriteDialog)) === true;
}

/** Asks before code is generated that may need more memory than the product has. */
export async function confirmGifMemory(request: CodegenRequest): Promise<boolean> {
  const { warning: gif, heapWarning: heap } = await host().codegenCheckGifMemory(request);
  if ((!gif && !heap) || isWarningSuppressed('gifMemory')) return true;
  return (await askUser(GifMemoryDialog, { gif, heap })) === true;
}
