import { freeName } from '../naming/free-name.ts';
import type { TimerDef } from '../timers/timer-def.ts';

/** What the generated code calls a timer. */
export interface TimerHandleNames {
  readonly timer: TimerDef;
  readonly fieldName: string;
  readonly handleName: string;
  readonly callbackName: string;
}

/** The names of one screen's timers or, with the prefix "ui", of the global ones. */
export function nameTimerHandles(
  prefix: string,
  timers: readonly TimerDef[] = [],
): TimerHandleNames[] {
  const taken = new Set<string>();
  return timers.map((timer) => {
    const fieldName = freeName(toFieldName(timer.varName), (name) => taken.has(name));
    taken.add(fieldName);
    const handleName = `${prefix}_timer_${fieldName}`;
    return { timer, fieldName, handleName, callbackName: `${handleName}_cb` };
  });
}

function toFieldName(varName: string): string {
  const name = varName.replace(/[^A-Za-z0-9_]/g, '_') || 'timer';
  return name.replace(/^(?=[0-9])/, 't_');
}
