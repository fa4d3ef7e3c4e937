import { createContext, type ReactNode, use, useLayoutEffect, useState } from 'react';
import { newId } from '../../base/ids.ts';
import { filterSame, mapSame } from '../../base/lists.ts';
import { PanelGuard } from './panel-guard.tsx';

interface LastingWindow {
  readonly id: string;
  readonly window: ReactNode;
  readonly isLeft: boolean;
}

type Change = (windows: readonly LastingWindow[]) => readonly LastingWindow[];

const Windows = createContext<((change: Change) => void) | undefined>(undefined);

/** For a window whose field is gone: takes it off the page. Absent until then. */
export const LeftWindow = createContext<(() => void) | undefined>(undefined);

/** Tells fields that go whether what they show has been removed. Their windows go with them then. */
export const AreFieldsGone = createContext<{ readonly current: boolean }>({ current: false });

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
  const [id] = useState(newId);
  useLayoutEffect(() => {
    change?.((windows) => {
      const others = without(id)(windows);
      return children ? [...others, { id, window: children, isLeft: false }] : others;
    });
  }, [change, id, children]);
  const areGone = use(AreFieldsGone);
  useLayoutEffect(
    () => () => change?.(areGone.current ? without(id) : leave(id)),
    [change, id, areGone],
  );
  return change ? null : children;
}

function without(id: string): Change {
  return (windows) => filterSame(windows, (one) => one.id !== id);
}

function leave(id: string): Change {
  return (windows) => mapSame(windows, (one) => (one.id === id ? { ...one, isLeft: true } : one));
}
