import type { HostResult } from '../../bridge/host-result.ts';
import { errorText } from '../../base/error-text.ts';

/** For work on the user's files: a full disk or a missing folder is an answer. */
export async function orFailure<Data extends object>(
  work: () => Promise<HostResult<Data>>,
): Promise<HostResult<Data>> {
  try {
    return await work();
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}
