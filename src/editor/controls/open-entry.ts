/** The place of the entry whose window is open, once another one or that entry itself is gone. */
export function openAfterRemoval(open: number | undefined, removed: number): number | undefined {
  if (open === undefined || open === removed) return undefined;
  return open > removed ? open - 1 : open;
}
