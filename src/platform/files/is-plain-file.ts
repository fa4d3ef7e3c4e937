import { statSync } from 'node:fs';

/** Whether something can be read to its end. Whoever opens a pipe waits for good. */
export function isPlainFile(path: string): boolean {
  try {
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
