/*
 * Lets the user pick a font file and a set of characters, and has the host export a font with just
 * those. The source and the characters are kept through useKeptState, while the busy flag and the
 * last result are plain state of the panel. Changing either input drops the result, so sizes and
 * missing characters on show belong to the current inputs. Failures of an import or export are
 * written to the log.
 */
import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import type { FontSubsetResult } from '../../../bridge/font-operations.ts';
import { acceptsImportedTexts } from '../../controls/garbled-text-dialog.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useKeptState } from '../../controls/use-kept-state.ts';
import { useTexts } from '../../i18n/texts.ts';
import { askHost, host } from '../../state/ask-host.ts';
import { design } from '../../state/design-store.ts';

/** Makes a small copy of any font on the disk. The project stays as it is. */
export function FontSubsetPanel() {
  const t = useTexts();
  const [sourcePath, setSourcePath] = useKeptState('font of the font subset', '');
  const [chars, setChars] = useKeptState('characters of the font subset', '');
  const [isBusy, setIsBusy] = useState(false);
  const [result, setResult] = useState<FontSubsetResult>();
  const pickSource = async () => {
    // A cancelled choice is passed on as a success with an empty path, so the check below treats
    // it like a failed call: source and result stay as they are.
    const choice = await askHost(async (api) => {
      const answer = await api.fontSelectSource();
      return { success: true, filePath: answer.canceled ? '' : answer.filePath };
    });
    if (!choice.success || !choice.filePath) return;
    setSourcePath(choice.filePath);
    setResult(undefined);
  };
  // Shared by the text area and the import from a file, so both replace the whole text and drop
  // the old result.
  const typeChars = (text: string) => {
    setChars(text);
    setResult(undefined);
  };
  const importChars = async () => {
    const answer = await askHost((api) => api.fontImportCharsetTxt());
    if (answer.success) {
      // The user's answer is awaited before anything is replaced; declining leaves the present
      // characters alone.
      if (!(await acceptsImportedTexts([answer.content]))) return;
      // A doubtful encoding is only a warning, and the content is still taken over.
      if (answer.suspectedBadEncoding) design.addLog(t('fontSubset.encodingWarning'), 'warn');
      typeChars(answer.content);
    } else if (answer.error !== 'canceled') {
      design.addLog(t('fontSubset.importFailed', { error: answer.error }), 'error');
    }
  };
  // The button is disabled while an export runs, without a source, or when the characters are only
  // blanks. The characters are sent untrimmed, so blanks among them count as characters of the
  // font.
  const exportSubset = async () => {
    setIsBusy(true);
    const answer = await requestSubset({ sourcePath, chars });
    // This line is reached after a failed call too, because requestSubset turns an error into a
    // result.
    setIsBusy(false);
    // After a cancelled export the earlier result stays on show.
    if ('canceled' in answer) return;
    setResult(answer);
    if (!answer.success) {
      design.addLog(t('fontSubset.exportFailed', { error: answer.error }), 'error');
    }
  };
  return (
    <div className="font-subset">
      <p className="hint">{t('fontSubset.desc')}</p>
      <PropertyRow label={t('fontSubset.source')}>
        <Input readOnly value={sourcePath} placeholder={t('fontSubset.sourcePlaceholder')} />
        <button type="button" className="btn" onClick={() => void pickSource()}>
          {t('fontSubset.pickSource')}
        </button>
      </PropertyRow>
      <PropertyRow label={t('fontSubset.chars')}>
        <textarea
          className="field area"
          rows={8}
          aria-label={t('fontSubset.chars')}
          placeholder={t('fontSubset.charsPlaceholder')}
          value={chars}
          onChange={({ target }) => typeChars(target.value)}
        />
        <button type="button" className="btn" onClick={() => void importChars()}>
          {t('fontSubset.importTxt')}
        </button>
      </PropertyRow>
      <p className="row-note">{t('fontSubset.charsWarning')}</p>
      <div className="row-check">
        <button
          type="button"
          className="btn primary"
          disabled={isBusy || !sourcePath || !chars.trim()}
          onClick={() => void exportSubset()}
        >
          {t('fontSubset.export')}
        </button>
      </div>
      {result && <SubsetResult result={result} />}
    </div>
  );
}

/**
 * An error thrown by host() or by the call itself becomes an ordinary failure, so the caller has a
 * single path for both kinds.
 */
async function requestSubset(request: {
  sourcePath: string;
  chars: string;
}): Promise<FontSubsetResult> {
  try {
    return await host().fontSubsetExport(request);
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

function SubsetResult({ result }: { readonly result: FontSubsetResult }) {
  const t = useTexts();
  // Missing characters are shown for a failure as well as for a success, if the result has them.
  // They are counted by spreading the text, which goes by code points: an "a" and one emoji count
  // as 2, though the length of that text is 3.
  const missing = 'missingChars' in result ? (result.missingChars ?? '') : '';
  return (
    <div className="row-note">
      {result.success && (
        <p>
          {t('fontSubset.done')} <code>{result.filePath}</code>
          <br />
          {t('fontSubset.sizeSummary', {
            before: formatKilobytes(result.originalSize),
            after: formatKilobytes(result.subsetSize),
          })}
        </p>
      )}
      {missing && (
        <p className="error">
          {t('fontSubset.missing', { count: [...missing].length })} {missing}
        </p>
      )}
    </div>
  );
}

/**
 * Counts 1024 bytes to the kilobyte and keeps one decimal: 1536 bytes give "1.5 KB", and 20 bytes
 * give "0.0 KB".
 */
const formatKilobytes = (bytes: number): string => `${(bytes / 1024).toFixed(1)} KB`;
