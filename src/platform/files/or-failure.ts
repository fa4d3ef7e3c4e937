import { errorText } from '../../base/error-text.ts';
import type { HostFailure } from '../../bridge/host-result.ts';

/** For work on the user's files: a full disk or a missing folder is an answer. */
export async function orFailure<Answer>(
  work: () => Promise<Answer>,
): Promise<Answer | HostFailure> {
  try {
    return await work();
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}
