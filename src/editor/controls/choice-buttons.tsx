import type { ReactNode } from 'react';
import './choice-buttons.css';

export interface ChoiceButtonsProps<Value extends string> {
  readonly value: Value;
  readonly options: readonly {
    readonly value: Value;
    readonly label: ReactNode;
    readonly title?: string;
  }[];
  readonly onChange: (value: Value) => void;
}

/** A few options side by side, of which one is chosen. */
export function ChoiceButtons<Value extends string>({
  value,
  options,
  onChange,
}: ChoiceButtonsProps<Value>) {
  return (
    <span className="choice-buttons">
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          className="btn small"
          title={option.title}
          aria-label={option.title}
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </span>
  );
}
