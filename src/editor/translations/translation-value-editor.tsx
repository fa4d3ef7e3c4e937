/*
 * Shows translations as one-line buttons and edits one of them in a floating window. What is typed
 * goes to a draft in the design store with each change, and confirming or closing names that draft
 * by its id. The window's own state is just whether it is asking about discarding. It shows the
 * draft's text, or the stored translation as long as the draft has none, and compares the two to
 * decide whether closing needs the question.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { ConfirmButtons } from '../controls/confirm-buttons.tsx';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { FloatingWindow } from '../controls/floating-window.tsx';
import { SymbolButton } from '../controls/symbols/symbol-button.tsx';
import { useTexts } from '../i18n/texts.ts';
import type { TranslationDraft } from '../state/design-state.ts';
import { design } from '../state/design-store.ts';
import { storedTranslation } from '../state/unsaved-work.ts';
import { useDesign } from '../state/use-design.ts';

export interface TranslationValueButtonProps {
  readonly label: string;
  /**
   * Line breaks are drawn as a return sign, so two lines 'a' and 'b' become 'a ⏎ b'. An empty
   * value shows the placeholder and is styled as missing.
   */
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
  readonly draft: TranslationDraft;
  readonly languages: readonly I18nLanguage[];
}

/** The window in which a translation is written. The key gets it on OK. */
export function TranslationValueEditor({ draft, languages }: TranslationValueEditorProps) {
  const t = useTexts();
  const { id, key, language, openings } = draft;
  const stored = useDesign((state) => storedTranslation(state, draft));
  // An emptied draft counts as typed. Falling back on an empty text too would bring the stored one
  // back as soon as the field is cleared.
  const text = draft.text ?? stored;
  const { displayName } = languages.find(({ code }) => code === language) ?? {};
  const [isAsking, setIsAsking] = useState(false);
  const area = useRef<HTMLTextAreaElement>(null);
  // Runs once, before the first paint. On later renders it would throw the caret to the end while
  // someone types in the middle.
  useLayoutEffect(() => {
    const end = area.current?.value.length ?? 0;
    area.current?.setSelectionRange(end, end);
  }, []);
  const type = (typed: string) => design.typeTranslation(id, typed);
  const close = () => design.closeTranslation(id);
  // Compares contents, so text that was typed and taken back closes without a question.
  const closeOrAsk = () => (text === stored ? close() : setIsAsking(true));
  const insert = (symbol: string) => {
    // In 'abcd' with the caret at 2, a symbol of length 1 lands between 'b' and 'c', and the caret
    // goes to 3. Selected text stays, behind the symbol.
    const caret = area.current?.selectionStart ?? text.length;
    type(text.slice(0, caret) + symbol + text.slice(caret));
    // Waits a frame for the textarea to hold the new value. In the old one, a caret behind a
    // symbol at the end would be out of range.
    requestAnimationFrame(() => {
      area.current?.focus();
      area.current?.setSelectionRange(caret + symbol.length, caret + symbol.length);
    });
  };
  return (
    <>
      <FloatingWindow
        open
        opening={openings}
        onOpenChange={closeOrAsk}
        title={`${t('i18nPanel.editValueTitle')}: ${key} · ${displayName || language}`}
        initialWidth={420}
        initialHeight={320}
        minWidth={320}
        minHeight={220}
        footer={<ConfirmButtons onCancel={close} onConfirm={() => design.confirmTranslation(id)} />}
      >
        <div className="translation-value">
          {/* The first one, so that the focus starts here. */}
          <textarea
            ref={area}
            aria-label={t('i18nPanel.editValueTitle')}
            className="field area"
            value={text}
            onChange={({ target }) => type(target.value)}
          />
          <SymbolButton onSelect={insert} />
        </div>
      </FloatingWindow>
      {isAsking && (
        <ConfirmDialog
          heading={t('i18nPanel.discardTitle')}
          confirmLabel={t('i18nPanel.discardConfirm')}
          isDestructive
          onAnswer={(goOn) => (goOn ? close() : setIsAsking(false))}
        />
      )}
    </>
  );
}
