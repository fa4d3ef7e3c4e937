/*
 * Writes the `case` blocks of C code that firmware fills in to answer the events of a screen and
 * the timers. `collectHookCases` supplies what arrives under each ID, `branchLines` turns its
 * events into an if/else chain, and `caseBlock` wraps this in the label and the `break`. The
 * comments inside a branch tell apart the events that LVGL reports under the same code. Nothing is
 * written to disk; callers get the lines with their indentation.
 */
import type { EventQueries } from '../lvgl/event-queries.ts';
import { profileEventQueries } from '../lvgl/profiles.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { componentInstanceType } from '../widgets/widget-node.ts';
import { distinctEventCodes, type EventSource, gestureDirections } from './event-codes.ts';
import { codeCondition, subItemCondition } from './event-conditions.ts';
import { collectHookCases, type HookCase } from './hook-cases.ts';
import type { UiIdEntry, UiIdTable } from './ui-id-table.ts';

/** The frame into which firmware writes its answer to one object. */
export interface CaseBlock {
  readonly id: UiIdEntry;
  /** With the indentation that they have in the event hook. */
  readonly lines: readonly string[];
}

/** One block for all that a screen tells the event hook of. Throws an `AppNotifyConflictError`. */
export function buildScreenCases(
  project: ProjectDocument,
  screenName: string,
  ids: UiIdTable,
): CaseBlock[] {
  const queries = profileEventQueries(project.lvglVersion);
  return collectHookCases(project, screenName, ids).map((hookCase) =>
    caseBlock(hookCase.id, describeMember(hookCase), branchLines(hookCase, queries)),
  );
}

export function buildGlobalTimerCases({ entries }: UiIdTable): CaseBlock[] {
  return entries
    .filter(({ kind }) => kind === 'global-timer')
    .map((id) => caseBlock(id, 'timer; t is the timer handle'));
}

function caseBlock(id: UiIdEntry, comment: string, branches: readonly string[] = []): CaseBlock {
  // Without branches, as for a timer, the body is just the `break;`.
  const body = [...branches, 'break;'].map((line) => `        ${line}`);
  return { id, lines: [`    case ${id.name}:  /* ${comment} */`, ...body] };
}

function describeMember({ id, member, widgetType }: HookCase): string {
  if (id.kind === 'screen') return 'the screen itself; the return value is ignored';
  if (id.kind === 'screen-timer') return `timer: ui->${member}; t is the timer handle`;
  if (id.kind === 'component-trigger') return `component trigger: ui->${member}`;
  return `${widgetType === componentInstanceType ? 'component instance: ' : ''}ui->${member}`;
}

/** A branch for each code, with what tells the events of this code apart. */
function branchLines(hookCase: HookCase, queries: EventQueries): string[] {
  // Sources are grouped by registered code, since a second test for the same code in the chain
  // would never be reached. Gestures to the left and to the top thus become one branch for
  // `LV_EVENT_GESTURE` with two comments.
  const branches = distinctEventCodes(hookCase.sources).flatMap((code, index) => {
    const sources = hookCase.sources.filter(({ eventCode }) => eventCode === code);
    const comments = sources.flatMap((source) => sourceComments(source, hookCase, queries));
    // From the second branch on, the line also closes the one before it; the last one is closed
    // after the loop.
    return [
      `${index === 0 ? '' : '} else '}if (code == ${code}) {`,
      ...[...new Set(comments)].map((comment) => `    /* ${comment} */`),
    ];
  });
  return branches.length > 0 ? [...branches, '}'] : [];
}

function sourceComments(
  source: EventSource,
  { id, widgetType = '' }: HookCase,
  queries: EventQueries,
): string[] {
  const { logicalCode, eventCode, buttonIndex } = source;
  const comments: string[] = [];
  if (id.kind === 'screen' && eventCode === 'LV_EVENT_DELETE') {
    comments.push(
      'handles are still valid here; the screen struct is cleared after this returns, do not keep them',
    );
  }
  // A condition already names the configured event, so the remark about a differing code is needed
  // only when there is none.
  const condition = codeCondition(source, 'obj', queries);
  if (condition) comments.push(`${eventName(logicalCode)}: ${condition}`);
  else if (logicalCode !== eventCode) {
    comments.push(`configured as ${logicalCode} in the designer, registered as ${eventCode}`);
  }
  // Compared with undefined because 0 is a valid index. The number is written even when no
  // condition is known for this widget type.
  if (buttonIndex !== undefined) {
    const item = subItemCondition(widgetType, buttonIndex, 'obj', queries);
    comments.push(`sub-item ${buttonIndex}${item ? `: ${item}` : ''}`);
  }
  return comments;
}

/** "gesture left", "checked" */
function eventName(code: string): string {
  const direction = gestureDirections.get(code)?.replace('LV_DIR_', 'GESTURE_');
  // `LV_DIR_LEFT` becomes `GESTURE_LEFT` and then "gesture left"; a code without a direction, such
  // as `LV_EVENT_CHECKED`, just loses its prefix.
  return (direction ?? code.replace('LV_EVENT_', '')).toLowerCase().replace('_', ' ');
}
