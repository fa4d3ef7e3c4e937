import { spawnSync } from 'node:child_process';
import { test } from 'vitest';

/** Skipped where Git isn't installed, as under Wine. */
export const testWithGit = test.skipIf(spawnSync('git', ['--version']).status !== 0);
