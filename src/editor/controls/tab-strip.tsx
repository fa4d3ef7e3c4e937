import { type MouseEvent, type ReactNode, useRef } from 'react';
import { useOneTabStop } from './use-one-tab-stop.ts';
import './tab-strip.css';

export interface TabStripProps<Key extends string> {
  readonly items: readonly { readonly key: Key; readonly label: ReactNode }[];
  readonly active: Key;
  readonly onChange: (key: Key) => void;
  readonly onItemContextMenu?: (key: Key, event: MouseEvent) => void;
  /** Right after the last tab. */
  readonly trailing?: ReactNode;
  /** At the right end of the row. */
  readonly endContent?: ReactNode;
  readonly className?: string;
}

/** One row of tabs. What the chosen one shows is the owner's matter. For Tab it is one stop. */
export function TabStrip<Key extends string>({
  items,
  active,
  onChange,
  onItemContextMenu,
  trailing,
  endContent,
  className = '',
}: TabStripProps<Key>) {
  const row = useRef<HTMLDivElement>(null);
  return (
    <div ref={row} className={`tabs ${className}`} {...useOneTabStop(row)}>
      <div role="tablist">
        {items.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            role="tab"
            aria-selected={key === active}
            onClick={() => onChange(key)}
            onContextMenu={onItemContextMenu && ((event) => onItemContextMenu(key, event))}
          >
            {label}
          </button>
        ))}
      </div>
      {trailing}
      {endContent && <div className="tabs-end">{endContent}</div>}
    </div>
  );
}
