import type { LogMessage } from '../../../bridge/log-operations.ts';

/** What a build tells while it runs. */
export type BuildProgressEvent =
  /** An older build file gave way. */
  | { readonly kind: 'migrated'; readonly message: LogMessage }
  | { readonly kind: 'process-output'; readonly chunk: string }
  | { readonly kind: 'cache-refresh-start' }
  | { readonly kind: 'cache-refresh-success' };

export type OnBuildProgress = (event: BuildProgressEvent) => void;
