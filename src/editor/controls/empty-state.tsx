import type { ReactNode } from 'react';
import './empty-state.css';

export interface EmptyStateProps {
  readonly icon?: ReactNode;
  readonly text: string;
  /** A button that ends the emptiness. */
  readonly children?: ReactNode;
}

/** Stands in the middle of a panel or list that has nothing to show. */
export function EmptyState({ icon, text, children }: EmptyStateProps) {
  return (
    <div className="empty-state">
      {icon}
      <p>{text}</p>
      {children}
    </div>
  );
}
