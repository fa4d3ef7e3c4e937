import { Languages, Unlink } from 'lucide-react';
import { useRef, useState } from 'react';
import { ownValue } from '../../../base/own-value.ts';
import { isFound } from '../../../base/search.ts';
import type { I18nView } from '../../../model/texts/languages.ts';
import { nextTextKey } from '../../../model/texts/translations.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../../controls/popover.tsx';
import { isEnter } from '../../controls/pressed-key.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { asOneStep } from '../../state/as-one-step.ts';
import { design } from '../../state/design-store.ts';
import { translationKeyName } from './translation-key-name.ts';
import { useTranslations } from './use-translations.ts';
import './translation-key-binder.css';

export interface TranslationKeyBinderProps {
  readonly boundKey?: string;
  /** The text that shows without a key. A new key starts with it. */
  readonly staticText: string;
  /** An empty key shows the text itself again. */
  readonly onBind: (key: string) => void;
  /** Gets the translation that showed last, once the text stands for itself again. */
  readonly onChange: (text: string) => void;
}

/** Lets a text of the design be one of the project's translations. */
export function TranslationKeyBinder({ boundKey, onChange, ...choice }: TranslationKeyBinderProps) {
  const t = useTexts();
  const { areUsed, i18n, translate } = useTranslations();
  if (!areUsed || i18n.languages.length === 0) return null;
  if (!boundKey) return <KeyChoice {...choice} i18n={i18n} />;
  const unbind = () => {
    const translation = translate(boundKey);
    choice.onBind('');
    if (translation) onChange(translation);
  };
  return (
    <span className="text-key">
      <Languages size={12} />
      <button
        type="button"
        className="cut"
        title={boundKey}
        onClick={() => design.focusTranslationKey(boundKey)}
      >
        {boundKey}
      </button>
      <IconButton label={t('i18nPanel.unbind')} className="small" onClick={() => asOneStep(unbind)}>
        <Unlink size={12} />
      </IconButton>
    </span>
  );
}

interface KeyChoiceProps extends Pick<TranslationKeyBinderProps, 'staticText' | 'onBind'> {
  readonly i18n: I18nView;
}

function KeyChoice({ onBind, ...choice }: KeyChoiceProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  const [search, setSearch] = useState('');
  const toggle = useRef<HTMLButtonElement>(null);
  const choose = (key: string) => {
    // The button makes way for the key. The focus goes on beside it, but is lost with the list.
    toggle.current?.focus();
    onBind(key);
    setIsOpen(false);
    setSearch('');
  };
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle ref={toggle}>
        <IconButton label={t('i18nPanel.bindTitle')} className="small">
          <Languages size={14} />
        </IconButton>
      </PopoverToggle>
      <PopoverPanel label={t('i18nPanel.bindTitle')} align="end" className="text-keys">
        <KeySearch {...choice} search={search} onSearch={setSearch} onBind={choose} />
      </PopoverPanel>
    </Popover>
  );
}

/** Whoever types "fan" for a new key doesn't mean the one with the text "Fan control". */
const isMeant = ({ key, values }: I18nView['entries'][number], term: string): boolean =>
  isFound(term, [key]) ||
  Object.values(values).some((text) => text.toLowerCase() === term.toLowerCase());

interface KeySearchProps extends KeyChoiceProps {
  readonly search: string;
  readonly onSearch: (search: string) => void;
}

function KeySearch({ i18n, staticText, search, onSearch, onBind }: KeySearchProps) {
  const t = useTexts();
  const term = search.trim();
  const found = i18n.entries.filter(({ key, values }) =>
    isFound(search, [key, ...Object.values(values)]),
  );
  const keys = new Set(i18n.entries.map(({ key }) => key));
  const newKey = term ? translationKeyName(term, keys) : nextTextKey(keys);
  const create = () => {
    design.addTranslationEntry(newKey, staticText ? { [i18n.fallbackLanguage]: staticText } : {});
    onBind(newKey);
  };
  return (
    <>
      <Input
        aria-label={t('i18nPanel.searchPlaceholder')}
        placeholder={t('i18nPanel.searchPlaceholder')}
        value={search}
        onChange={({ target }) => onSearch(target.value)}
        onKeyDown={(press) => {
          if (!isEnter(press)) return;
          const [only] = found.length === 1 && !keys.has(term) ? found : [];
          const wanted = only && isMeant(only, term) ? only.key : term;
          // It would also press the button that gets the focus.
          press.preventDefault();
          if (keys.has(wanted)) onBind(wanted);
          else if (found.length <= 1 && term) create();
        }}
      />
      <div className="text-key-list">
        {found.length === 0 && <p className="muted">{t('i18nPanel.noMatchedKey')}</p>}
        {found.map(({ key, values }) => (
          <button key={key} type="button" onClick={() => onBind(key)}>
            <code className="cut">{key}</code>
            <span className="cut hint">
              {i18n.languages
                .map(({ code }) => ownValue(values, code))
                .filter(Boolean)
                .join(' / ')}
            </span>
          </button>
        ))}
      </div>
      <button type="button" className="btn" onClick={create}>
        <span className="cut">{t('i18nPanel.createKey', { key: newKey })}</span>
      </button>
    </>
  );
}
