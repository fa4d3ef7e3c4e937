import { Fragment, type ReactNode } from 'react';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
import type { ListEntry } from './list-editor.tsx';

export interface EntryWindowProps<Item> extends Pick<
  FloatingWindowProps,
  'initialWidth' | 'initialHeight' | 'minWidth' | 'minHeight'
> {
  readonly title: (item: Item) => string;
  readonly children: (entry: ListEntry<Item>) => ReactNode;
  /** The text of a button at the foot that closes the window. */
  readonly closeLabel?: string;
  readonly entry: ListEntry<Item> | undefined;
  /** Changes whenever the user opens an entry, be it the one that is shown already. */
  readonly opening: number;
  readonly onClose: () => void;
}

/** Where one entry of a list is edited, each change at once. */
export function EntryWindow<Item>({
  title,
  children,
  closeLabel,
  entry,
  opening,
  onClose,
  ...sizes
}: EntryWindowProps<Item>) {
  return (
    <FloatingWindow
      {...sizes}
      isBesideField
      open={entry !== undefined}
      opening={opening}
      onOpenChange={onClose}
      title={entry && title(entry.item)}
      footer={
        closeLabel && (
          <button type="button" className="btn primary" onClick={onClose}>
            {closeLabel}
          </button>
        )
      }
    >
      {/* A text that is still being typed belongs to its own entry, not to the next one shown. */}
      {entry && <Fragment key={entry.index}>{children(entry)}</Fragment>}
    </FloatingWindow>
  );
}
