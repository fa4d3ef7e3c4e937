import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { createFolders } from '../platform/folders/folders.ts';
import { onWindows, windowsPath } from './on-windows.ts';

export interface StartedHost {
  /** Opens the editor page once. */
  readonly address: string;
  readonly host: ChildProcess;
}

export interface HostOptions {
  /** Simulators need one. */
  readonly display?: string;
  readonly system?: 'windows';
  /** Called with its first words, after which its server listens within a moment. */
  readonly onFirstWords?: () => void;
}

/** Starts the built host, which leaves the window to the test. */
export async function startHost(
  userData: string,
  { display = '', system, onFirstWords }: HostOptions = {},
): Promise<StartedHost> {
  const application = join(import.meta.dirname, '..', '..');
  const { external } = createFolders(process.env, application);
  const pathOf = system ? windowsPath : (path: string) => path;
  const program = system
    ? [onWindows, 'dist/host/host.js']
    : [join(application, 'dist', 'host', 'host.js')];
  const host = spawn(process.execPath, program, {
    env: {
      ...process.env,
      DISPLAY: display,
      WAYLAND_DISPLAY: '',
      TARNWICK_BROWSER: 'none',
      TARNWICK_DATA: pathOf(userData),
      TARNWICK_LVGL_REPO: 'none',
      TARNWICK_EXTERNAL: pathOf(external),
    },
    stdio: ['ignore', 'pipe', 'inherit'],
    // The manuals are printed while the user works, and a console would come up.
    windowsHide: true,
  });
  let printed = '';
  const end = once(host.stdout, 'end').then(() => {
    throw new Error(`the host did not start: ${printed}`);
  });
  for (;;) {
    const words = String(await Promise.race([once(host.stdout, 'data'), end]));
    if (printed === '') onFirstWords?.();
    printed += words;
    const address = /http:\S+/.exec(printed)?.[0];
    if (address) return { address, host };
  }
}
