import { FileInput, FileOutput } from 'lucide-react';
import { useState } from 'react';
import type { I18nEntry, I18nLanguage } from '../../model/texts/i18n-table.ts';
import { DialogFrame } from '../controls/dialog-frame.tsx';
import { NoticeDialog } from '../controls/notice-dialog.tsx';
import { SuccessWindow } from '../controls/success-window.tsx';
import { t as textNow, useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { ToolButton } from './tool-button.tsx';

/** Hands the texts to translators, and takes them back. */
export function CsvButtons() {
  const t = useTexts();
  const [exportedPath, setExportedPath] = useState<string>();
  const [doubtful, setDoubtful] = useState<DoubtfulImport>();
  const [importError, setImportError] = useState<string>();
  const isSameProject = useDesign((state) => state.projectFilePath === doubtful?.projectFilePath);
  return (
    <>
      <ToolButton
        label={t('i18nPanel.importCsv')}
        icon={<FileInput size={14} />}
        onClick={() => void importTranslationsCsv(setImportError).then(setDoubtful)}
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
      {doubtful && isSameProject && (
        <EncodingWarning
          formerEntries={doubtful.formerEntries}
          onClose={() => setDoubtful(undefined)}
        />
      )}
    </>
  );
}

/** Its texts may be garbled. */
interface DoubtfulImport {
  readonly projectFilePath: string | null;
  readonly formerEntries: readonly I18nEntry[];
}

interface EncodingWarningProps extends Pick<DoubtfulImport, 'formerEntries'> {
  readonly onClose: () => void;
}

/** No undo step reaches the texts, so this is the place to take the import back. */
function EncodingWarning({ formerEntries, onClose }: EncodingWarningProps) {
  const t = useTexts();
  const restore = () => {
    design.replaceTranslationEntries(formerEntries);
    design.addLog(t('i18nPanel.formerTextsRestored'), 'info');
    onClose();
  };
  return (
    <DialogFrame
      tone="warning"
      heading={t('i18nPanel.importEncodingWarningTitle')}
      subtext={t('i18nPanel.importEncodingWarning')}
      onCancel={onClose}
      footer={
        <>
          <button type="button" className="btn" onClick={restore}>
            {t('i18nPanel.restoreFormerTexts')}
          </button>
          <button type="button" className="btn primary" onClick={onClose}>
            {t('common.confirm')}
          </button>
        </>
      }
    />
  );
}

async function importTranslationsCsv(
  onError: (error: string) => void,
): Promise<DoubtfulImport | undefined> {
  const { projectFilePath } = designStore.getState();
  const defaultPath = projectFilePath ?? undefined;
  const answer = await askHost((api) => api.i18nImportCsv({ defaultPath }));
  if (!answer.success) {
    design.addLog(textNow('i18nPanel.importFailed', { error: answer.error }), 'error');
    if (answer.error !== 'canceled') onError(answer.error);
    return undefined;
  }
  const { kzProject, projectFilePath: presentPath } = designStore.getState();
  // The user has opened another project meanwhile.
  if (!kzProject || presentPath !== projectFilePath) return undefined;
  const { entries, suspectedBadEncoding } = answer;
  if (suspectedBadEncoding) design.addLog(textNow('i18nPanel.importEncodingWarning'), 'warn');
  design.importTranslations(entries);
  design.addLog(textNow('i18nPanel.importSuccess', { count: entries.length }), 'info');
  const codes = otherLanguages(entries, kzProject.i18n?.languages).join(', ');
  if (codes) design.addLog(textNow('i18nPanel.importedOtherLanguages', { codes }), 'warn');
  return suspectedBadEncoding
    ? { projectFilePath, formerEntries: kzProject.i18n?.entries ?? [] }
    : undefined;
}

/** Those with texts that no table shows. */
function otherLanguages(
  entries: readonly I18nEntry[],
  languages: readonly I18nLanguage[] = [],
): readonly string[] {
  const codes = new Set(entries.flatMap(({ values }) => Object.keys(values)));
  return [...codes].filter((code) => code && !languages.some((language) => language.code === code));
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
