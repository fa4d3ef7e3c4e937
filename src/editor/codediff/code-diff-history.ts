import { createStore } from 'zustand/vanilla';
import type { CodeDiffRun } from '../../bridge/codegen-operations.ts';

const keptRuns = 5;

/** What the last generations wrote, newest first. It outlives the view that shows it. */
export const codeDiffHistoryStore = createStore<{ readonly runs: readonly CodeDiffRun[] }>(() => ({
  runs: [],
}));

export function addCodeDiffRun(run: CodeDiffRun): void {
  codeDiffHistoryStore.setState(({ runs }) => ({
    runs: [run, ...runs.filter(({ id }) => id !== run.id)].slice(0, keptRuns),
  }));
}

export function clearCodeDiffRuns(): void {
  codeDiffHistoryStore.setState({ runs: [] });
}
