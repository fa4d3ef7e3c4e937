import { useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { SymbolPicker } from './symbol-picker.tsx';

export interface SymbolButtonProps {
  /** Gets the character. */
  readonly onSelect: (symbol: string) => void;
}

/** Stands beside a text and opens the window for characters that no keyboard has. */
export function SymbolButton({ onSelect }: SymbolButtonProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        className="btn small"
        title={t('resource.symbolPicker.title')}
        onClick={() => setIsOpen(true)}
      >
        {t('resource.symbolPicker.icon')}
      </button>
      <SymbolPicker open={isOpen} onOpenChange={setIsOpen} onSelect={onSelect} />
    </>
  );
}
