import type { ReactNode } from 'react';
import './action-card.css';

export interface ActionCardProps {
  readonly icon: ReactNode;
  readonly title: string;
  readonly description: string;
  readonly tooltip?: string;
  readonly variant?: 'primary';
  readonly onClick: () => void;
}

/** A large button that says what it leads to. */
export function ActionCard({
  icon,
  title,
  description,
  tooltip,
  variant,
  onClick,
}: ActionCardProps) {
  return (
    <button
      type="button"
      title={tooltip}
      className={`action-card ${variant ?? ''}`}
      onClick={onClick}
    >
      {icon}
      <strong>{title}</strong>
      <span>{description}</span>
    </button>
  );
}
