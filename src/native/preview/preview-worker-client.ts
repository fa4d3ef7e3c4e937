import type { ForkWorker } from '../workers/fork-worker.ts';
import { WorkerConnection } from '../workers/worker-connection.ts';
import type { WorkerReply } from '../workers/worker-messages.ts';
import type { PreviewPayloads, PreviewRequest } from './preview-requests.ts';

const previewRequestTimeoutMs = 10_000;

/** Talks to the process in which the preview's library lives. */
export class PreviewWorkerClient {
  readonly #fork: ForkWorker;
  readonly #onExit: () => void;
  readonly #timeoutMs: number;
  #worker?: WorkerConnection<PreviewRequest>;

  constructor(fork: ForkWorker, onExit: () => void, timeoutMs = previewRequestTimeoutMs) {
    this.#fork = fork;
    this.#timeoutMs = timeoutMs;
    this.#onExit = onExit;
  }

  isRunning(): boolean {
    return this.#worker !== undefined;
  }

  /** Loads a library in place of the present one, in a new process when the old one can't. */
  async swap(library: PreviewPayloads['LOAD']): Promise<void> {
    const load = { type: 'LOAD', payload: library } as const;
    if (this.#worker) {
      const reply = await this.send(load).catch(() => undefined);
      if (reply?.success) return;
      this.stop();
    }
    this.#start();
    try {
      const reply = await this.send(load);
      if (!reply.success) throw new Error(reply.error || 'preview DLL load failed');
    } catch (error) {
      this.stop();
      throw error;
    }
  }

  /** Rejects when no reply can come. The reply may tell of a failure. */
  async send(request: PreviewRequest): Promise<WorkerReply> {
    const worker = this.#worker;
    if (!worker) throw new Error('preview worker not running');
    let timer: NodeJS.Timeout | undefined;
    const tooLate = new Promise<never>((_, reject) => {
      const error = new PreviewTimeout(`preview worker request timed out: ${request.type}`);
      timer = setTimeout(reject, this.#timeoutMs, error);
    });
    const reply = worker.request(request).catch(() => {
      const end = this.#worker === worker ? 'exited' : 'stopped';
      throw new Error(`preview worker ${end}`);
    });
    try {
      return await Promise.race([reply, tooLate]);
    } finally {
      clearTimeout(timer);
    }
  }

  stop(): void {
    const worker = this.#worker;
    this.#worker = undefined;
    worker?.kill();
  }

  #start(): void {
    const worker: WorkerConnection<PreviewRequest> = new WorkerConnection(
      this.#fork({}),
      'preview worker',
      {
        onExit: () => {
          // Whoever waits for an answer hears of it first, and may deal with it.
          setImmediate(() => {
            if (this.#worker !== worker) return;
            this.#worker = undefined;
            this.#onExit();
          });
        },
      },
    );
    this.#worker = worker;
  }
}

/** The project's code doesn't come to an end. */
export class PreviewTimeout extends Error {}
