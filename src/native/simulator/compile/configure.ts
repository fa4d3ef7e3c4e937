/*
 * Runs CMake's configure step through the caller's run function, again where needed, and answers
 * one result. A stale cache is refreshed first, either at once or after a failure whose output
 * shows it; only then are failed Ninja probes retried. Output goes to onProgress when all runs are
 * over, stdout before stderr.
 */
import type { ProcessRunResult } from '../../../platform/processes/processes.ts';
import type { OnBuildProgress } from './build-progress.ts';
import { staleCachePatterns } from './cmake-cache.ts';
import { hasFailed, joinRuns, succeeded } from './run-outcome.ts';

export interface ConfigureOptions {
  /** Throws away CMake's cache first. */
  readonly fresh?: boolean;
  /** Writes makefiles in place of Ninja's build file. */
  readonly makefiles?: boolean;
}

type ConfigureRun = (options?: ConfigureOptions) => Promise<ProcessRunResult>;

/** CMake's configure step, repeated for the two troubles that it can get over. */
export async function configure(
  run: ConfigureRun,
  isCacheStale: boolean,
  onProgress: OnBuildProgress,
): Promise<ProcessRunResult> {
  const refresh = () => {
    onProgress({ kind: 'cache-refresh-start' });
    return run({ fresh: true });
  };
  const first = await (isCacheStale ? refresh() : run());
  const isRefreshedLate = !isCacheStale && isStaleCacheFailure(first);
  // The first run's output tells why the cache was refreshed, so it stays in front of the
  // second's.
  const second = isRefreshedLate ? joinRuns(first, await refresh()) : first;
  const result = await recoverFromNinjaProbeFailure(second, run);

  onProgress({ kind: 'process-output', chunk: result.stdout });
  onProgress({ kind: 'process-output', chunk: result.stderr });
  if (succeeded(result) && (isCacheStale || isRefreshedLate)) {
    onProgress({ kind: 'cache-refresh-success' });
  }
  return result;
}

function isStaleCacheFailure(result: ProcessRunResult): boolean {
  const text = `${result.stdout}\n${result.stderr}\n${result.error ?? ''}`;
  return hasFailed(result) && staleCachePatterns.some((pattern) => pattern.test(text));
}

const ninjaProbeRetries = 6;

/**
 * Up to 6 plain retries, then one run with makefiles, which need no Ninja. That one is fresh
 * because CMake refuses another generator than its cache names. A result without this failure
 * comes back untouched.
 */
async function recoverFromNinjaProbeFailure(
  failed: ProcessRunResult,
  run: ConfigureRun,
): Promise<ProcessRunResult> {
  let result = failed;
  for (let retry = 0; retry < ninjaProbeRetries && isNinjaProbeFailure(result); retry++) {
    result = await run();
  }
  return isNinjaProbeFailure(result) ? run({ fresh: true, makefiles: true }) : result;
}

/** CMake asks Ninja for its version, and on a busy machine sometimes gets an empty answer. */
export function isNinjaProbeFailure(result: ProcessRunResult): boolean {
  const text = `${result.stdout}\n${result.stderr}`;
  // Matches empty parentheses only: a Ninja that is truly too old has its version there and isn't
  // retried.
  return hasFailed(result) && /detected version of Ninja \(\) is less than/i.test(text);
}
