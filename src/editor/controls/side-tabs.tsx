import type { ReactNode } from 'react';
import './side-tabs.css';

interface SideTabsProps<Key extends string> {
  readonly items: readonly { readonly key: Key; readonly label: ReactNode }[];
  readonly active: Key;
  readonly onChange: (key: Key) => void;
}

/** Tabs below each other, at the left of what they show. */
export function SideTabs<Key extends string>({ items, active, onChange }: SideTabsProps<Key>) {
  return (
    <div role="tablist" aria-orientation="vertical" className="side-tabs">
      {items.map(({ key, label }) => (
        <button
          key={key}
          type="button"
          role="tab"
          aria-selected={key === active}
          onClick={() => onChange(key)}
        >
          {label}
        </button>
      ))}
    </div>
  );
}
