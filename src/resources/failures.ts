import type { HostFailure } from '../bridge/host-result.ts';
import { errorText } from '../base/error-text.ts';

/** For work on the user's files: a full disk is an answer. */
export const toFailure = (error: unknown): HostFailure => ({
  success: false,
  error: errorText(error),
});

export const notFound = (kind: 'file' | 'folder', relativePath: string): HostFailure => ({
  success: false,
  error: `${kind} not found: ${relativePath}`,
});
