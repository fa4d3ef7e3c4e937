import { useState } from 'react';
import { giveFocusBack } from './take-focus.ts';

/**
 * For `onCloseAutoFocus` of what opens without a button of its own: gives the focus back to where
 * it was, unless it has gone elsewhere by itself.
 */
export function useFocusReturn(): (event: Event) => void {
  const [focusedBefore] = useState(() => document.activeElement);
  return (event) => {
    event.preventDefault();
    const isLost = document.activeElement === document.body;
    if (event.target instanceof Element) giveFocusBack(event.target, focusedBefore, isLost);
  };
}
