import { lvglSymbols } from '../../../model/lvgl/symbols.ts';
import { Select } from '../select.tsx';

export interface SymbolSelectProps {
  /** The first one stands in for a character that is none of them. */
  readonly value?: string;
  readonly onChange: (symbol: string) => void;
}

/** Chooses one of the symbols that LVGL brings along. */
export function SymbolSelect({ value, onChange }: SymbolSelectProps) {
  const chosen = lvglSymbols.find(({ utf8 }) => utf8 === value)?.utf8 ?? firstSymbol;
  return <Select value={chosen} options={options} onChange={onChange} />;
}

export const firstSymbol = lvglSymbols[0]?.utf8 ?? '';

const options = lvglSymbols.map(({ name, utf8 }) => ({
  value: utf8,
  label: (
    <span className="check">
      <span>{utf8}</span>
      {name}
    </span>
  ),
}));
