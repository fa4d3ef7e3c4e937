/*
 * Lists the timers of a screen with a short summary and an issue mark for each, and can add one.
 * The timers come in as props, and changes leave through the design store, so a new timer shows up
 * once the parent passes the updated list. Editing happens elsewhere: a click on a row focuses
 * that timer by screen and timer id, while the manage button calls focusTimer without either.
 */
import { Clock, ListTree, Plus } from 'lucide-react';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { collectTimerIssues } from '../../../model/timers/timer-issues.ts';
import { createTimer, nextTimerVarName } from '../../../model/timers/timer-rules.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { Section } from '../../controls/section.tsx';
import { TimerIssueMark } from '../../controls/timer-issue-mark.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';

export interface TimersSectionProps {
  readonly screenId: string;
  readonly timers: readonly TimerDef[];
}

/** An overview of a screen's timers. They are edited in the panel below the canvas. */
export function TimersSection({ screenId, timers }: TimersSectionProps) {
  const t = useTexts();
  // The issue check takes undefined, not null, for a missing project.
  const project = useDesign((state) => state.kzProject) ?? undefined;
  const add = () => {
    // The present list is passed in so that the new name can be chosen with regard to the names in
    // use.
    const timer = createTimer(nextTimerVarName(timers));
    // The props are readonly, so the timer is appended to a copy. The copy holds the old timers
    // too, as the list is handed over whole.
    design.updateTimers([{ ownerId: screenId, timers: [...timers, timer] }]);
    // Must come after updateTimers, since before it the store has not been given this id.
    design.focusTimer(screenId, timer.id);
  };
  return (
    <Section
      caption={
        <span className="check">
          <Clock size={14} />
          {t('properties.timers.title')}
          {timers.length > 0 && ` (${timers.length})`}
        </span>
      }
      actions={
        <>
          <IconButton label={t('properties.timers.manage')} onClick={() => design.focusTimer()}>
            <ListTree size={16} />
          </IconButton>
          <IconButton label={t('properties.timers.add')} onClick={add}>
            <Plus size={16} />
          </IconButton>
        </>
      }
    >
      {timers.length === 0 && <p className="row-note muted">{t('properties.timers.empty')}</p>}
      <ul className="link-list">
        {timers.map((timer) => (
          <li key={timer.id}>
            <button type="button" onClick={() => design.focusTimer(screenId, timer.id)}>
              <span className="cut">{timer.varName}</span>
              <span className="hint">{timerSummary(timer, t)}</span>
              <TimerIssueMark
                issues={collectTimerIssues(timer, timers, 'screen', { project, ownerId: screenId })}
              />
            </button>
          </li>
        ))}
      </ul>
    </Section>
  );
}

/** 1000ms · forever · This screen only */
function timerSummary({ periodMs, repeatCount, activeOnly }: TimerDef, t: Lookup): string {
  // Tests for truth, so 0 and a missing count both give the text for forever.
  const repeat = repeatCount
    ? t('properties.timers.summaryRepeat', { count: repeatCount })
    : t('properties.timers.summaryForever');
  // An unset activeOnly counts as false and gives the label for a timer that always runs.
  const mode = t(activeOnly ? 'properties.timers.modeActive' : 'properties.timers.modeAlways');
  return `${periodMs}ms · ${repeat} · ${mode}`;
}
