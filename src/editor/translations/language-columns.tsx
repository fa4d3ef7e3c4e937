/*
 * Builds the table column for one language, with a header that can be dragged to reorder the
 * languages and that holds a button for removal. The header writes its place into a data
 * attribute, and the drag reads that attribute from the header under the pointer, so both have to
 * use the same name. New languages and moves go to the design store; the column itself keeps
 * nothing.
 */
import { X } from 'lucide-react';
import type { PointerEvent } from 'react';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { deriveLanguageCode } from '../../model/texts/languages.ts';
import type { TableColumn } from '../controls/data-table.tsx';
import { dragItem } from '../controls/drag-item.ts';
import { design } from '../state/design-store.ts';
import { RemoveLanguageButton } from './remove-language-button.tsx';

export const translationColumnMinWidth = 90;
/**
 * The table of text bindings starts its language columns at this width too, so both tables begin
 * alike.
 */
export const translationColumnDefaultWidth = 160;

/** Adds a language, whose code comes from its name. */
export function addLanguage(displayName: string, languages: readonly I18nLanguage[]): void {
  const codes = languages.map(({ code }) => code);
  design.addLanguage({ code: deriveLanguageCode(displayName, codes), displayName });
}

/** A column whose header can be dragged to another place. */
export function languageColumn(language: I18nLanguage, place: number): TableColumn {
  return {
    // No language has a code like those of the other columns.
    key: `language:${language.code}`,
    width: translationColumnDefaultWidth,
    isResizable: true,
    header: <LanguageHeader language={language} place={place} />,
  };
}

interface LanguageHeaderProps {
  readonly language: I18nLanguage;
  readonly place: number;
}

function LanguageHeader({ language, place }: LanguageHeaderProps) {
  const { code, displayName } = language;
  return (
    <div
      className="language-header"
      data-language-place={place}
      onPointerDown={(press) => dragLanguage(press, code, place)}
    >
      <span className="cut" title={code}>
        {displayName || code}
      </span>
      <RemoveLanguageButton language={language} className="small">
        <X size={12} />
      </RemoveLanguageButton>
    </div>
  );
}

/** Puts a language where another one is. */
function dragLanguage(press: PointerEvent<HTMLElement>, code: string, from: number): void {
  dragItem(press, {
    findDrop(under) {
      const header = under.closest<HTMLElement>('[data-language-place]');
      // The attribute is text, so "2" becomes 2. Without a header the result is NaN, which equals
      // no place, so the test below has to ask for the header as well.
      const place = Number(header?.dataset.languagePlace);
      // A header dropped on itself is no drop, so nothing is marked and no move is stored.
      if (!header || place === from) return undefined;
      // The marked side follows the direction of the drag: from place 3 onto place 1 it is
      // 'before', from place 1 onto place 3 it is 'after'.
      return {
        marked: [header],
        placement: place < from ? 'before' : 'after',
        // The language is named by its code and not by its old place; only the target is a place.
        carryOut: () => design.moveLanguageTo(code, place),
      };
    },
    list: press.currentTarget.closest('.data-table-view'),
  });
}
