import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { ImportReport, ImportReview } from '../../bridge/plugin-operations.ts';
import { askHost, logFailure } from '../state/ask-host.ts';

/** What the conversion of the open project has reported, and how far the user got with it. */
export interface OpenReport {
  readonly projectDir: string;
  readonly report: ImportReport;
  readonly review: ImportReview;
}

/** The open report outlives the panel, or another tab would cost the user the last changes. */
const reportStore = createStore<{ readonly open?: OpenReport }>(() => ({}));

export const useOpenReport = () => useStore(reportStore, ({ open }) => open);
export const useHasReport = () => useStore(reportStore, ({ open }) => open !== undefined);

/** Shows the report of a project, if it has one, until the returned function is called. */
export function followReport(projectDir: string): () => void {
  let isFollowed = true;
  void askHost((api) => api.appWizardReadReport({ projectDir })).then((answer) => {
    if (!isFollowed || !answer.success || !answer.report || !answer.review) return;
    const { report, review } = answer;
    reportStore.setState({ open: { projectDir, report, review } });
  });
  return () => {
    isFollowed = false;
    void saveReview();
    reportStore.setState({ open: undefined });
  };
}

const reviewSaveDebounceMs = 500;
let saving: ReturnType<typeof setTimeout> | undefined;

export function changeReview(changes: Partial<ImportReview>): void {
  reportStore.setState(({ open }) => ({
    open: open && { ...open, review: { ...open.review, ...changes } },
  }));
  clearTimeout(saving);
  saving = setTimeout(saveReview, reviewSaveDebounceMs);
}

/** Saves the review at once, when something of it is still to be saved. */
export async function saveReview(): Promise<void> {
  const { open } = reportStore.getState();
  if (saving === undefined || !open) return;
  clearTimeout(saving);
  saving = undefined;
  const { projectDir, review } = open;
  const answer = await askHost((api) => api.appWizardSaveReview({ projectDir, review }));
  if (!answer.success) logFailure('importReportPanel.saveFailed', answer.error);
}
