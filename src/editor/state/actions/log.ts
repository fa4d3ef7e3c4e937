import { nowMs } from '../../../base/clock.ts';
import type { LogLevel } from '../../../bridge/log-operations.ts';
import type { DesignState } from '../design-state.ts';

const maxLogLines = 200;

export function addLog(state: DesignState, text: string, level: LogLevel = 'info'): DesignState {
  const line = `[${localTime()}] [${level.toUpperCase()}] ${text}`;
  return { ...state, logs: [...state.logs, line].slice(-maxLogLines) };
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
