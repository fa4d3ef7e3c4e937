/*
 * Asks the host what the next code generation would change and shows the answer as a list of file
 * diffs. useChangePlan decides when to ask and keeps the latest answer. planChanges builds the
 * request from the design state and turns a name conflict or a failed host call into a plan
 * without success, so the view handles both like a failure reported by the host itself.
 */
import { RefreshCw } from 'lucide-react';
import { useEffect, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import type { ChangePlan } from '../../bridge/codegen-operations.ts';
import { namesProblem } from '../i18n/id-conflict-text.ts';
import { t, useTexts } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';
import { designStore } from '../state/design-store.ts';
import { previewRequestFromState } from '../state/snapshots.ts';
import { useDesign } from '../state/use-design.ts';
import { DiffFileSplitView } from './diff-file-split-view.tsx';
import { DiffEmptyState, DiffSummary } from './diff-notes.tsx';

/** What the next generation would change on disk. */
export function PendingChangesView() {
  const t = useTexts();
  const { plan, isPlanning, planAgain } = useChangePlan();
  const [selected, setSelected] = useState<string>();
  const refresh = (
    <button type="button" className="btn small" disabled={isPlanning} onClick={planAgain}>
      <RefreshCw className={isPlanning ? 'spinning' : ''} size={14} />
      {t('codeDiff.refresh')}
    </button>
  );
  // This check comes first because the string is truthy and would otherwise pass the next check
  // and be read as a plan.
  if (plan === 'no project') return <DiffEmptyState title={t('codeDiff.noProject')} />;
  // Seen only until the first answer arrives, since later requests leave the previous plan on
  // screen.
  if (!plan) return <DiffEmptyState title={t('codeDiff.planning')} />;
  if (!plan.success) {
    return (
      <DiffEmptyState title={t('codeDiff.planFailed', { detail: plan.error ?? '' })}>
        {refresh}
      </DiffEmptyState>
    );
  }
  const { files, modifiedByUser } = plan;
  return (
    <>
      <header className="diff-header">
        <div>
          {files.length > 0 ? <DiffSummary files={files} /> : <b>{t('codeDiff.pendingNone')}</b>}
          {refresh}
        </div>
        <p className="hint">{`${t('codeDiff.scopeHint')}\n${t('codeDiff.pendingHint')}`}</p>
        {modifiedByUser.length > 0 && (
          <p className="warn">
            {t('codeDiff.modifiedWarning', {
              count: modifiedByUser.length,
              files: modifiedByUser.join(', '),
            })}
          </p>
        )}
      </header>
      {files.length > 0 ? (
        <DiffFileSplitView files={files} selected={selected} onSelect={setSelected} />
      ) : (
        <DiffEmptyState
          title={t('codeDiff.pendingNoneTitle')}
          description={t('codeDiff.pendingNoneDescription')}
        />
      )}
    </>
  );
}

/**
 * What generating would change. Asked for when the view opens, after each generation, and on
 * demand; the last answer counts.
 */
function useChangePlan() {
  const generated = useDesign((state) => state.codegenGeneratedVersion);
  const [requests, setRequests] = useState(0);
  // The plan is stored with the run it answers, so "still planning" follows from comparing the two
  // and needs no flag of its own.
  const [done, setDone] = useState<{ run: string; plan: Plan }>();
  // Names one question: version 3 after two manual refreshes gives "3.2". A change in either part
  // runs the effect again.
  const run = `${generated}.${requests}`;
  useEffect(() => {
    // Turned off by the cleanup when the run changes or the view closes, so a slow answer to an
    // older question can't replace a newer one.
    let isLast = true;
    void planChanges().then((plan) => isLast && setDone({ run, plan }));
    return () => {
      isLast = false;
    };
  }, [run]);
  return {
    plan: done?.plan,
    isPlanning: done?.run !== run,
    planAgain: () => setRequests((count) => count + 1),
  };
}

type Plan = ChangePlan | 'no project';

async function planChanges(): Promise<Plan> {
  const request = previewRequestFromState(designStore.getState());
  if (!request) return 'no project';
  const failed = (error: string) =>
    ({ success: false, files: [], modifiedByUser: [], error }) as const;
  // Conflicting names are reported here, before the host is asked at all.
  const conflicts = namesProblem(request.project, t);
  if (conflicts) return failed(conflicts);
  try {
    return await host().codegenPlanChanges(request);
  } catch (error) {
    return failed(errorText(error));
  }
}
