import { chmodSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { aTempFolder } from './temp-folder.ts';

/** The application's browser as a program whose windows nobody sees. */
export function aHeadlessBrowser(): string {
  const program = join(aTempFolder(), 'browser');
  writeFileSync(
    program,
    `#!/bin/sh\nexec ${findBrowser(process.env)} --headless=new --screen-info={1280x800} "$@"`,
  );
  chmodSync(program, 0o755);
  return program;
}
