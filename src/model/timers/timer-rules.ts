import { newId } from '../../base/ids.ts';
import type { EventAction } from '../events/event-action.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';
import { freeName, numberedName } from '../naming/free-name.ts';
import type { TimerDef } from './timer-def.ts';

/** Screen timers belong to one screen, global ones to the project. */
export type TimerScope = 'screen' | 'global';

export const globalTimerBaseName = 'global_timer';

export function createTimer(varName: string, scope: TimerScope = 'screen'): TimerDef {
  const timer = { id: newId(), varName, periodMs: 1000, autoStart: true, actions: [] };
  return scope === 'screen' ? { ...timer, activeOnly: true } : timer;
}

/** The base with the smallest number from 1 that no timer of the list uses. */
export function nextTimerVarName(timers: readonly TimerDef[], base = 'timer'): string {
  const taken = new Set(timers.map((timer) => timer.varName));
  return numberedName(base, (name) => taken.has(name));
}

export function uniqueTimerVarName(name: string, takenNames: ReadonlySet<string>): string {
  return freeName(name, (taken) => takenNames.has(taken));
}

export function isValidTimerName(name: string): boolean {
  return isCIdentifier(name);
}

export interface TimerPatch {
  readonly periodMs?: number;
  /** 0 or less means endless. */
  readonly repeatCount?: number;
  readonly autoStart?: boolean;
  /** Only screen timers take it. */
  readonly activeOnly?: boolean;
}

export function patchTimer(timer: TimerDef, patch: TimerPatch, scope: TimerScope): TimerDef {
  const { periodMs, repeatCount, autoStart = timer.autoStart, activeOnly } = patch;
  return {
    ...timer,
    autoStart,
    ...(periodMs !== undefined && { periodMs: wholeFromOne(periodMs) }),
    ...(repeatCount !== undefined && {
      repeatCount: repeatCount > 0 ? wholeFromOne(repeatCount) : undefined,
    }),
    ...(activeOnly !== undefined && scope === 'screen' && { activeOnly: activeOnly || undefined }),
  };
}

/** A copy for the owner of `targetSiblings`, which may be another screen. */
export function duplicateTimer(timer: TimerDef, targetSiblings: readonly TimerDef[]): TimerDef {
  const id = newId();
  const takenNames = new Set(targetSiblings.map((sibling) => sibling.varName));
  return {
    ...timer,
    id,
    varName: uniqueTimerVarName(timer.varName, takenNames),
    actions: timer.actions.flatMap((action) => duplicateAction(action, timer.id, id)),
  };
}

/** Leaves out what controls other timers, which may not exist where the copy goes. */
function duplicateAction(action: EventAction, timerId: string, copyId: string): EventAction[] {
  const copy = { ...action, id: newId() };
  if (copy.type !== 'timer-control') return [copy];
  return copy.targetTimerId === timerId ? [{ ...copy, targetTimerId: copyId }] : [];
}

function wholeFromOne(value: number): number {
  return Math.max(1, Math.round(value));
}
