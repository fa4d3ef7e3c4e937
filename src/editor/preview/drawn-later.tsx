import { createContext, type ReactNode, use } from 'react';

/** The ids of widgets that can't be seen, and are drawn once there is time. */
export const WaitingWidgets = createContext<ReadonlySet<string>>(new Set());

interface DrawnLaterProps {
  readonly id: string;
  readonly children: ReactNode;
}

/** What is drawn of a widget, once its turn has come. */
export function DrawnLater({ id, children }: DrawnLaterProps) {
  return use(WaitingWidgets).has(id) ? null : children;
}
