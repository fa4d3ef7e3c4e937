import { X } from 'lucide-react';
import { type DragEvent, useState } from 'react';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { deriveLanguageCode } from '../../model/texts/languages.ts';
import type { TableColumn } from '../controls/data-table.tsx';
import { design } from '../state/design-store.ts';
import { RemoveLanguageButton } from './remove-language-button.tsx';

export const translationColumnMinWidth = 90;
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

const dragType = 'application/x-language';

interface LanguageHeaderProps {
  readonly language: I18nLanguage;
  readonly place: number;
}

function LanguageHeader({ language, place }: LanguageHeaderProps) {
  const { code, displayName } = language;
  const [isDragged, setIsDragged] = useState(false);
  const accept = (event: DragEvent) => {
    if (event.dataTransfer.types.includes(dragType)) event.preventDefault();
  };
  return (
    <div
      draggable
      className="language-header"
      data-dragged={isDragged || undefined}
      onDragStart={({ dataTransfer }) => {
        dataTransfer.setData(dragType, code);
        dataTransfer.effectAllowed = 'move';
        setIsDragged(true);
      }}
      onDragEnd={() => setIsDragged(false)}
      onDragEnter={accept}
      onDragOver={accept}
      onDrop={(event) => {
        event.preventDefault();
        design.moveLanguageTo(event.dataTransfer.getData(dragType), place);
      }}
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
