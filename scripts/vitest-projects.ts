import { readdirSync, readFileSync } from 'node:fs';
import type { TestProjectInlineConfiguration } from 'vitest/config';

/** The modules of the page know what is open in it. */
const needsOwnModules = (path: string) =>
  /^src\/(app|editor)\//.test(path) || readFileSync(path, 'utf8').includes('vi.mock(');

/** Tests that compile C find LVGL in the compiler's cache when these are over. */
const runsFirst = (path: string) => path.endsWith('lvgl-itself.compile.test.ts');

/**
 * Loading the modules takes most of the time, so the tests share them, but for those of modules that
 * remember something, and those that put others in their place.
 */
export function testProjects(
  isWanted: (path: string) => boolean,
  { test, ...common }: TestProjectInlineConfiguration,
): TestProjectInlineConfiguration[] {
  const tests = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .map((path) => `src/${path.replaceAll('\\', '/')}`)
    .filter((path) => /\.test\.tsx?$/.test(path) && isWanted(path));
  const first = tests.filter(runsFirst);
  const alone = tests.filter(needsOwnModules);
  const together = tests.filter((path) => !first.includes(path) && !alone.includes(path));
  const project = (name: string, include: string[], settings: typeof test) => ({
    ...common,
    test: { ...test, name, include, ...settings },
  });
  const afterFirst = { sequence: { groupOrder: 1 } };
  return [
    project('first', first, {}),
    project('together', together, { ...afterFirst, isolate: false }),
    project('alone', alone, afterFirst),
  ];
}
