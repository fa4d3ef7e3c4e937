import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';

export interface StartedHost {
  /** Opens the editor page once. */
  readonly address: string;
  readonly host: ChildProcess;
}

/** Starts the built host as on a machine without a display. */
export async function startHost(userData: string): Promise<StartedHost> {
  const program = join(import.meta.dirname, '..', '..', 'dist', 'host', 'host.js');
  const host = spawn(process.execPath, [program], {
    env: { ...process.env, DISPLAY: '', WAYLAND_DISPLAY: '', TARNWICK_DATA: userData },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  let printed = '';
  for (;;) {
    printed += String(await once(host.stdout, 'data'));
    const address = /http:\S+/.exec(printed)?.[0];
    if (address) return { address, host };
  }
}
