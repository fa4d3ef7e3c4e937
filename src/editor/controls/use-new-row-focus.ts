import { type RefCallback, useCallback, useRef } from 'react';

export interface NewRowFocus {
  /** For who adds the row, before its field is there. */
  readonly request: () => void;
  /** The `ref` of the new row's field, and of no other one. */
  readonly take: RefCallback<HTMLInputElement>;
}

/** Lets whoever adds a row to a table name it at once. */
export function useNewRowFocus(): NewRowFocus {
  const isWaiting = useRef(false);
  const request = useCallback(() => {
    isWaiting.current = true;
  }, []);
  // Always the same function, so that a field gets the focus only when it appears.
  const take = useCallback((field: HTMLInputElement | null) => {
    if (!field || !isWaiting.current) return;
    isWaiting.current = false;
    field.focus();
    field.select();
  }, []);
  return { request, take };
}
