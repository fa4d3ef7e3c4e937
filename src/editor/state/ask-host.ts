import { errorText } from '../../base/error-text.ts';
import type { Api } from '../../bridge/api.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import { t, type TextKey } from '../i18n/texts.ts';
import { design } from './design-store.ts';
import { hostApi } from './host-api.ts';

/** Saving, opening and building are the host's work. Without one they fail like any other request. */
export function host(): Api {
  const api = hostApi();
  if (!api) throw new Error('no host');
  return api;
}

/** A request that never arrives is answered as well. */
export async function askHost<Data extends object>(
  ask: (api: Api) => Promise<HostResult<Data>>,
): Promise<HostResult<Data>> {
  try {
    return await ask(host());
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

/** For what shows its success by itself, such as an opened folder. */
export async function askOrLog(
  failure: TextKey,
  ask: (api: Api) => Promise<HostResult>,
): Promise<void> {
  const answer = await askHost(ask);
  if (!answer.success) logFailure(failure, answer.error);
}

/** A dialog that the user closed is no failure. */
export function logFailure(failure: TextKey, detail: string): void {
  if (detail !== 'canceled') design.addLog(t(failure, { detail }), 'error');
}
