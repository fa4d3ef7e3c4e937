import { defineConfig } from 'vitest/config';

/** What only a real browser shows. Needs a built application. */
export default defineConfig({
  test: {
    include: ['src/**/*.browser.ts'],
    testTimeout: 180_000,
    retry: 2,
    reporters: ['default', './src/testing/repeated-tests.ts'],
  },
});
