import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'vitest';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { buildProgram, canBuildPrograms, type ProgramKind } from './build-program.ts';

const canMeasure =
  canBuildPrograms &&
  ['arm-none-eabi-gcc', 'qemu-arm'].every((tool) => existsSync(join('/usr/bin', tool)));
if (!canMeasure) console.warn('Skipped: measuring memory needs a compiler for ARM and an emulator');

/** Skipped where the program can't be built or run. The first one on a machine waits for LVGL. */
export function testWithEmulator(name: string, run: () => Promise<void>): void {
  test.skipIf(!canMeasure)(name, { timeout: 900_000 }, run);
}

export interface MeasuredMemory {
  /** What LVGL takes without a project. */
  readonly lvgl: number;
  readonly screen: number;
}

/** Shows each screen of a project on an emulated chip, and asks LVGL how many bytes it takes. */
export async function measureScreens(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
): Promise<readonly MeasuredMemory[]> {
  const { lvgl, ...settings } = createDefaultSystemSettings();
  const systemSettings = { ...settings, lvgl: { ...lvgl, memSizeKb: 4096 } };
  const program = await buildProgram(measured, { ...project, systemSettings }, fields);
  return Promise.all(
    project.screens.map(async ({ name }) => {
      const { stdout, stderr, error } = await program([name]);
      const [lvgl, screen] = stdout.split(' ').map(Number);
      if (lvgl === undefined || screen === undefined) throw new Error(stderr || error);
      return { lvgl, screen };
    }),
  );
}

const measured: ProgramKind = {
  name: 'measured',
  main: join(import.meta.dirname, 'measure-memory.cpp'),
  compiler: 'arm-none-eabi-gcc -mcpu=cortex-a7 -mthumb --specs=rdimon.specs',
  emulator: 'qemu-arm',
};
