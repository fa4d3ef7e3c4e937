import { freeName } from '../naming/free-name.ts';
import type { TimerDef } from '../timers/timer-def.ts';

/** What the generated code calls a timer. */
export interface TimerHandleNames {
  readonly timer: TimerDef;
  readonly fieldName: string;
  readonly handleName: string;
  readonly callbackName: string;
}

/** Global timers have variables and functions that begin with their name: "alarm" has "alarm_stop". */
const globalSuffixes = ['', '_cb', '_create', '_start', '_stop'];

/** The names of one screen's timers or, with the prefix "ui", of the global ones. */
export function nameTimerHandles(
  prefix: string,
  timers: readonly TimerDef[] = [],
): TimerHandleNames[] {
  const taken = new Set<string>();
  const ownNames = (name: string, { repeatCount = 0 }: TimerDef) => {
    if (prefix !== 'ui') return [name];
    const suffixes = repeatCount > 0 ? [...globalSuffixes, '_left'] : globalSuffixes;
    return suffixes.map((suffix) => `${name}${suffix}`);
  };
  return timers.map((timer) => {
    const fieldName = freeName(toFieldName(timer.varName), (name) =>
      ownNames(name, timer).some((own) => taken.has(own)),
    );
    for (const own of ownNames(fieldName, timer)) taken.add(own);
    const handleName = `${prefix}_timer_${fieldName}`;
    return { timer, fieldName, handleName, callbackName: `${handleName}_cb` };
  });
}

function toFieldName(varName: string): string {
  const name = varName.replace(/[^A-Za-z0-9_]/g, '_') || 'timer';
  return name.replace(/^(?=[0-9])/, 't_');
}
