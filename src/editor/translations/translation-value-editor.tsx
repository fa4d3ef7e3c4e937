import { useLayoutEffect, useRef, useState } from 'react';
import { ConfirmButtons } from '../controls/confirm-buttons.tsx';
import { FloatingWindow } from '../controls/floating-window.tsx';
import { SymbolButton } from '../controls/symbols/symbol-button.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface TranslationValueButtonProps {
  readonly label: string;
  readonly value: string;
  readonly onEdit: () => void;
}

/** A translation in a table, on one line. */
export function TranslationValueButton({ label, value, onEdit }: TranslationValueButtonProps) {
  const t = useTexts();
  const text = value.replaceAll('\n', ' \u23CE ') || t('i18nPanel.emptyValuePlaceholder');
  return (
    <button
      type="button"
      aria-label={`${label}: ${text}`}
      title={value || text}
      className={value ? 'field' : 'field missing'}
      onClick={onEdit}
    >
      <span className="cut">{text}</span>
    </button>
  );
}

export interface TranslationValueEditorProps {
  /** The key and the language. */
  readonly subject: string;
  readonly value: string;
  readonly onCommit: (text: string) => void;
  readonly onClose: () => void;
}

/** The window in which a translation is written. It is open for as long as it is mounted. */
export function TranslationValueEditor({
  subject,
  value,
  onCommit,
  onClose,
}: TranslationValueEditorProps) {
  const t = useTexts();
  const [text, setText] = useState(value);
  const area = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    const end = area.current?.value.length ?? 0;
    area.current?.setSelectionRange(end, end);
  }, []);
  const confirm = () => {
    if (text !== value) onCommit(text);
    onClose();
  };
  const insert = (symbol: string) => {
    const caret = area.current?.selectionStart ?? text.length;
    setText(text.slice(0, caret) + symbol + text.slice(caret));
    requestAnimationFrame(() => {
      area.current?.focus();
      area.current?.setSelectionRange(caret + symbol.length, caret + symbol.length);
    });
  };
  return (
    <FloatingWindow
      open
      onOpenChange={onClose}
      title={`${t('i18nPanel.editValueTitle')}: ${subject}`}
      initialWidth={420}
      initialHeight={320}
      minWidth={320}
      minHeight={220}
      footer={<ConfirmButtons onCancel={onClose} onConfirm={confirm} />}
    >
      <div className="translation-value">
        {/* The first one, so that the focus starts here. */}
        <textarea
          ref={area}
          aria-label={t('i18nPanel.editValueTitle')}
          className="field area"
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
        <SymbolButton onSelect={insert} />
      </div>
    </FloatingWindow>
  );
}
