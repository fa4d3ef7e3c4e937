import { useVirtualizer } from '@tanstack/react-virtual';
import { type Key, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import './long-list.css';

export interface LongListProps {
  readonly count: number;
  readonly rowHeight: number;
  /** Keeps the row of one thing when others come before it. */
  readonly keyOf?: (index: number) => Key;
  /** Scrolls to this row whenever it becomes another one. */
  readonly currentIndex?: number;
  readonly children: (index: number) => ReactNode;
}

/** Scrolls through rows of one height. Only those in sight are on the page. */
export function LongList({ count, rowHeight, keyOf, currentIndex = -1, children }: LongListProps) {
  const [list, setList] = useState<HTMLDivElement | null>(null);
  // eslint-disable-next-line react-hooks/incompatible-library -- no compiler memoizes this page
  const virtualizer = useVirtualizer({
    count,
    getScrollElement: () => list,
    estimateSize: () => rowHeight,
  });
  const current = currentIndex < 0 ? undefined : (keyOf?.(currentIndex) ?? currentIndex);
  const showCurrent = useEffectEvent(() => virtualizer.scrollToIndex(currentIndex));
  useEffect(() => {
    if (list && current !== undefined) showCurrent();
  }, [list, current]);
  return (
    <div ref={setList} className="long-list">
      <div style={{ height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ index, start }) => (
          <div key={keyOf?.(index) ?? index} style={{ top: start, height: rowHeight }}>
            {children(index)}
          </div>
        ))}
      </div>
    </div>
  );
}
