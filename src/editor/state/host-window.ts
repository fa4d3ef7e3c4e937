import type { WindowOperations } from '../../bridge/window-operations.ts';

/** What draws the window. A page in a plain browser has none. */
export function hostWindow(): WindowOperations | undefined {
  return (globalThis as { readonly hostWindow?: WindowOperations }).hostWindow;
}
