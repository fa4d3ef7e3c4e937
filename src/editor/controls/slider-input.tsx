import { clampValue } from '../../base/clamp-value.ts';
import { useFieldName } from './field-label.tsx';
import { NumberInput, type NumberInputProps } from './number-inputs.tsx';
import './slider-input.css';

export interface SliderInputProps extends Omit<NumberInputProps, 'deferTyping' | 'className'> {
  /** The ends of the slider. The number beside it may go beyond them. */
  readonly from: number;
  readonly to: number;
  /** Stands behind the number: "%". */
  readonly unit?: string;
}

/** A number to try out by dragging: every move is handed over at once. */
export function SliderInput({ from, to, unit, ...props }: SliderInputProps) {
  const name = useFieldName(props['aria-label']);
  const { value, onChange, step, disabled, title } = props;
  return (
    <span className="slider">
      <input
        type="range"
        {...name}
        min={from}
        max={to}
        value={clampValue(value, from, to)}
        onChange={(event) => onChange(event.target.valueAsNumber)}
        {...{ step, disabled, title }}
      />
      <NumberInput {...props} />
      {unit && <span className="muted">{unit}</span>}
    </span>
  );
}
