/*
 * Answers each job message from the parent thread with one reply, which holds either the task's
 * answer or an error text.
 */
import { parentPort } from 'node:worker_threads';
import { errorText } from '../../base/error-text.ts';
import type { FileJob, FileTasks, JobReply } from './file-tasks.ts';
import { transferablesOf } from './plain-data.ts';

/** Makes this thread work for the `taskThreads` that started it. */
export function serveFileTasks(tasks: FileTasks): void {
  parentPort?.on('message', async (job: FileJob) => {
    const reply = await performJob(tasks, job);
    // The reply's whole buffers move to the parent and can't be used here afterwards.
    parentPort?.postMessage(reply, transferablesOf(reply));
  });
}

async function performJob(tasks: FileTasks, { task, file, request }: FileJob): Promise<JobReply> {
  // A failed task becomes a reply, so the thread stays alive for further jobs.
  try {
    return { answer: await tasks[task]?.(file, request as never) };
  } catch (error) {
    return { error: errorText(error) };
  }
}
