import type { CompilerDiagnostic } from '../../../bridge/build-operations.ts';
import type { LogLevel } from '../../../bridge/log-operations.ts';

/** The compiler's errors and warnings that name a place in a file. */
export function parseGccDiagnostics(output: string): CompilerDiagnostic[] {
  return output.split(/\r?\n/).flatMap((line) => {
    const found = placedDiagnostic.exec(line.trim())?.groups;
    if (!found) return [];
    const { file = '', type, message = '' } = found;
    return {
      file,
      line: Number(found.line),
      column: Number(found.column),
      type: type === 'error' ? 'error' : 'warning',
      message,
    };
  });
}

const placedDiagnostic =
  /^(?<file>.+):(?<line>\d+):(?<column>\d+):\s+(?:fatal )?(?<type>error|warning):\s+(?<message>.*)$/;

/** The program that could not be written because somebody still uses it. */
export function findLockedOutputFile(output: string): string | undefined {
  return /cannot open output file\s+(\S+?):?\s+(?:Permission denied|Text file busy)/i.exec(
    output,
  )?.[1];
}

export function levelOfLine(line: string): LogLevel {
  if (/\berror\b/i.test(line)) return 'error';
  return /\bwarning:/i.test(line) ? 'warn' : 'info';
}
