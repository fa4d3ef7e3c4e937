/*
 * Keeps the last report in a closure and passes on to the callback only what differs from it in
 * stage or percent.
 */
import type { ExportProgress, ExportStage } from '../../bridge/project-export-operations.ts';

export type ReportProgress = (stage: ExportStage, percent: number) => void;

/** Whole percents that never go down. The same is told once. */
export function createProgressReporter(
  onProgress: (progress: ExportProgress) => void,
): ReportProgress {
  let last: ExportProgress | undefined;
  return (stage, value) => {
    // After 40, a value of 12.7 stays at 40, even in a new stage; 130 becomes 100.
    const percent = Math.min(100, Math.max(last?.percent ?? 0, Math.floor(value)));
    if (last?.stage === stage && last.percent === percent) return;
    last = { stage, percent };
    onProgress(last);
  };
}
