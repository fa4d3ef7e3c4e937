import { spawn } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { constants, setPriority } from 'node:os';
import { join } from 'node:path';

const root = join(import.meta.dirname, '..');
const printed = ['cn', 'en'].map((language) =>
  join(root, 'shipped', 'manual', `Tarnwick_User_Manual_${language}.pdf`),
);

/** Prints the manuals when they are missing or older than their chapters. Nobody waits for it. */
export function printManualsLater() {
  if (arePrinted()) return;
  // The window comes first. An application that has ended by then leaves it to the next start.
  setTimeout(() => {
    const options = { cwd: root, detached: true, stdio: 'ignore', windowsHide: true };
    const printer = spawn(process.execPath, [join('scripts', 'manuals.mjs')], options);
    printer.on('error', () => {});
    if (printer.pid) setPriority(printer.pid, constants.priority.PRIORITY_LOW);
    printer.unref();
  }, 5_000).unref();
}

function arePrinted() {
  if (!printed.every((path) => existsSync(path))) return false;
  const time = Math.min(...printed.map((path) => statSync(path).mtimeMs));
  const chapters = join(root, 'manual');
  return readdirSync(chapters, { recursive: true }).every(
    (name) => statSync(join(chapters, name)).mtimeMs < time,
  );
}
