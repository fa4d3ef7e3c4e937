import { Search, X } from 'lucide-react';
import { IconButton } from './icon-button.tsx';
import { isEscape } from './pressed-key.ts';
import { Input } from './text-fields.tsx';
import './search-field.css';

export interface SearchFieldProps {
  /** Placeholder and name. */
  readonly label: string;
  readonly value: string;
  readonly onChange: (text: string) => void;
  /** Offers a button that empties the field; Escape then does the same. */
  readonly clearLabel?: string;
}

export function SearchField({ label, value, onChange, clearLabel }: SearchFieldProps) {
  return (
    <div className="search-field">
      <Search size={14} />
      <Input
        placeholder={label}
        aria-label={label}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        onKeyDown={(event) => {
          if (clearLabel && isEscape(event)) onChange('');
        }}
      />
      {clearLabel && value !== '' && (
        <IconButton label={clearLabel} className="small" onClick={() => onChange('')}>
          <X size={14} />
        </IconButton>
      )}
    </div>
  );
}
