/*
 * Walks through the screens of the sample project under a sanitizer; any output besides `done`
 * fails the test.
 */
import { expect } from 'vitest';
import { testWithSanitizer, walkThroughScreens } from '../../testing/run-sanitized.ts';
import { sampleInputs, sampleProject } from '../../testing/sample-project.ts';

testWithSanitizer('screens come and go without a memory error', async () => {
  expect(await walkThroughScreens(sampleProject(), await sampleInputs())).toBe('done\n');
});
