import type { CSSProperties } from 'react';
import { useFieldName } from '../field-label.tsx';
import './opacity-bar.css';

export interface OpacityBarProps {
  /** What the bar fades in. */
  readonly color: string;
  /** 0 to 255. */
  readonly value: number;
  readonly onChange: (opacity: number) => void;
  readonly disabled?: boolean;
  readonly 'aria-label'?: string;
}

export function OpacityBar({ color, onChange, ...props }: OpacityBarProps) {
  const name = useFieldName(props['aria-label']);
  return (
    <input
      type="range"
      min={0}
      max={255}
      {...name}
      {...props}
      className="opacity-bar"
      style={{ '--bar-color': color } as CSSProperties}
      onChange={({ target }) => onChange(target.valueAsNumber)}
    />
  );
}
