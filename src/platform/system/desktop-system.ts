import { existsSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { HostResult } from '../../bridge/host-result.ts';
import type { AppLogWriter } from '../log/push-log.ts';
import type { Command, Processes } from '../processes/processes.ts';
import type { System } from './system.ts';

export function desktopSystem(
  processes: Processes,
  appLog: AppLogWriter,
  platform: NodeJS.Platform = process.platform,
): System {
  const opener = openers[platform === 'win32' ? 'windows' : 'linux'];
  const openPath = async (path: string): Promise<HostResult> =>
    existsSync(path)
      ? open(processes, opener(resolve(path)))
      : { success: false, error: `not found: ${path}` };
  return {
    openPath,
    showInFolder: (path) => openPath(dirname(path)),
    async openLink(address) {
      const link = URL.parse(address);
      if (link && linkProtocols.includes(link.protocol)) {
        return open(processes, opener(link.href));
      }
      const message = `refused to open a link of the kind "${link?.protocol ?? 'unknown'}"`;
      appLog.write({ level: 'warn', source: 'app', proc: 'main', message });
      return { success: false, error: message };
    },
  };
}

// Other kinds, such as file: or those that a program registered, can start anything.
const linkProtocols = ['http:', 'https:', 'mailto:'];

const openers = {
  // Takes addresses and paths alike, and unlike `start` needs no shell.
  windows: (target: string): Command => ({
    file: 'rundll32.exe',
    args: ['url.dll,FileProtocolHandler', target],
  }),
  linux: (target: string): Command => ({ file: 'xdg-open', args: [target] }),
};

// Where no desktop runs, the command stays until its program ends. A refusal comes much sooner.
const patienceMs = 2000;

async function open(processes: Processes, command: Command): Promise<HostResult> {
  const { result } = processes.run(command, { isWindowed: true });
  const early = await Promise.race([result, sleep(patienceMs, undefined, { ref: false })]);
  if (!early || early.exitCode === 0) return { success: true };
  return {
    success: false,
    error: early.error ?? `no program opens this (exit code ${early.exitCode})`,
  };
}
