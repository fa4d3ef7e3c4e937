import { readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { writeInside } from '../../../platform/files/change-inside.ts';
import type { Processes } from '../../../platform/processes/processes.ts';
import { type Toolchain, toolEnvironment } from './toolchain.ts';

/**
 * CMake's settings for a compiler whose own path holds a blank, such as "C:\Users\John Smith". GCC
 * links a manifest into each program, if it has one, and gives the linker its path without quotes.
 * The linker then looks for "C:/Users/John". A copy that GCC finds by a short path comes first.
 */
export async function manifestSettings(
  processes: Processes,
  toolchain: Toolchain,
  buildDir: string,
): Promise<readonly string[]> {
  if (!/\s/.test(toolchain.toolDir)) return [];
  const asked = await processes.run({
    file: toolchain.gccPath,
    args: [`-print-file-name=${manifest}`],
    env: toolEnvironment(toolchain),
  }).result;
  // A compiler without one answers the bare name.
  const content = await readFile(resolve(buildDir, asked.stdout.trim())).catch(() => undefined);
  if (!content) return [];
  await writeInside(buildDir, join(folder, manifest), content);
  return [`-DCMAKE_EXE_LINKER_FLAGS=${linkingDepths.map((up) => `-B${up}${folder}/`).join(' ')}`];
}

const manifest = 'default-manifest.o';
const folder = 'gcc-manifest';

/** Ninja links in the build folder, makefiles in a folder of it, and CMake's own trials below that. */
const linkingDepths = ['', '../', '../../', '../../../'];
