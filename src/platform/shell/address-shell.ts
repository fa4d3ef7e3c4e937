import type { OpenShell } from './shell.ts';

/** For a machine without a display: prints the address, and the user opens it in a browser. */
export const addressShell =
  (print: (line: string) => void): OpenShell =>
  async ({ onGone }) => ({
    frame: 'system',
    program: 'none (the address was printed)',
    workArea: unsupported,
    place: unsupported,
    move: unsupported,
    setMode: unsupported,
    focus: unsupported,
    call: unsupported,
    edit: unsupported,
    capture: unsupported,
    async load(url) {
      print(`Open this address in a browser on this machine: ${url}`);
    },
    async close() {
      onGone?.('closed');
    },
  });

async function unsupported(): Promise<never> {
  throw new Error('unsupported: the window belongs to a browser that the user opened');
}
