import { readdirSync, readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { areas } from './areas.js';

// What does not know the system gives the same answers everywhere.
const knowsSystem = (path) => {
  const [area = ''] = path.split('/');
  return area === 'platform' || areas[area]?.includes('platform');
};
const tests = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .map((path) => path.replaceAll('\\', '/'))
  .filter((path) => /(?<!\.compile)\.test\.ts$/.test(path) && knowsSystem(path))
  .map((path) => `src/${path}`);

// Loading the modules takes most of the time, so the tests share them, but for those that change some.
const needsOwnModules = (path) => readFileSync(path, 'utf8').includes('vi.mock(');
const common = { testTimeout: 60_000, retry: 2, setupFiles: 'src/testing/patient-waits.ts' };

/** The unit tests that `scripts/on-windows.mjs` runs. */
export default defineConfig({
  test: {
    reporters: ['default', './src/testing/repeated-tests.ts'],
    projects: [
      {
        test: {
          ...common,
          name: 'together',
          include: tests.filter((path) => !needsOwnModules(path)),
          isolate: false,
        },
      },
      { test: { ...common, name: 'alone', include: tests.filter(needsOwnModules) } },
    ],
  },
});
