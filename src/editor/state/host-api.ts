import type { Api } from '../../bridge/api.ts';

/** What the host offers. Absent when the page runs in a plain browser or in a test. */
export function hostApi(): Api | undefined {
  return (globalThis as { readonly api?: Api }).api;
}
