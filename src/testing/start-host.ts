import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { createFolders } from '../platform/folders/folders.ts';

export interface StartedHost {
  /** Opens the editor page once. */
  readonly address: string;
  readonly host: ChildProcess;
}

/** Starts the built host, which leaves the window to the test. Simulators need a display. */
export async function startHost(userData: string, display = ''): Promise<StartedHost> {
  const application = join(import.meta.dirname, '..', '..');
  const host = spawn(process.execPath, [join(application, 'dist', 'host', 'host.js')], {
    env: {
      ...process.env,
      DISPLAY: display,
      WAYLAND_DISPLAY: '',
      TARNWICK_BROWSER: 'none',
      TARNWICK_DATA: userData,
      TARNWICK_LVGL_REPO: 'none',
      TARNWICK_EXTERNAL: createFolders(process.env, application).external,
    },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  let printed = '';
  for (;;) {
    printed += String(await once(host.stdout, 'data'));
    const address = /http:\S+/.exec(printed)?.[0];
    if (address) return { address, host };
  }
}
