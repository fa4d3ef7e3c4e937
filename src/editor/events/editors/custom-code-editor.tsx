import type { KeyboardEvent } from 'react';
import { isEscape } from '../../controls/pressed-key.ts';
import { useTexts } from '../../i18n/texts.ts';

export interface CustomCodeEditorProps {
  readonly value: string;
  readonly onChange: (code: string) => void;
}

/** C statements. The line numbers scroll with them. */
export function CustomCodeEditor({ value, onChange }: CustomCodeEditorProps) {
  const t = useTexts();
  const lineCount = value.split('\n').length;
  return (
    <>
      <p className="event-note">{t('event.actionDialog.customCodeHint')}</p>
      <div className="custom-code">
        <pre aria-hidden>
          {Array.from({ length: lineCount }, (_, index) => index + 1).join('\n')}
        </pre>
        <textarea
          aria-label={t('event.actionDialog.customCode')}
          value={value}
          wrap="off"
          spellCheck={false}
          onChange={(event) => onChange(event.target.value)}
          onKeyDown={handleKey}
        />
      </div>
    </>
  );
}

function handleKey(event: KeyboardEvent<HTMLElement>): void {
  if (isEscape(event)) leave(event);
  if (event.key !== 'Tab') return;
  event.preventDefault();
  // The only way to insert text that the browser's own undo knows of.
  document.execCommand('insertText', false, '  ');
}

/** Since Tab stays here, Escape leads on to the window's main button. A second one closes it. */
function leave(event: KeyboardEvent<HTMLElement>): void {
  const button = event.currentTarget
    .closest('.window')
    ?.querySelector<HTMLElement>('.window-footer .primary:enabled');
  if (!button) return;
  event.preventDefault();
  button.focus();
}
