import { Check } from 'lucide-react';
import { useState } from 'react';
import { symbolPickerGroups, unitGroups } from '../../../model/lvgl/symbols.ts';
import { useTexts } from '../../i18n/texts.ts';
import { ChoiceButtons } from '../choice-buttons.tsx';
import { ConfirmButtons } from '../confirm-buttons.tsx';
import { FloatingWindow } from '../floating-window.tsx';
import { Input } from '../text-fields.tsx';
import { findSymbols, type SymbolSearch, wholeSymbolSearch } from './symbol-search.ts';
import './symbol-picker.css';

export interface SymbolPickerProps {
  readonly open: boolean;
  readonly onOpenChange: (open: boolean) => void;
  /** Gets the character. */
  readonly onSelect: (symbol: string) => void;
}

/** The window for characters that no keyboard has. Closed by its cross, it keeps the search. */
export function SymbolPicker({ open, onOpenChange, onSelect }: SymbolPickerProps) {
  const t = useTexts();
  const [search, setSearch] = useState(wholeSymbolSearch);
  const [selected, setSelected] = useState<string>();
  const close = () => {
    onOpenChange(false);
    setSearch(wholeSymbolSearch);
    setSelected(undefined);
  };
  const confirm = () => {
    if (selected) onSelect(selected);
    close();
  };
  return (
    <FloatingWindow
      open={open}
      onOpenChange={onOpenChange}
      isBesideField
      title={t('resource.symbolPicker.title')}
      footer={
        <ConfirmButtons onCancel={close} onConfirm={confirm} canConfirm={selected !== undefined} />
      }
    >
      <SymbolChoice
        search={search}
        onSearch={setSearch}
        selected={selected}
        onSelect={setSelected}
      />
    </FloatingWindow>
  );
}

interface SymbolChoiceProps {
  readonly search: SymbolSearch;
  readonly onSearch: (search: SymbolSearch) => void;
  readonly selected: string | undefined;
  readonly onSelect: (symbol: string) => void;
}

function SymbolChoice({ search, onSearch, selected, onSelect }: SymbolChoiceProps) {
  const t = useTexts();
  return (
    <div className="symbol-picker">
      <Input
        aria-label={t('resource.symbolPicker.search')}
        placeholder={t('resource.symbolPicker.search')}
        value={search.text}
        onChange={({ target }) => onSearch({ ...search, text: target.value })}
      />
      <ChoiceButtons
        value={search.group}
        options={(['all', ...symbolPickerGroups] as const).map((group) => ({
          value: group,
          label: t(`resource.symbolPicker.groups.${group}`),
        }))}
        onChange={(group) => onSearch({ ...search, group, unitGroup: 'all' })}
      />
      {search.group === 'unit' && <p className="hint">{t('resource.symbolPicker.unitHint')}</p>}
      <div className="symbol-table">
        {search.group === 'unit' && (
          <ChoiceButtons
            value={search.unitGroup}
            options={(['all', ...unitGroups] as const).map((unitGroup) => ({
              value: unitGroup,
              label: t(`resource.symbolPicker.unitGroups.${unitGroup}`),
            }))}
            onChange={(unitGroup) => onSearch({ ...search, unitGroup })}
          />
        )}
        <div className="symbol-grid fading">
          {findSymbols(search).map(({ name, utf8 }) => (
            <button
              key={utf8}
              type="button"
              title={name}
              aria-pressed={utf8 === selected}
              onClick={() => onSelect(utf8)}
            >
              <span className="symbol">{utf8}</span>
              <span>{name}</span>
              {utf8 === selected && <Check size={12} />}
            </button>
          ))}
        </div>
      </div>
    </div>
  );
}
