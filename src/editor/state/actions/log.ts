import { nowMs } from '../../../base/clock.ts';
import type { LogLevel } from '../../../bridge/log-operations.ts';
import type { DesignState } from '../design-state.ts';

const maxLogLines = 200;

export function addLog(state: DesignState, text: string, level: LogLevel = 'info'): DesignState {
  const line = `[${localTime()}] [${level.toUpperCase()}] ${text}`;
  const isNextStep = isBuildStep(line) && isBuildStep(state.logs.at(-1) ?? '');
  const logs = [...(isNextStep ? state.logs.slice(0, -1) : state.logs), line];
  return { ...state, logs: logs.length > maxLogLines ? withoutOldest(logs) : logs };
}

/**
 * "-- Detecting …" of CMake, then "[12/340] Building …" or "[ 3%] Building …". As in a terminal the
 * next one takes its place: hundreds of them would push out of sight what was said of the design.
 */
const isBuildStep = (line: string): boolean =>
  /\] \[INFO\] \[compiler\] (--|\[ *\d+(\/\d+|%)\]) /.test(line);

/** Some tools have many other lines. The warnings before them would go with the first ones. */
function withoutOldest(logs: readonly string[]): readonly string[] {
  const isNote = (line: string) => line.includes('] [INFO] ');
  const isMostlyNotes = logs.filter(isNote).length > maxLogLines / 2;
  return logs.toSpliced(isMostlyNotes ? logs.findIndex(isNote) : 0, 1);
}

export function clearLog(state: DesignState): DesignState {
  return state.logs.length === 0 ? state : { ...state, logs: [] };
}

/** YYYY-MM-DD HH:MM:SS */
function localTime(): string {
  const now = new Date(nowMs());
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()];
  return `${date.map(twoDigits).join('-')} ${time.map(twoDigits).join(':')}`;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
