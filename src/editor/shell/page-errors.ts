import { errorText } from '../../base/error-text.ts';
import { hostApi } from '../state/host-api.ts';

/** Notes what nobody on the page has caught, until the returned function is called. */
export function reportPageErrors(): () => void {
  const ending = new AbortController();
  window.addEventListener(
    'error',
    ({ message, error }) => logPageError(message, stackOf(error)),
    ending,
  );
  window.addEventListener(
    'unhandledrejection',
    ({ reason }) => logPageError(errorText(reason), stackOf(reason)),
    ending,
  );
  return () => ending.abort();
}

export function logPageError(message: string, stack?: string): void {
  hostApi()
    ?.appLogWrite({ level: 'error', source: 'ui', message, stack })
    .catch(() => {});
}

const stackOf = (error: unknown) => (error instanceof Error ? error.stack : undefined);
