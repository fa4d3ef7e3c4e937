import { mkdtempSync, realpathSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { onTestFinished } from 'vitest';

/** An empty folder that goes away with the test. */
export function aTempFolder(): string {
  const folder = mkdtempSync(join(realpathSync(tmpdir()), 'tarnwick-test-'));
  // Windows deletes no open file: what the test has just let go still needs a moment to close.
  onTestFinished(() => rm(folder, { recursive: true, force: true, maxRetries: 10 }));
  return folder;
}
