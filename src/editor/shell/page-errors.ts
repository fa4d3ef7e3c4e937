import { errorText } from '../../base/error-text.ts';
import { writeUiAppLog } from '../state/app-log.ts';

/** Notes what nobody on the page has caught, until the returned function is called. */
export function reportPageErrors(): () => void {
  const ending = new AbortController();
  window.addEventListener(
    'error',
    ({ message, error }) => writeUiAppLog(message, 'error', stackOf(error)),
    ending,
  );
  window.addEventListener(
    'unhandledrejection',
    ({ reason }) => writeUiAppLog(errorText(reason), 'error', stackOf(reason)),
    ending,
  );
  return () => ending.abort();
}

const stackOf = (error: unknown) => (error instanceof Error ? error.stack : undefined);
