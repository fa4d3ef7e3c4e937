import type {
  CodegenRequest,
  GifMemoryWarning,
  HeapWarning,
} from '../../bridge/codegen-operations.ts';
import { hostApi } from './host-api.ts';
import { isWarningSuppressed } from './warnings.ts';

export interface MemoryWarnings {
  readonly gif: GifMemoryWarning | null;
  readonly heap: HeapWarning | null;
}

/** Shows the warnings and hands over whether the user goes on. */
export type GifMemoryDialog = (warnings: MemoryWarnings, answer: (goOn: boolean) => void) => void;

let dialog: GifMemoryDialog | undefined;

export function registerGifMemoryDialog(opener: GifMemoryDialog | undefined): void {
  dialog = opener;
}

/** Asks before code is generated that may need more memory than the product has. */
export async function confirmGifMemory(request: CodegenRequest): Promise<boolean> {
  const answer = await hostApi()?.codegenCheckGifMemory(request);
  const open = dialog;
  const isFine = !answer?.warning && !answer?.heapWarning;
  if (isFine || !open || isWarningSuppressed('gifMemory')) return true;
  const warnings = { gif: answer.warning, heap: answer.heapWarning };
  return new Promise((resolve) => open(warnings, resolve));
}
