import { statSync } from 'node:fs';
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
  const isWindows = platform === 'win32';
  const openPath = async (path: string): Promise<HostResult> => {
    const found = statSync(path, { throwIfNoEntry: false });
    if (!found) return { success: false, error: `not found: ${path}` };
    return isWindows
      ? // Its exit code says nothing.
        processes.startDetached(explorer(resolve(path), found.isDirectory()))
      : open(processes, xdgOpen(resolve(path)));
  };
  return {
    openPath,
    showInFolder: (path) => openPath(dirname(path)),
    async openLink(address) {
      const link = URL.parse(address);
      if (link && linkProtocols.includes(link.protocol)) {
        return open(processes, (isWindows ? linkHandler : xdgOpen)(link.href));
      }
      const message = `refused to open a link of the kind "${link?.protocol ?? 'unknown'}"`;
      appLog.write({ level: 'warn', source: 'app', proc: 'main', message });
      return { success: false, error: message };
    },
  };
}

// Other kinds, such as file: or those that a program registered, can start anything.
const linkProtocols = ['http:', 'https:', 'mailto:'];

const xdgOpen = (target: string): Command => ({ file: 'xdg-open', args: [target] });

// Unlike `start` it needs no shell. It would lose letters of a path, which an address never has.
const linkHandler = (address: string): Command => ({
  file: 'rundll32.exe',
  args: ['url.dll,FileProtocolHandler', address],
});

/** Takes a comma in its argument for the end of the path, so a folder is where it starts. */
const explorer = (path: string, isFolder: boolean): Command =>
  isFolder
    ? { file: 'explorer.exe', args: ['.'], cwd: path }
    : { file: 'explorer.exe', args: [path] };

// Where no desktop runs, the command stays until its program ends. A refusal comes much sooner.
const patienceMs = 2000;

async function open(processes: Processes, command: Command): Promise<HostResult> {
  const { result } = processes.run(command, { isWindowed: true });
  const early = await Promise.race([result, sleep(patienceMs, undefined, { ref: false })]);
  if (!early || early.exitCode === 0) return { success: true };
  const reason = early.error ?? `exit code ${early.exitCode}`;
  // Named, so that the user can open it.
  return { success: false, error: `no program opens ${command.args?.at(-1)} (${reason})` };
}
