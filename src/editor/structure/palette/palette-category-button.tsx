import type { ReactNode } from 'react';
import type { PaletteCategory } from './palette-entries.ts';

export interface PaletteCategoryButtonProps {
  readonly label: string;
  /** Where the rail has no room for the whole name. */
  readonly fullLabel?: string;
  readonly icon: ReactNode;
  readonly category?: PaletteCategory;
  readonly active: boolean;
  readonly disabled?: boolean;
  readonly onSelect: () => void;
}

export function PaletteCategoryButton({
  label,
  fullLabel = label,
  icon,
  category,
  active,
  disabled,
  onSelect,
}: PaletteCategoryButtonProps) {
  return (
    <button
      type="button"
      className="palette-category"
      data-category={category}
      title={fullLabel}
      aria-label={fullLabel}
      aria-current={active || undefined}
      disabled={disabled}
      onClick={onSelect}
    >
      {icon}
      <span className="cut">{label}</span>
    </button>
  );
}
