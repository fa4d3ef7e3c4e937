import { FileInput, FileOutput } from 'lucide-react';
import { useState } from 'react';
import { withKnownLanguages } from '../../model/texts/translations.ts';
import { acceptsImportedTexts } from '../controls/garbled-text-dialog.tsx';
import { NoticeDialog } from '../controls/notice-dialog.tsx';
import { SuccessWindow } from '../controls/success-window.tsx';
import { t as textNow, useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { ImportedLanguagesQuestion, otherLanguages } from './imported-languages-question.tsx';
import { ToolButton } from './tool-button.tsx';

/** Hands the texts to translators, and takes them back. */
export function CsvButtons() {
  const t = useTexts();
  const [exportedPath, setExportedPath] = useState<string>();
  const [imported, setImported] = useState<ImportToCheck>();
  const [importError, setImportError] = useState<string>();
  const isSameProject = useDesign((state) => state.projectFilePath === imported?.projectFilePath);
  const languages = useDesign((state) => state.kzProject?.i18n?.languages);
  return (
    <>
      <ToolButton
        label={t('i18nPanel.importCsv')}
        icon={<FileInput size={14} />}
        onClick={() => void importTranslationsCsv(setImportError).then(setImported)}
      />
      <ToolButton
        label={t('i18nPanel.exportCsv')}
        icon={<FileOutput size={14} />}
        onClick={() => void exportTranslationsCsv().then(setExportedPath)}
      />
      <SuccessWindow
        title={t('i18nPanel.exportSuccessTitle')}
        message={t('i18nPanel.exportSuccessMessage')}
        pathLabel={t('i18nPanel.exportedFilePath')}
        path={exportedPath}
        openFolderLabel={t('i18nPanel.openExportFolder')}
        onClose={() => setExportedPath(undefined)}
      />
      {importError !== undefined && (
        <NoticeDialog
          tone="warning"
          heading={t('i18nPanel.importFailedTitle')}
          subtext={t('i18nPanel.importFailedHelp')}
          detail={importError}
          onClose={() => setImportError(undefined)}
        />
      )}
      {imported && isSameProject && imported.newLanguages.length > 0 && (
        <ImportedLanguagesQuestion
          codes={imported.newLanguages}
          languages={languages ?? []}
          onClose={() => setImported(undefined)}
        />
      )}
    </>
  );
}

interface ImportToCheck {
  readonly projectFilePath: string | null;
  /** Codes that the project has no language for. */
  readonly newLanguages: readonly string[];
}

async function importTranslationsCsv(
  onError: (error: string) => void,
): Promise<ImportToCheck | undefined> {
  const { projectFilePath } = designStore.getState();
  const defaultPath = projectFilePath ?? undefined;
  const answer = await askHost((api) => api.i18nImportCsv({ defaultPath }));
  if (!answer.success) {
    design.addLog(textNow('i18nPanel.importFailed', { error: answer.error }), 'error');
    if (answer.error !== 'canceled') onError(answer.error);
    return undefined;
  }
  const { suspectedBadEncoding } = answer;
  // No undo step reaches the texts that they replace.
  const texts = answer.entries.flatMap(({ key, values }) => [key, ...Object.values(values)]);
  if (!(await acceptsImportedTexts(texts))) return undefined;
  const { kzProject, projectFilePath: presentPath } = designStore.getState();
  // The user has opened another project meanwhile.
  if (!kzProject || presentPath !== projectFilePath) return undefined;
  if (suspectedBadEncoding) design.addLog(textNow('i18nPanel.importEncodingWarning'), 'warn');
  const entries = withKnownLanguages(answer.entries, kzProject.i18n?.languages);
  design.importTranslations(entries);
  design.addLog(textNow('i18nPanel.importSuccess', { count: entries.length }), 'info');
  const { addable, clashing } = otherLanguages(entries, kzProject.i18n?.languages);
  const codes = clashing.join(', ');
  if (codes) design.addLog(textNow('i18nPanel.importedOtherLanguages', { codes }), 'warn');
  return {
    projectFilePath,
    newLanguages: addable,
  };
}

/** Answers where the texts are now. */
async function exportTranslationsCsv(): Promise<string | undefined> {
  const { kzProject, projectFilePath } = designStore.getState();
  const { languages = [], entries = [] } = kzProject?.i18n ?? {};
  const answer = await askHost((api) =>
    api.i18nExportCsv({
      defaultPath: projectFilePath ?? undefined,
      languages: languages.map(({ code }) => code),
      entries,
    }),
  );
  if (!answer.success) {
    design.addLog(textNow('i18nPanel.exportFailed', { error: answer.error }), 'error');
    return undefined;
  }
  design.addLog(textNow('i18nPanel.exportSuccess', { path: answer.filePath }), 'info');
  return answer.filePath;
}
