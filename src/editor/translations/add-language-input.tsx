import { Plus } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../controls/icon-button.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface AddLanguageInputProps {
  readonly existingNames: readonly string[];
  readonly onAdd: (displayName: string) => void;
}

/** Asks for the name of a new language. */
export function AddLanguageInput({ existingNames, onAdd }: AddLanguageInputProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  const [text, setText] = useState('');
  const name = text.trim();
  const isDuplicate =
    name !== '' && existingNames.some((other) => other.trim().toLowerCase() === name.toLowerCase());
  const toggle = (open: boolean) => {
    setIsOpen(open);
    setText('');
  };
  const add = () => {
    if (!name || isDuplicate) return;
    onAdd(name);
    toggle(false);
  };
  return (
    <Popover open={isOpen} onOpenChange={toggle}>
      <PopoverToggle>
        <IconButton label={t('i18nPanel.addLanguage')} className="small">
          <Plus size={14} />
        </IconButton>
      </PopoverToggle>
      <PopoverPanel label={t('i18nPanel.addLanguage')} align="end" className="add-language">
        <strong>{t('i18nPanel.addLanguage')}</strong>
        <div className="fields">
          <Input
            autoFocus
            aria-label={t('i18nPanel.newLanguageNamePlaceholder')}
            placeholder={t('i18nPanel.newLanguageNamePlaceholder')}
            value={text}
            aria-invalid={isDuplicate}
            onChange={({ target }) => setText(target.value)}
            onKeyDown={({ key, nativeEvent }) => {
              if (key === 'Enter' && !nativeEvent.isComposing) add();
            }}
          />
          <button type="button" className="btn primary" disabled={isDuplicate} onClick={add}>
            {t('common.confirm')}
          </button>
        </div>
        {isDuplicate && <p className="error">{t('i18nPanel.duplicateLanguageName')}</p>}
      </PopoverPanel>
    </Popover>
  );
}
