/*
 * Checks the order, the single run and the handling of failures in shutDownOnce.
 */
import { expect, test, vi } from 'vitest';
import { shutDownOnce } from './shut-down.ts';

test('every step is taken once and in its order, also after one that failed', async () => {
  const consoleError = vi.spyOn(console, 'error').mockImplementation(() => {});
  const taken: string[] = [];
  const shutDown = shutDownOnce([
    {
      name: 'worker',
      async run() {
        // Gives 'marker' the chance to overtake if the steps were not awaited.
        await Promise.resolve();
        taken.push('worker');
        throw new Error('stuck');
      },
    },
    { name: 'marker', run: () => taken.push('marker') },
  ]);

  // Both calls share one run; a second would double the entries.
  await Promise.all([shutDown(), shutDown()]);

  expect(taken).toEqual(['worker', 'marker']);
  expect(consoleError).toHaveBeenCalledWith('[before-quit] worker failed:', new Error('stuck'));
});
