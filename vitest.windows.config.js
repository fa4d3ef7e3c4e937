import { defineConfig } from 'vitest/config';
import { areas } from './areas.js';
import { testProjects } from './scripts/vitest-projects.ts';

/** What does not know the system gives the same answers everywhere. */
function knowsSystem(path) {
  const [, area = ''] = path.split('/');
  return area === 'platform' || areas[area]?.includes('platform');
}

/** The unit tests that `scripts/on-windows.mjs` runs. */
export default defineConfig({
  test: {
    reporters: ['default', './src/testing/repeated-tests.ts'],
    projects: testProjects((path) => /(?<!\.compile)\.test\.ts$/.test(path) && knowsSystem(path), {
      test: { testTimeout: 60_000, retry: 2, setupFiles: 'src/testing/patient-waits.ts' },
    }),
  },
});
