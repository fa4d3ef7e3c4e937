/*
 * Covers the page during a project export, a build and a running simulation. `BuildCover` reads
 * the export step from the shell store and the other two states from the design store, and draws
 * the first that applies in that order. `EndButton` asks the host to stop a compilation or the
 * simulator. The cover itself goes away only when the stores change, for which `useSimulationEnd`
 * polls the host while the page is locked.
 */
import { LoaderCircle, MonitorPlay } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { Api } from '../../../../bridge/api.ts';
import type { HostResult } from '../../../../bridge/host-result.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { askHost, host } from '../../../state/ask-host.ts';
import type { CompileStage } from '../../../state/design-state.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';
import { useShell } from '../../shell-store.ts';
import { PageCover } from './page-cover.tsx';
import { ProjectExportProgress } from './project-export-progress.tsx';

/**
 * `satisfies` makes the compiler demand a text for every stage, so a new stage can't be shown
 * without one.
 */
const stageTexts = {
  codegen: 'compilerOverlay.generatingCode',
  compile: 'compilerOverlay.buildingSimulator',
  simulation: 'compilerOverlay.launchingSimulation',
} as const satisfies Record<CompileStage, string>;

/**
 * Lies over the page while something is built and while the simulator runs. It is the same cover
 * for both: between two of them the focus would get lost.
 */
export function BuildCover() {
  const t = useTexts();
  const stage = useDesign((state) => state.compileStage);
  const isSimulationLocked = useDesign((state) => state.isSimulationLocked);
  const exportStep = useShell((state) => state.exportStep);
  // Has to stand above the early returns, because React needs the same hooks in the same order on
  // each render.
  useSimulationEnd(isSimulationLocked);
  // Goes before the build stage: while an export runs, its own progress is shown even if a stage
  // is set too.
  if (exportStep) return <ProjectExportProgress generatingCode={exportStep === 'codegen'} />;
  if (stage) {
    return (
      <PageCover text={t(stageTexts[stage])} icon={<LoaderCircle size={28} />} className="building">
        {stage === 'compile' && (
          <EndButton
            label={t('compilerOverlay.cancel')}
            endingLabel={t('compilerOverlay.cancelling')}
            end={(api) => api.compilerCancel()}
          />
        )}
      </PageCover>
    );
  }
  // Neither exporting, building nor locked, so the page stays free.
  if (!isSimulationLocked) return null;
  return (
    <PageCover
      text={t('simulationLock.message')}
      icon={<MonitorPlay size={28} />}
      className="simulating"
    >
      {/* One that hangs can't be closed. */}
      <EndButton label={t('simulationLock.stop')} end={(api) => api.simulationStop()} />
    </PageCover>
  );
}

interface EndButtonProps {
  readonly label: string;
  /** Shown until it has ended. */
  readonly endingLabel?: string;
  readonly end: (api: Api) => Promise<HostResult>;
}

/**
 * Without an `endingLabel` the text stays the same and only the disabled button shows that it was
 * pressed.
 */
function EndButton({ label, endingLabel = label, end }: EndButtonProps) {
  const [isEnding, setIsEnding] = useState(false);
  // After a success the button stays disabled, since the end only shows once the stores change and
  // the cover goes. After a failure it can be pressed again.
  const press = async () => {
    setIsEnding(true);
    const answer = await askHost(end);
    if (!answer.success) setIsEnding(false);
  };
  return (
    <button type="button" className="btn small" disabled={isEnding} onClick={() => void press()}>
      {isEnding ? endingLabel : label}
    </button>
  );
}

/**
 * The first question comes after this time too, not at once, so the page is freed up to about half
 * a second after the simulator has ended, plus the time of the answer.
 */
const simulationPollMs = 500;

/** Gives the page free once the user has closed the simulator. */
function useSimulationEnd(isSimulationLocked: boolean): void {
  useEffect(() => {
    // No timer runs without a lock. When `ask` lifts it, the effect is run again: the cleanup
    // stops the old timer, and this line keeps a new one from starting.
    if (!isSimulationLocked) return;
    const ask = async () => {
      const { isRunning } = await host().simulationGetStatus();
      if (!isRunning) design.setSimulationLocked(false);
    };
    // The next answer may be better.
    const timer = setInterval(() => void ask().catch(() => {}), simulationPollMs);
    // Also stops the polling when the cover is removed while the page is still locked.
    return () => clearInterval(timer);
  }, [isSimulationLocked]);
}
