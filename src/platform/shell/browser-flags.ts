import type { ShellOptions } from './shell.ts';

export const browserFlags = ({ url, place, dataDir }: ShellOptions): string[] => [
  `--app=${url}`,
  `--user-data-dir=${dataDir}`,
  // Never a debugging port: it has no password.
  '--remote-debugging-pipe',
  `--window-size=${place.width},${place.height}`,
  `--window-position=${place.x},${place.y}`,
  ...quietFlags,
  ...awakeFlags,
  ...sameProcessFlags,
  // Chromium refuses to run as root inside its sandbox. The second flag hides its warning.
  ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
];

// Nothing that a browser would ask, offer or fetch by itself.
const quietFlags = [
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-quic',
  // The desktop's keyring would ask for its password.
  '--password-store=basic',
];

// An assistant goes on working while the window is minimised.
const awakeFlags = [
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
];

// On Windows a browser may start itself once more, Edge without a compatibility layer and Chrome
// without an administrator's rights. The second one would know nothing of the pipe.
const sameProcessFlags = ['--edge-skip-compat-layer-relaunch', '--do-not-de-elevate'];
