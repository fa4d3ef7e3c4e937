/*
 * Puts a question with three ways out: overwrite, rename or cancel. Nothing is imported here; the
 * first two answers reach the caller as an object with one flag set, and the caller has to act on
 * it.
 */
import { fileNameOf } from '../../../base/file-name.ts';
import { useTexts } from '../../i18n/texts.ts';
import type { ConflictAnswer } from './use-system-font-import.ts';

export interface FontConflictProps {
  readonly filePath: string;
  readonly onAnswer: (answer: ConflictAnswer) => void;
  readonly onCancel: () => void;
}

/** Asks what to do about another font of the same name. */
export function FontConflict({ filePath, onAnswer, onCancel }: FontConflictProps) {
  const t = useTexts();
  // Only the message needs this name. The answers don't carry the path, so the caller must
  // remember which file it asked about.
  const name = fileNameOf(filePath);
  return (
    <>
      <p>{t('properties.systemFonts.conflictMessage', { name })}</p>
      <button type="button" className="btn" onClick={() => onAnswer({ overwrite: true })}>
        {t('properties.systemFonts.conflictOverwrite')}
      </button>
      <button type="button" className="btn" onClick={() => onAnswer({ renameOnConflict: true })}>
        {t('properties.systemFonts.conflictRename')}
      </button>
      <button type="button" className="btn" onClick={onCancel}>
        {t('common.cancel')}
      </button>
    </>
  );
}
