/*
 * Provides the search field and the buttons of a font list, neither of which holds state. The
 * caller owns the search text, does the filtering and gives the same matches to both, so that
 * Enter in the field picks something that the list shows.
 */
import { Check } from 'lucide-react';
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { isEnter } from '../pressed-key.ts';
import { Input } from '../text-fields.tsx';

/** Takes the focus, so that one can type at once. Enter chooses the font that alone is left. */
export function FontSearch<Option extends FontOption>({
  value,
  onChange,
  matches,
  onChoose,
}: FontSearchProps<Option>) {
  const t = useTexts();
  const label = t('properties.presetFonts.searchPlaceholder');
  return (
    <Input
      autoFocus
      placeholder={label}
      aria-label={label}
      value={value}
      onChange={({ target }) => onChange(target.value)}
      onKeyDown={(press) => {
        // Disabled fonts don't count: one usable match beside two disabled ones is still chosen.
        // With two usable matches `another` is set and Enter does nothing, as it does while the
        // search is blank.
        const [only, another] = matches.filter(({ disabled }) => !disabled);
        if (isEnter(press) && value.trim() && only && !another) onChoose(only);
      }}
    />
  );
}

/**
 * Generic so that a caller can attach more to its options, such as the group they come from, and
 * get it back in `onChoose`.
 */
interface FontSearchProps<Option> {
  readonly value: string;
  readonly onChange: (text: string) => void;
  readonly matches: readonly Option[];
  readonly onChoose: (match: Option) => void;
}

export interface FontOption {
  /**
   * Also the React key in `FontList`, so it must be unique within one list.
   */
  readonly value: string;
  readonly label: ReactNode;
  readonly title?: string;
  readonly disabled?: boolean;
}

export interface FontListProps {
  readonly options: readonly FontOption[];
  readonly chosen: string;
  readonly onChoose: (value: string) => void;
}

export function FontList({ options, chosen, onChoose }: FontListProps) {
  return options.map(({ value, label, title, disabled }) => (
    <button
      key={value}
      type="button"
      className="popup-item"
      aria-pressed={value === chosen}
      title={title}
      disabled={disabled}
      onClick={() => onChoose(value)}
    >
      <span className="popup-mark">{value === chosen && <Check size={14} />}</span>
      <span className="cut">{label}</span>
    </button>
  ));
}
