/** Marks what is no request and no reply. */
export const workerLifecycleId = -1;

export type MessageToWorker<Request extends object> = WorkerRequest<Request> | WorkerPing;

type WorkerRequest<Request extends object> = Request & { readonly id: number };

/** Answered with the signal 'alive' by a worker that doesn't hang. */
interface WorkerPing {
  readonly id: typeof workerLifecycleId;
}

export const isPing = (message: MessageToWorker<object>): message is WorkerPing =>
  message.id === workerLifecycleId;

export type MessageFromWorker = WorkerReply | WorkerSignal;

export type WorkerReply =
  | { readonly id: number; readonly success: true; readonly data: object }
  | { readonly id: number; readonly success: false; readonly error: string };

export interface WorkerSignal {
  readonly id: typeof workerLifecycleId;
  readonly success: true;
  readonly data: {
    /** ready: the library is loaded. failed: it isn't. crashed: the worker is about to end. */
    readonly lifecycle: 'ready' | 'alive' | 'failed' | 'crashed';
    readonly error?: string;
  };
}
