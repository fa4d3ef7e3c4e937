/*
 * Connects the host's image handlers to fake dialogs, which close unanswered, and to a fake
 * system, on which everything opens.
 */
import { imageHandlers } from '../resources/images/image-handlers.ts';
import { imageTasks } from '../resources/images/image-tasks.ts';
import { fileTaskRunner } from '../resources/workers/file-task-runner.ts';
import type { FileTask } from '../resources/workers/file-tasks.ts';
import { fakeDialogs } from './fake-dialogs.ts';
import { fakeSystem } from './fake-system.ts';

/**
 * Widened to string keys, so that a lookup may give undefined, which the optional call below
 * passes over.
 */
const tasks: Readonly<Record<string, FileTask>> = imageTasks;

/** What the host does with images, in this thread and each time anew. */
export const imageService = imageHandlers({
  dialogs: fakeDialogs(),
  system: fakeSystem(),
  runImageTask: fileTaskRunner(async ({ task, file, request }) =>
    tasks[task]?.(file, request as never),
  ),
  buildFileHeader: (name) => `/* ${name} */`,
});
