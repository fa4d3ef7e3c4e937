import { useReducer } from 'react';
import { TextField } from '../../controls/text-fields.tsx';

export interface NameFieldProps {
  readonly name: string;
  readonly onRename: (text: string) => void;
  readonly placeholder?: string;
  readonly 'aria-label'?: string;
}

/** Shows the stored name again once editing ends: what was typed may have been refused or tidied. */
export function NameField({ name, onRename, ...props }: NameFieldProps) {
  const [edition, startAnew] = useReducer((count: number) => count + 1, 0);
  return (
    <TextField
      key={edition}
      {...props}
      value={name}
      onCommit={(text) => {
        onRename(text);
        startAnew();
      }}
    />
  );
}
