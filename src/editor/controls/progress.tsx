import { clampValue } from '../../base/clamp-value.ts';
import './progress.css';

export interface ProgressProps {
  /** For screen readers: what is going on. */
  readonly label: string;
  /** 0 to 100. Without it nobody knows how long it will take. */
  readonly value?: number;
  readonly className?: string;
}

export function Progress({ label, value, className = '' }: ProgressProps) {
  const percent = value === undefined ? undefined : clampValue(value, 0, 100);
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      className={`progress ${className}`}
    >
      <div style={{ width: percent === undefined ? undefined : `${percent}%` }} />
    </div>
  );
}
