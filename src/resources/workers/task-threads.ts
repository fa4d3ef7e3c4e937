import { once } from 'node:events';
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import { limitedTo } from '../../base/limited.ts';
import type { FileJob, JobReply } from './file-tasks.ts';
import { transferablesOf } from './plain-data.ts';

// One core stays free for the host. Large images need much memory, so there is an upper limit too.
const threadCount = Math.min(4, Math.max(1, availableParallelism() - 1));

const idleMs = 30_000;

/** Has jobs done by threads that run the given program, several at a time. */
export function taskThreads(program: string): (job: FileJob) => Promise<unknown> {
  const inTurn = limitedTo(threadCount);
  const idle = new Set<Worker>();
  let rest: NodeJS.Timeout | undefined;

  function start(): Worker {
    const thread = new Worker(program);
    thread.unref();
    // Whoever waits for an answer hears of an error as well. Nobody may, and then it is no matter.
    thread.on('error', () => {});
    thread.once('exit', () => idle.delete(thread));
    return thread;
  }

  /** Threads keep the memory that they have once needed. */
  function endIdleThreadsLater(): void {
    clearTimeout(rest);
    rest = setTimeout(() => {
      for (const thread of idle) void thread.terminate();
      idle.clear();
    }, idleMs).unref();
  }

  return (job) =>
    inTurn(async () => {
      const [thread = start()] = idle;
      idle.delete(thread);
      thread.postMessage(job, transferablesOf(job));
      const [reply] = (await once(thread, 'message')) as [JobReply];
      idle.add(thread);
      endIdleThreadsLater();
      if ('error' in reply) throw new Error(reply.error);
      return reply.answer;
    });
}
