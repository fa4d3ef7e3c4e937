import { createContext, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import { newId } from '../../base/ids.ts';
import { filterSame, mapSame } from '../../base/lists.ts';
import { PanelGuard } from './panel-guard.tsx';

// A field's window is drawn here, so that it outlasts the field, though not its entry of a list.
// `draft-window.tsx` hears through `LeftWindow` that the field is gone: it asks about a choice, or goes.

interface LastingWindow {
  readonly id: string;
  readonly owners: readonly string[];
  readonly window: ReactNode;
  readonly isLeft: boolean;
}

type Change = (windows: readonly LastingWindow[]) => readonly LastingWindow[];

const Windows = createContext<((change: Change) => void) | undefined>(undefined);

/** For a window whose field is gone: takes it off the page. Absent until then. */
export const LeftWindow = createContext<(() => void) | undefined>(undefined);

/** The lists that a field is in, each with the key of its entry. */
export const WindowOwners = createContext<readonly string[]>([]);

/** Takes the windows of removed entries off the page. Answers the owners for the fields of an entry. */
export function useEntryWindows(keys: readonly string[]) {
  const change = use(Windows);
  const owners = use(WindowOwners);
  const list = useId();
  useLayoutEffect(() => {
    const isGone = (window: LastingWindow) =>
      window.owners.includes(list) && !keys.some((key) => window.owners.includes(key));
    change?.((windows) => filterSame(windows, (window) => !isGone(window)));
  }, [change, list, keys]);
  return (key = '') => [...owners, list, key];
}

/** Around the fields whose windows last longer than they do. */
export function LastingWindows({ children }: { readonly children: ReactNode }) {
  const [windows, setWindows] = useState<readonly LastingWindow[]>([]);
  return (
    <>
      <Windows value={setWindows}>{children}</Windows>
      {windows.map(({ id, window, isLeft }) => (
        <LeftWindow key={id} value={isLeft ? () => setWindows(without(id)) : undefined}>
          <PanelGuard onFailed={() => setWindows(without(id))}>{window}</PanelGuard>
        </LeftWindow>
      ))}
    </>
  );
}

/**
 * Draws the window of a field where it stays when the field goes, say with the selection of another
 * widget: the user still has to decide about what was chosen there. None is drawn for `false`.
 */
export function LastingWindow({ children }: { readonly children: ReactNode }) {
  const change = use(Windows);
  const owners = use(WindowOwners);
  const [field] = useState(() => ({ id: newId(), owners }));
  useLayoutEffect(() => {
    change?.((windows) => {
      const others = without(field.id)(windows);
      return children ? [...others, { ...field, window: children, isLeft: false }] : others;
    });
  }, [change, field, children]);
  useLayoutEffect(() => () => change?.(leave(field.id)), [change, field]);
  return change ? null : children;
}

function without(id: string): Change {
  return (windows) => filterSame(windows, (one) => one.id !== id);
}

function leave(id: string): Change {
  return (windows) => mapSame(windows, (one) => (one.id === id ? { ...one, isLeft: true } : one));
}
