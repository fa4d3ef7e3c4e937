import { isRecord } from '../../base/is-record.ts';
import {
  type ProjectStateReport,
  type ToolCommandResult,
  toolErrorCodes,
} from '../../bridge/mcp-operations.ts';

// What the page sends is checked: a call that gets a wrong answer would tell the client nonsense.

export function isToolCommandResult(value: unknown): value is ToolCommandResult {
  if (!isRecord(value) || typeof value.id !== 'string' || value.id === '') return false;
  return value.ok === true || (value.ok === false && isToolError(value.error));
}

const isToolError = (error: unknown) =>
  isRecord(error) &&
  toolErrorCodes.some((code) => code === error.code) &&
  typeof error.message === 'string';

export function isProjectStateReport(value: unknown): value is ProjectStateReport {
  return (
    isRecord(value) &&
    typeof value.projectOpen === 'boolean' &&
    [value.lvglVersion, value.projectDir].every(
      (text) => text === undefined || typeof text === 'string',
    )
  );
}
