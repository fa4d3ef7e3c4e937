import { findSuccessor, focusedElement } from './keep-focus.ts';

/** Frames that have closed, each with what had the focus before it. */
const placesBefore = new WeakMap<Element, Element | null>();

/** Moves the focus into a frame that opens, or opens again. The answer, for its end, gives it back. */
export function takeFocus(
  frame: Element | null | undefined,
  to: HTMLElement | null | undefined,
): () => void {
  const focused = focusedElement();
  const isAgain = frame?.contains(focused) === true;
  const focusedBefore = isAgain ? (placesBefore.get(frame) ?? null) : focused;
  to?.focus();
  return () => {
    const isInside = frame?.contains(document.activeElement) === true;
    if (frame) giveFocusBack(frame, focusedBefore, isInside);
  };
}

/**
 * Ends a frame. Unless the focus has gone elsewhere meanwhile, which `isWanted` tells, it goes back
 * to where it was before.
 */
export function giveFocusBack(frame: Element, place: Element | null, isWanted: boolean): void {
  placesBefore.set(frame, place);
  if (isWanted) focusAgain(place);
}

function focusAgain(place: Element | null): void {
  // One frame can open out of another that closes, such as a question out of an answered one.
  const goneFrame = place?.isConnected === false && place.closest('[role=dialog]');
  if (goneFrame) focusAgain(placesBefore.get(goneFrame) ?? null);
  else if (place?.isConnected === false) findSuccessor(place)?.focus();
  else if (place instanceof HTMLElement) place.focus();
}
