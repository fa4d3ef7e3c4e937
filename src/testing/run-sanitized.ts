import { join } from 'node:path';
import { test } from 'vitest';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { buildProgram, canBuildPrograms, type ProgramKind } from './build-program.ts';

if (!canBuildPrograms)
  console.warn("Skipped: the search for memory errors needs Linux, GCC and LVGL's sources");

/** Skipped where the program can't be built. The first one on a machine waits for LVGL. */
export function testWithSanitizer(name: string, run: () => Promise<void>): void {
  test.skipIf(!canBuildPrograms)(name, { timeout: 900_000 }, run);
}

/**
 * Builds a product for this machine, goes through its screens twice and gives back what it prints:
 * "done", or what is wrong with its memory.
 */
export async function walkThroughScreens(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
  walkEnv: Readonly<Record<string, string>> = {},
): Promise<string> {
  const program = await buildProgram(sanitized, project, fields);
  const names = project.screens.map(({ name }) => name);
  const walk = (options: string) => program(names, { ...walkEnv, ASAN_OPTIONS: options });
  const found = await walk('detect_leaks=1');
  // Under a debugger, and in some containers, nobody can look for leaks.
  const canFindLeaks = !found.stderr.includes('LeakSanitizer has encountered a fatal error');
  const { stdout, stderr, error = '' } = canFindLeaks ? found : await walk('detect_leaks=0');
  return stdout + stderr + error;
}

export const sanitized: ProgramKind = {
  name: 'sanitized',
  main: join(import.meta.dirname, 'walk-screens.c'),
  compiler: 'gcc -fsanitize=address',
  adjustLvConf: withSystemMemory,
};

/** LVGL's own memory is one array, in which nobody sees what belongs to whom. */
function withSystemMemory(lvConf: string): string {
  return lvConf
    .replace(/(?<=#define LV_MEM_CUSTOM +)0/, '1')
    .replace(/(?<=#define LV_USE_STDLIB_MALLOC +)LV_STDLIB_BUILTIN/, 'LV_STDLIB_CLIB');
}
