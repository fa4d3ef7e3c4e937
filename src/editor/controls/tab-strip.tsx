import { type MouseEvent, type ReactNode, useEffect, useRef, type WheelEvent } from 'react';
import { clampValue } from '../../base/clamp-value.ts';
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
  const list = useRef<HTMLDivElement>(null);
  useEffect(() => showChosenTab(list.current), [active]);
  return (
    <div ref={row} className={`tabs ${className}`} {...useOneTabStop(row)}>
      <div ref={list} role="tablist" onWheel={scrollSideways}>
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

/** Most mice have a wheel for up and down alone. */
function scrollSideways({ currentTarget, deltaY }: WheelEvent<HTMLElement>): void {
  currentTarget.scrollLeft += deltaY;
}

/** Moves nothing but the tabs, whatever the row itself lies in. */
function showChosenTab(list: HTMLElement | null): void {
  const tab = list?.querySelector<HTMLElement>('[aria-selected="true"]');
  if (!list || !tab) return;
  const { offsetLeft: left, offsetWidth: width } = tab;
  list.scrollLeft = clampValue(list.scrollLeft, left + width - list.clientWidth, left);
}
