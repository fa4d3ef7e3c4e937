/*
 * Runs a task on a file's current content and keeps the answer in memory. The file is read on
 * every call, since only its content shows whether a kept answer still holds.
 */
import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';
import { answerCache } from './answer-cache.ts';
import type { FileJob, FileTasks, RunFileTask } from './file-tasks.ts';

const keptBytes = 256 * 1024 ** 2;

const empty = new Uint8Array();

/** Reads the files and hands the work on, unless the same has been done lately. */
export function fileTaskRunner<Tasks extends FileTasks>(
  perform: (job: FileJob) => Promise<unknown>,
): RunFileTask<Tasks> {
  const remember = answerCache(keptBytes);
  const run = async (task: string, path: string, request: unknown) => {
    const bytes = isPlainFile(path) ? await readFile(path).catch(() => empty) : empty;
    const digest = createHash('sha1').update(bytes).digest('hex');
    // The path counts beside the digest because the task receives it too: equal files at two paths
    // get separate answers.
    const key = JSON.stringify([task, path, digest, request]);
    return remember(key, () => perform({ task, file: { path, bytes }, request }));
  };
  return run as RunFileTask<Tasks>;
}
