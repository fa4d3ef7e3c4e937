import { Clock, TriangleAlert } from 'lucide-react';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { collectTimerIssues } from '../../../model/timers/timer-issues.ts';
import { Section } from '../../controls/section.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';

/** An overview of a screen's timers. */
export function TimersSection({ timers }: { readonly timers: readonly TimerDef[] }) {
  const t = useTexts();
  return (
    <Section
      caption={
        <span className="check">
          <Clock size={14} />
          {t('properties.timers.title')} ({timers.length})
        </span>
      }
    >
      <ul className="timer-list">
        {timers.map((timer) => (
          <li key={timer.id}>
            <span className="cut">{timer.varName}</span>
            <span className="hint">{timerSummary(timer, t)}</span>
            {collectTimerIssues(timer, timers).length > 0 && (
              <TriangleAlert size={14} className="warn" aria-label={t('timersPanel.hasIssue')} />
            )}
          </li>
        ))}
      </ul>
    </Section>
  );
}

/** 1000ms · forever · This screen only */
function timerSummary({ periodMs, repeatCount, activeOnly }: TimerDef, t: Lookup): string {
  const repeat = repeatCount
    ? t('properties.timers.summaryRepeat', { count: repeatCount })
    : t('properties.timers.summaryForever');
  const mode = t(activeOnly ? 'properties.timers.modeActive' : 'properties.timers.modeAlways');
  return `${periodMs}ms · ${repeat} · ${mode}`;
}
