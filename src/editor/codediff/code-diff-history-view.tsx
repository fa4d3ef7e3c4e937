import { useState } from 'react';
import { useStore } from 'zustand';
import { Select } from '../controls/select.tsx';
import { useTexts, useUiLanguage } from '../i18n/texts.ts';
import { clearCodeDiffRuns, codeDiffHistoryStore } from './code-diff-history.ts';
import { DiffFileSplitView } from './diff-file-split-view.tsx';
import { DiffEmptyState, DiffSummary } from './diff-notes.tsx';

/** What each of the last generations wrote. A new one comes to the front. */
export function CodeDiffHistory() {
  const newestId = useStore(codeDiffHistoryStore, ({ runs }) => runs[0]?.id);
  return <RunView key={newestId} />;
}

function RunView() {
  const t = useTexts();
  const language = useUiLanguage();
  const runs = useStore(codeDiffHistoryStore, (history) => history.runs);
  const [selectedRun, setSelectedRun] = useState<number>();
  const [selectedFile, setSelectedFile] = useState<string>();
  const run = runs.find(({ id }) => id === selectedRun) ?? runs[0];
  if (!run) {
    return (
      <DiffEmptyState
        title={t('codeDiff.emptyTitle')}
        description={t('codeDiff.emptyDescription')}
      />
    );
  }
  const options = runs.map(({ id, generatedAt, files }) => {
    const time = new Date(generatedAt).toLocaleTimeString(language);
    const text = t('codeDiff.runOption', { time, count: files.length });
    return {
      value: String(id),
      label: id === runs[0]?.id ? `${text} · ${t('codeDiff.latest')}` : text,
    };
  });
  const selectRun = (id: string) => {
    setSelectedRun(Number(id));
    setSelectedFile(undefined);
  };
  return (
    <>
      <header className="diff-header">
        <div>
          <Select
            aria-label={t('codeDiff.runSelect')}
            value={String(run.id)}
            onChange={selectRun}
            options={options}
          />
          <DiffSummary files={run.files} />
          <span className="hint">{t('codeDiff.scopeHint')}</span>
          <button type="button" className="btn small" onClick={clearCodeDiffRuns}>
            {t('codeDiff.clear')}
          </button>
        </div>
      </header>
      {run.files.length > 0 ? (
        <DiffFileSplitView
          key={run.id}
          files={run.files}
          selected={selectedFile}
          onSelect={setSelectedFile}
        />
      ) : (
        <DiffEmptyState
          title={t('codeDiff.noChangeTitle')}
          description={t('codeDiff.noChangeDescription')}
        />
      )}
    </>
  );
}
