import type { ReactNode } from 'react';
import './lettered.css';

export interface LetteredProps {
  readonly letter?: string;
  /** By which the field can take the letter into its name. */
  readonly letterId: string;
  readonly children: ReactNode;
}

/** A field with a letter before it, which tells it from its neighbours in one row. */
export function Lettered({ letter, letterId, children }: LetteredProps) {
  if (!letter) return children;
  return (
    <span className="lettered">
      <i id={letterId}>{letter}</i>
      {children}
    </span>
  );
}
