/*
 * Draws a warning triangle for a timer that has issues, and nothing for one that has none. Each
 * issue is looked up in a table of text keys, and the translated reasons become the title of the
 * icon, one to a line.
 */
import { TriangleAlert } from 'lucide-react';
import type { TimerIssue } from '../../model/timers/timer-issues.ts';
import { type TextKey, useTexts } from '../i18n/texts.ts';

/** Tells that a timer doesn't do all that is meant and, under the pointer, why. */
export function TimerIssueMark({ issues }: { readonly issues: readonly TimerIssue[] }) {
  const t = useTexts();
  if (issues.length === 0) return null;
  return (
    <TriangleAlert size={14} className="warn" aria-label={t('timersPanel.hasIssue')}>
      <title>{issues.map((issue) => t(issueTexts[issue])).join('\n')}</title>
    </TriangleAlert>
  );
}

/**
 * Typed as a `Record` over `TimerIssue`, so the compiler rejects the table when an issue is added
 * without a text.
 */
const issueTexts: Readonly<Record<TimerIssue, TextKey>> = {
  invalidName: 'properties.timers.invalidName',
  duplicateName: 'properties.timers.duplicateName',
  shadowsGlobal: 'timersPanel.issue.shadowsGlobal',
  invalidCallback: 'event.callFunction.invalid',
  incompleteAction: 'timersPanel.issue.incompleteAction',
  noAction: 'timersPanel.issue.noAction',
  actionAfterJump: 'timersPanel.issue.actionAfterJump',
  unsupportedTarget: 'timersPanel.issue.unsupportedTarget',
  noLanguages: 'timersPanel.issue.noLanguages',
  missingTarget: 'timersPanel.issue.missingTarget',
};
