import { useFieldName } from '../../controls/field-label.tsx';

export interface LiveTextAreaProps {
  readonly value: string;
  /** Gets every keystroke. */
  readonly onChange: (text: string) => void;
  readonly rows?: number;
  readonly placeholder?: string;
}

/** Several lines of text that the canvas shows while they are typed. */
export function LiveTextArea({ onChange, ...props }: LiveTextAreaProps) {
  return (
    <textarea
      className="field area"
      {...useFieldName()}
      {...props}
      onChange={({ target }) => onChange(target.value)}
    />
  );
}
