import { errorText } from '../../../base/error-text.ts';

/** A program's whole life. Whoever started it shows the last lines that it prints. */
export async function runTool(
  usage: string,
  work: (...args: readonly string[]) => Promise<void> | undefined,
): Promise<void> {
  try {
    const running = work(...process.argv.slice(2));
    if (!running) throw new Error(`usage: ${usage}`);
    await running;
  } catch (error) {
    console.error(errorText(error));
    process.exitCode = 1;
  }
}
