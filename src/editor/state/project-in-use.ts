/** Builds, exports and "Save As" read the open project until their end. */
const uses = new Set<Promise<unknown>>();

/** Does what another project in place of the open one would spoil. */
export async function usingProject<Result>(work: () => Promise<Result>): Promise<Result> {
  const use = work();
  uses.add(use);
  try {
    return await use;
  } finally {
    uses.delete(use);
  }
}

export async function whenProjectIsFree(): Promise<void> {
  while (uses.size > 0) await Promise.allSettled(uses);
}
