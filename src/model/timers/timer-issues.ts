import {
  hasActionAfterScreenJump,
  isActionComplete,
  isActionTargetSupported,
  isLanguageSwitchValid,
} from '../events/action-checks.ts';
import { findActionProblem, isMissingTarget } from '../events/action-problems.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { TimerDef } from './timer-def.ts';
import { isValidTimerName, type TimerScope } from './timer-rules.ts';

/** What the rest of the project says about a timer. A check without its part finds nothing. */
export interface TimerContext {
  readonly globalTimers?: readonly TimerDef[];
  /** By widget id. */
  readonly widgetTypes?: ReadonlyMap<string, string>;
  /** The languages that the product can switch to. */
  readonly languageCodes?: readonly string[];
  readonly project?: ProjectDocument;
  /** The screen's id, or the one that stands for the project. */
  readonly ownerId?: string;
}

/** `siblings` are the timers of the same owner. */
export function collectTimerIssues(
  timer: TimerDef,
  siblings: readonly TimerDef[],
  scope: TimerScope = 'screen',
  context: TimerContext = {},
): TimerIssue[] {
  const subject = { timer, siblings, isScreenTimer: scope === 'screen', ...context };
  return timerIssues.filter((issue) => checks[issue](subject));
}

interface Subject extends TimerContext {
  readonly timer: TimerDef;
  readonly siblings: readonly TimerDef[];
  readonly isScreenTimer: boolean;
}

/** In the order in which the issues are listed. */
const checks = {
  invalidName: ({ timer }) => !isValidTimerName(timer.varName),
  duplicateName: ({ timer, siblings }) =>
    siblings.some(({ id, varName }) => id !== timer.id && varName === timer.varName),
  shadowsGlobal: ({ timer, isScreenTimer, globalTimers = [] }) =>
    isScreenTimer && globalTimers.some(({ varName }) => varName === timer.varName),
  invalidCallback: ({ timer }) =>
    timer.actions.some((action) => {
      const name = action.type === 'call-function' && action.functionName?.trim();
      return name && !isCIdentifier(name);
    }),
  incompleteAction: ({ timer }) => !timer.actions.every(isActionComplete),
  noAction: ({ timer }) => timer.actions.length === 0,
  actionAfterJump: ({ timer, isScreenTimer }) =>
    isScreenTimer && hasActionAfterScreenJump(timer.actions),
  unsupportedTarget: ({ timer, widgetTypes = new Map() }) =>
    !timer.actions.every((action) => isActionTargetSupported(action, widgetTypes)),
  noLanguages: ({ timer, languageCodes }) =>
    !timer.actions.every((action) => isLanguageSwitchValid(action, languageCodes)),
  missingTarget: ({ timer, project, ownerId }) =>
    project !== undefined &&
    ownerId !== undefined &&
    timer.actions.some((action) => {
      const problem = findActionProblem(project, action, { documentId: ownerId });
      return isActionComplete(action) && problem !== undefined && isMissingTarget(problem);
    }),
} satisfies Record<string, (subject: Subject) => boolean>;

export type TimerIssue = keyof typeof checks;

const timerIssues = Object.keys(checks) as readonly TimerIssue[];
