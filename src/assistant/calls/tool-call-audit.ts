import { groupBy } from '../../base/lists.ts';
import type { AuditEntry, CallStats } from '../../bridge/mcp-operations.ts';

/** The last tool calls, for the user to look at. */
export class ToolCallAudit {
  readonly #capacity: number;
  readonly #sink: (entry: AuditEntry) => void;
  readonly #entries: AuditEntry[] = [];

  constructor(sink: (entry: AuditEntry) => void = () => {}, capacity = 200) {
    this.#sink = sink;
    this.#capacity = capacity;
  }

  record(entry: AuditEntry): void {
    this.#entries.push(entry);
    if (this.#entries.length > this.#capacity) this.#entries.shift();
    try {
      this.#sink(entry);
    } catch {
      // The call has been made all the same.
    }
  }

  /** Newest first. */
  recent(count = this.#capacity): readonly AuditEntry[] {
    return this.#entries.slice(-count).reverse();
  }

  stats(): CallStats {
    return computeCallStats(this.#entries);
  }
}

function computeCallStats(entries: readonly AuditEntry[]): CallStats {
  const failures = entries.filter(({ ok }) => !ok);
  const tools = [...groupBy(entries, ({ tool }) => tool)].map(([tool, calls]) => ({
    tool,
    calls: calls.length,
    failures: calls.filter(({ ok }) => !ok).length,
    avgMs: Math.round(calls.reduce((sum, { durationMs }) => sum + durationMs, 0) / calls.length),
  }));
  const errorCodes = [...groupBy(failures, ({ errorCode = 'unknown' }) => errorCode)].map(
    ([, [first, ...others]]) => ({
      code: first.errorCode ?? ('unknown' as const),
      count: others.length + 1,
    }),
  );
  return {
    total: entries.length,
    failures: failures.length,
    tools: tools.sort(
      (a, b) => b.failures - a.failures || b.calls - a.calls || a.tool.localeCompare(b.tool),
    ),
    errorCodes: errorCodes.sort((a, b) => b.count - a.count || a.code.localeCompare(b.code)),
  };
}

const maxTextLength = 40;
const maxSummaryLength = 300;
const secretNames = /token|secret|password|content|code|text|data|source|^(path|directory)$/i;

/** Short enough for a log line, and without the user's texts. */
export function summarizeToolArguments(args: unknown): string {
  if (typeof args !== 'object' || args === null) return '';
  const summary = Object.fromEntries(
    Object.entries(args).map(([name, value]) => [name, summarize(name, value)]),
  );
  const text = JSON.stringify(summary);
  return text.length > maxSummaryLength ? `${text.slice(0, maxSummaryLength)}...` : text;
}

function summarize(name: string, value: unknown): unknown {
  if (typeof value === 'string') {
    const isHidden = secretNames.test(name) || value.length > maxTextLength;
    return isHidden ? `<string:${value.length}>` : value;
  }
  if (Array.isArray(value)) return `<array:${value.length}>`;
  return typeof value === 'object' && value !== null ? '<object>' : value;
}
