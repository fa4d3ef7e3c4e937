/** A file and what stands in it. One that can't be read is empty. */
export interface SourceFile {
  readonly path: string;
  readonly bytes: Uint8Array;
}

/**
 * Makes something of a file, as a request says, and looks at nothing else: the same file and
 * request give the same answer. Both travel between threads, so they are plain data.
 */
export type FileTask = (file: SourceFile, request: never) => unknown;

export type FileTasks = Readonly<Record<string, FileTask>>;

/** One piece of work on its way to the thread that does it. */
export interface FileJob {
  readonly task: string;
  readonly file: SourceFile;
  readonly request: unknown;
}

export type JobReply = { readonly answer: unknown } | { readonly error: string };

/** Runs a task for the file at a path. */
export type RunFileTask<Tasks extends FileTasks> = <Name extends keyof Tasks & string>(
  task: Name,
  path: string,
  request: Parameters<Tasks[Name]>[1],
) => Promise<Awaited<ReturnType<Tasks[Name]>>>;
