import { existsSync } from 'node:fs';
import { join } from 'node:path';

/** The program that a build of this project has left, wherever older projects put it. */
export function resolveExecutablePath(projectDir: string): string | undefined {
  return places.map((place) => join(projectDir, place)).find(existsSync);
}

const places = [
  'simulator/build/simulator.exe',
  'build/simulator.exe',
  'build/simulator/simulator.exe',
  'build/simulator/build/simulator.exe',
];
