import type { LogMessage } from '../../../bridge/log-operations.ts';

/** What a build tells while it runs. */
export type BuildProgressEvent =
  /** An older build file gave way. */
  | { readonly kind: 'migrated'; readonly message: LogMessage }
  | { readonly kind: 'process-output'; readonly chunk: string }
  | { readonly kind: 'cache-refresh-start' }
  | { readonly kind: 'cache-refresh-success' }
  /** The build failed, probably because of the characters in the path of the tools. */
  | { readonly kind: 'tools-unreachable'; readonly folder: string };

export type OnBuildProgress = (event: BuildProgressEvent) => void;
