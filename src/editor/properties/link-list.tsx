import type { ReactNode } from 'react';

export interface LinkListProps {
  readonly links: readonly Link[];
}

export interface Link {
  readonly key: string;
  readonly tooltip?: string;
  readonly content: ReactNode;
  readonly onClick: () => void;
}

/** Things that are edited elsewhere. A long list scrolls. */
export function LinkList({ links }: LinkListProps) {
  return (
    <ul className="link-list">
      {links.map(({ key, tooltip, content, onClick }) => (
        <li key={key}>
          <button type="button" title={tooltip} onClick={onClick}>
            {content}
          </button>
        </li>
      ))}
    </ul>
  );
}
