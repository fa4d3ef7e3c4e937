/*
 * Edits a text value in two parts: a row with the label and its tools, and the text below. Typed
 * text and inserted symbols go through the same `write`. While a translation is bound, its text
 * replaces the text area.
 */
import { type ReactNode, useRef } from 'react';
import { PropertyRow } from '../../controls/property-row.tsx';
import { SymbolButton } from '../../controls/symbols/symbol-button.tsx';
import { TextArea } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { PropRowProps } from './prop-row.tsx';
import { propLabel, propValue } from './prop-values.ts';
import { BoundText, TextBinder } from './text-binding.tsx';

export interface TextPropRowProps extends PropRowProps {
  /** Stands before the buttons of the text. */
  readonly children?: ReactNode;
}

export function TextPropRow({ widget, def, children }: TextPropRowProps) {
  const t = useTexts();
  // Kept in a ref because moving the caret needs no new render.
  const caret = useRef<number>(undefined);
  const label = t(propLabel(def));
  const text = String(propValue(widget, def.key));
  const textKey = widget.textKeys?.[def.key];
  const write = (value: string) => design.setWidgetProperty(widget.id, def.key, value);
  const insert = (symbol: string) => {
    // With `abcd` and the caret at 2, the symbol lands between `b` and `c`; without a known caret
    // it goes to the end.
    const at = caret.current ?? text.length;
    write(text.slice(0, at) + symbol + text.slice(at));
  };
  return (
    <>
      <PropertyRow label={label}>
        <span className="text-tools">
          {children}
          {def.key !== 'accepted_chars' && <SymbolButton onSelect={insert} />}
          <TextBinder widget={widget} propertyKey={def.key} text={text} />
        </span>
      </PropertyRow>
      <div
        className="text-value"
        onSelect={({ target }) => {
          // Only the start of a selection is kept, so a symbol goes before selected text instead
          // of replacing it.
          if (target instanceof HTMLTextAreaElement) caret.current = target.selectionStart;
        }}
      >
        {textKey ? (
          <BoundText textKey={textKey} />
        ) : (
          <TextArea aria-label={label} value={text} onCommit={write} />
        )}
      </div>
    </>
  );
}
