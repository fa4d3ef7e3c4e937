/** What a build tells while it runs. */
export type BuildProgressEvent =
  | { readonly kind: 'process-output'; readonly chunk: string }
  | { readonly kind: 'cache-refresh-start' }
  | { readonly kind: 'cache-refresh-success' };

export type OnBuildProgress = (event: BuildProgressEvent) => void;
