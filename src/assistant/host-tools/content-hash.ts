import { createHash } from 'node:crypto';

/** Tells whether a file is still what a client has read. */
export const computeContentHash = (bytes: Uint8Array): string =>
  createHash('sha256').update(bytes).digest('hex').slice(0, 16);
