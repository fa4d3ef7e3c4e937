import type { Processes } from '../../../platform/processes/processes.ts';

const hangPollMs = 500;
/** One may hit a program that is busy for a moment. */
const probesForHang = 2;

/** Calls back once, when a program has stopped responding. Answers the function that ends it. */
export function watchForHang(isHung: () => Promise<boolean>, onHang: () => void): () => void {
  let hits = 0;
  let isProbing = false;
  let isOver = false;
  const end = () => {
    isOver = true;
    clearInterval(timer);
  };
  const probe = async () => {
    if (isProbing) return;
    isProbing = true;
    hits = (await isHung()) ? hits + 1 : 0;
    isProbing = false;
    if (isOver || hits < probesForHang) return;
    end();
    onHang();
  };
  const timer = setInterval(() => void probe(), hangPollMs).unref();
  return end;
}

/** Asks Windows, which watches the windows itself. */
export async function isHungProcess(
  pid: number,
  taskList: string,
  processes: Processes,
): Promise<boolean> {
  const filters = ['/FI', `PID eq ${pid}`, '/FI', 'STATUS eq NOT RESPONDING'];
  const command = { file: taskList, args: [...filters, '/FO', 'CSV', '/NH'] };
  const { exitCode, stdout } = await processes.run(command, { timeoutMs: 3000 }).result;
  return exitCode === 0 && stdout.includes(`,"${pid}",`);
}
