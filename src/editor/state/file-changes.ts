import { createStore } from 'zustand/vanilla';

/**
 * Goes up when something has changed that the product is made from and the project file doesn't
 * hold: own code, images, their settings, fonts.
 */
export const fileChanges = createStore<number>(() => 0);

/** Called by whoever has written such a file, or heard that somebody else has. */
export function countFileChange(): void {
  fileChanges.setState((changes) => changes + 1, true);
}
