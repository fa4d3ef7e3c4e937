/*
 * Edits which extra characters a font variant contains: single characters, ranges, and the
 * fallback character. Characters and ranges belong to the given variant and go through onPatch,
 * whereas the fallback character is read from and written to the typography's base variant. The
 * single characters can also be imported from or exported to a text file through the host, which
 * is asynchronous and may fail or be canceled.
 */
import { FileDown, FileUp } from 'lucide-react';
import { useState } from 'react';
import {
  countLeftOutWildcards,
  maxWildcardChars,
  parseFallbackChar,
} from '../../../model/typographies/extra-chars.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import { baseTypographyVariant } from '../../../model/typographies/typography-lookup.ts';
import { acceptsImportedTexts } from '../../controls/garbled-text-dialog.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { SuccessWindow } from '../../controls/success-window.tsx';
import { TextField } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { design } from '../../state/design-store.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';
import type { PatchVariant } from './typography-variant-editor.tsx';

export interface CharsetFieldsProps {
  readonly typography: Typography;
  readonly variant: TypographyVariant;
  readonly onPatch: PatchVariant;
}

/** Which characters the font has beside those that the design shows. */
export function CharsetFields({ typography, variant, onPatch }: CharsetFieldsProps) {
  const t = useTexts();
  const { wildcardRanges = '' } = variant;
  // Above zero when the ranges hold more characters than allowed; the error with the limit and
  // this count then replaces the usual description.
  const leftOut = countLeftOutWildcards(wildcardRanges);
  // The fallback character is shared, so the variant being edited doesn't matter: both the field's
  // value and its commit use the base variant.
  const base = baseTypographyVariant(typography);
  const fallbackChar = base?.fallbackChar ?? '';
  // Only marks the field and shows a note; the invalid text has been stored by then and remains
  // there to be corrected.
  const isFallbackInvalid = parseFallbackChar(fallbackChar).kind === 'invalid';
  return (
    <>
      <Section caption={t('properties.typography.charsetGroup')}>
        <WildcardCharsRow variant={variant} onPatch={onPatch} />
        <p className="row-note">{t('properties.typography.wildcardCharsDesc')}</p>
        <PropertyRow label={t('properties.typography.wildcardRanges')}>
          <TextField
            value={wildcardRanges}
            placeholder={t('properties.typography.rangesHint')}
            onCommit={(text) => onPatch({ wildcardRanges: text })}
          />
        </PropertyRow>
        {leftOut > 0 ? (
          <p className="row-note error">
            {t('properties.typography.rangesTooLarge', {
              max: maxWildcardChars,
              count: leftOut,
            })}
          </p>
        ) : (
          <p className="row-note">{t('properties.typography.wildcardRangesDesc')}</p>
        )}
      </Section>
      <hr />
      <PropertyRow label={t('properties.typography.fallbackChar')}>
        <TextField
          value={fallbackChar}
          isInvalid={isFallbackInvalid}
          onCommit={(text) =>
            design.updateTypographyVariant(typography.id, base?.language ?? '', {
              fallbackChar: text,
            })
          }
        />
      </PropertyRow>
      {isFallbackInvalid && (
        <p className="row-note error">{t('properties.typography.fallbackCharInvalid')}</p>
      )}
      <p className="row-note">
        <b className="badge">{t('properties.typography.shared')}</b>{' '}
        {t('properties.typography.fallbackCharHint')} {t('properties.typography.fallbackCharScope')}
      </p>
    </>
  );
}

function WildcardCharsRow({ variant, onPatch }: Omit<CharsetFieldsProps, 'typography'>) {
  const t = useTexts();
  const { wildcardChars = '' } = variant;
  // Set after a successful export and handed to the success window as its path; closing the window
  // clears it.
  const [exportedPath, setExportedPath] = useState<string>();
  const importChars = async () => {
    // Remembered before the first wait, because the user may open another project while the file
    // dialog or the question about garbled text is open.
    const projectDir = openProjectDir();
    const answer = await askHost((api) => api.fontImportCharsetTxt());
    // Leaves before the content is touched, as a failed answer carries an error instead.
    if (!answer.success) return logFailure('wildcardCharsImportFailed', answer.error);
    const isAccepted = await acceptsImportedTexts([answer.content]);
    // The project is compared after both waits. Checking it earlier would miss a switch made
    // during the question, and the characters would be patched into the wrong project.
    if (!isAccepted || openProjectDir() !== projectDir) return;
    // A suspected wrong encoding only adds a warning to the log; the import still goes ahead,
    // since the user has accepted the text.
    if (answer.suspectedBadEncoding) {
      design.addLog(t('properties.typography.wildcardCharsImportEncodingWarning'), 'warn');
    }
    // Replaces the present characters and doesn't add to them: with "abc" stored and "xyz" in the
    // file, "xyz" is left.
    onPatch({ wildcardChars: answer.content });
  };
  const exportChars = async () => {
    // Exports the stored characters of the variant, so text still being typed is included only
    // once the field has committed it.
    const answer = await askHost((api) => api.fontExportCharsetTxt({ content: wildcardChars }));
    if (answer.success) setExportedPath(answer.filePath);
    else logFailure('wildcardCharsExportFailed', answer.error);
  };
  const logFailure = (
    key: 'wildcardCharsImportFailed' | 'wildcardCharsExportFailed',
    error: string,
  ) => {
    // Canceling the file dialog also comes back as an unsuccessful answer, but it is the user's
    // own choice and isn't logged as an error.
    if (error !== 'canceled') design.addLog(t(`properties.typography.${key}`, { error }), 'error');
  };
  return (
    <>
      <PropertyRow label={t('properties.typography.wildcardChars')}>
        <TextField
          value={wildcardChars}
          placeholder={t('properties.typography.wildcardCharsHint')}
          onCommit={(text) => onPatch({ wildcardChars: text })}
        />
        <IconButton
          label={t('properties.typography.wildcardCharsImport')}
          onClick={() => void importChars()}
        >
          <FileDown size={14} />
        </IconButton>
        <IconButton
          label={t('properties.typography.wildcardCharsExport')}
          onClick={() => void exportChars()}
        >
          <FileUp size={14} />
        </IconButton>
      </PropertyRow>
      <SuccessWindow
        title={t('properties.typography.wildcardCharsExportSuccessTitle')}
        message={t('properties.typography.wildcardCharsExportSuccessMessage')}
        pathLabel={t('projectProperties.exportedFilePath')}
        path={exportedPath}
        openFolderLabel={t('projectProperties.openExportFolder')}
        onClose={() => setExportedPath(undefined)}
      />
    </>
  );
}
