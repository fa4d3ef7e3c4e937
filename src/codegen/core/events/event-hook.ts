import { AppNotifyConflictError } from '../../../model/object-ids/app-notify-conflict-error.ts';
import {
  buildGlobalTimerCases,
  buildScreenCases,
  type CaseBlock,
} from '../../../model/object-ids/screen-cases.ts';
import type { BuildContext } from '../build-context.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import eventHookC from './event-hook.c.hbs?raw';

/** The functions that tell firmware of events and timers, and that it can replace. */
export function buildAppEventFunctions(build: BuildContext): string {
  const names = [...build.created.screens.map(({ name }) => name), 'GLOBAL'];
  const labels = names.map((name) => `case ID_${name}:`);
  const column = Math.max(...labels.map((label) => label.length)) + 1;
  const screens = collectScreens(build);
  return renderTemplate(eventHookC, {
    hasConflicts: screens === undefined,
    handlers: names.map((name) => ({ name, label: `case ID_${name}:`.padEnd(column) })),
    defaultLabel: 'default:'.padEnd(column),
    screens,
    globalCaseLines: linesOf(buildGlobalTimerCases(build.ids)),
  });
}

/**
 * The screens that tell the hook of events. Nothing for a preview whose objects the hook couldn't
 * tell apart. It never calls the hook.
 */
function collectScreens({ created, ids, isPreview }: BuildContext) {
  if (isPreview && ids.conflicts.length > 0) return undefined;
  try {
    return created.screens.map(({ name }) => ({
      name,
      caseLines: linesOf(buildScreenCases(created, name, ids)),
    }));
  } catch (error) {
    if (isPreview && error instanceof AppNotifyConflictError) return undefined;
    throw error;
  }
}

function linesOf(blocks: readonly CaseBlock[]): string[] {
  return blocks.flatMap(({ lines }) => lines);
}
