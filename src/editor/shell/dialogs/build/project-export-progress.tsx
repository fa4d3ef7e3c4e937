import { LoaderCircle } from 'lucide-react';
import { useEffect, useState } from 'react';
import { nowMs } from '../../../../base/clock.ts';
import type { ExportProgress } from '../../../../bridge/project-export-operations.ts';
import { Progress } from '../../../controls/progress.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { hostApi } from '../../../state/host-api.ts';
import { PageCover } from './page-cover.tsx';

/** Lies over the page while the project is exported. */
export function ProjectExportProgress({ generatingCode }: { readonly generatingCode: boolean }) {
  const t = useTexts();
  const progress = useExportProgress();
  const elapsed = t('projectExport.elapsed', { time: formatElapsed(useElapsedSeconds()) });
  const stage = generatingCode ? 'codegen' : progress?.stage;
  return (
    <PageCover
      text={t('projectExport.exporting')}
      icon={<LoaderCircle size={28} />}
      className="building exporting"
    >
      <Progress label={t('projectExport.exporting')} value={progress?.percent} />
      <div className="export-status muted">
        <span>{stage && t(`projectExport.stage.${stage}`)}</span>
        <span>{progress && !generatingCode ? `${progress.percent}% · ${elapsed}` : elapsed}</span>
      </div>
    </PageCover>
  );
}

function useExportProgress(): ExportProgress | undefined {
  const [progress, setProgress] = useState<ExportProgress>();
  useEffect(() => hostApi()?.onProjectExportProgress(setProgress), []);
  return progress;
}

function useElapsedSeconds(): number {
  const [startedAt] = useState(nowMs);
  const [now, setNow] = useState(startedAt);
  useEffect(() => {
    const timer = setInterval(() => setNow(nowMs()), 1000);
    return () => clearInterval(timer);
  }, []);
  return Math.floor((now - startedAt) / 1000);
}

/** Minutes and seconds, as in "01:15". */
function formatElapsed(seconds: number): string {
  const parts = [Math.floor(seconds / 60), seconds % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
