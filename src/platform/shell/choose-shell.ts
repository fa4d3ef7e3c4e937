import type { Environment } from '../folders/machine.ts';
import { addressShell } from './address-shell.ts';
import { browserShell } from './browser-shell.ts';
import { findBrowser } from './find-browser.ts';
import type { OpenShell } from './shell.ts';

export interface ChosenShell {
  readonly openShell: OpenShell;
  /** No other pages are ever opened in it. */
  readonly isOwnBrowser: boolean;
}

/** A window of its own where there is a display and a browser, else an address to open. */
export function chooseShell(env: Environment, print: (line: string) => void): ChosenShell {
  const hasDisplay = process.platform === 'win32' || env.DISPLAY || env.WAYLAND_DISPLAY;
  const browser = findBrowser(env);
  if (hasDisplay && browser) return { openShell: browserShell(browser), isOwnBrowser: true };
  print(
    hasDisplay
      ? 'No Chromium, Chrome or Edge was found. TARNWICK_BROWSER can name one.'
      : 'This machine has no display.',
  );
  return { openShell: addressShell(print), isOwnBrowser: false };
}
