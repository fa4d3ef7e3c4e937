/** The `ref` of an answer that appears where the user may not be looking. */
export const bringIntoView = (element: HTMLElement | null): void =>
  element?.scrollIntoView({ block: 'nearest' });
