/*
 * Starts real Node processes that save a project over and over, kills them at random moments and
 * checks the file left behind. The saving program is a source text that is bundled once and then
 * run by several hosts side by side, each with its own project file. What a process printed tells
 * which save was the last to finish.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { build } from 'vite';
import { expect, test } from 'vitest';
import { aTempFolder } from '../testing/temp-folder.ts';

/**
 * Many screens make each save longer, which gives the kill a better chance to land inside one.
 */
const screenCount = 5000;
/**
 * Spread over 6 hosts, 24 crashes make 4 rounds for each host.
 */
const crashCount = 24;
const hostsAtOnce = 6;

interface Saved {
  readonly screens: readonly { readonly name: number }[];
}

/** Saves a project for ever. All its screens bear the number of the save, which is then printed. */
const saveForEver = `
  import { writeSync } from 'node:fs';
  import { ProjectService } from ${JSON.stringify(join(import.meta.dirname, 'project-service.ts'))};

  const projects = new ProjectService({ folders: { shipped: '.', userData: '.' } });
  for (let name = 1; ; name += 1) {
    const screens = Array.from({ length: ${screenCount} }, () => ({ name, widgets: [] }));
    await projects.save({ screens }, process.argv[2]);
    writeSync(1, name + ' ');
  }
`;

test('a host that dies while it saves leaves the old or the new project', async () => {
  const program = await bundle(saveForEver);
  const host = async () => {
    // The rounds of one host share this path, so each later program starts with the file that a
    // crash left.
    const filePath = join(aTempFolder(), 'demo.kzlvgl');
    for (let crash = 0; crash < crashCount / hostsAtOnce; crash += 1) {
      const lastSaved = await saveUntilKilled(program, filePath);
      const { screens } = JSON.parse(readFileSync(filePath, 'utf8')) as Saved;
      expect(screens).toHaveLength(screenCount);
      const numbers = [...new Set(screens.map((screen) => screen.name))];
      // A kill can land after a save but before its number is printed, so one more is right too.
      // After a printed 7, `[7]` and `[8]` pass, while a mixture such as `[7, 8]` fails.
      expect([[lastSaved], [lastSaved + 1]]).toContainEqual(numbers);
    }
  };
  await Promise.all(Array.from({ length: hostsAtOnce }, host));
}, 120_000);

/** Kills the program at some moment after its first save; answers the last number it printed. */
async function saveUntilKilled(program: string, filePath: string): Promise<number> {
  const host = spawn(process.execPath, [program, filePath], {
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  let printed = '';
  host.stdout.on('data', (text) => (printed += text));
  // Without a first number there might be no file to read yet, and nothing to compare it with.
  await once(host.stdout, 'data');
  await sleep(Math.random() * 30);
  host.kill('SIGKILL');
  // Unlike `exit`, `close` waits for the output streams to end, so no printed number is missed.
  await once(host, 'close');
  return Number(printed.trim().split(' ').at(-1));
}

/** Node runs no TypeScript by itself. */
async function bundle(source: string): Promise<string> {
  const folder = aTempFolder();
  writeFileSync(join(folder, 'program.ts'), source);
  await build({
    root: folder,
    configFile: false,
    logLevel: 'warn',
    build: { ssr: 'program.ts', rolldownOptions: { output: { entryFileNames: 'program.mjs' } } },
  });
  return join(folder, 'dist', 'program.mjs');
}
