import type { ChildProcess } from 'node:child_process';
import {
  type MessageFromWorker,
  type MessageToWorker,
  workerLifecycleId,
  type WorkerReply,
  type WorkerSignal,
} from './worker-messages.ts';

const workerHeartbeatMs = 5000;

// A host that was busy for long sends the next ping before it reads the answer to the last one.
const toleratedPings = 2;

export interface WorkerEvents {
  onSignal?(signal: WorkerSignal['data']): void;
  onExit(code: number | null, signal: string | null): void;
}

/** One worker process: matches its replies to the requests, and ends it when it hangs. */
export class WorkerConnection<Request extends object> {
  readonly #child: ChildProcess;
  readonly #name: string;
  readonly #events: WorkerEvents;
  readonly #pending = new Map<number, PendingRequest>();
  readonly #heartbeat: NodeJS.Timeout;
  #lastRequestId = 0;
  #unansweredPings = 0;

  /** The name is for messages about it. */
  constructor(child: ChildProcess, name: string, events: WorkerEvents) {
    this.#child = child;
    this.#name = name;
    this.#events = events;
    this.#heartbeat = setInterval(() => this.#beat(), workerHeartbeatMs);
    child.on('message', (message) => this.#receive(message as MessageFromWorker));
    child.on('exit', (code, signal) => this.#end(code, signal));
    child.on('error', () => {
      // A process that couldn't start never exits.
      if (child.pid === undefined) this.#end(null, null);
    });
  }

  /** The reply may tell of a failure. Rejects when none can come. */
  request(request: Request): Promise<WorkerReply> {
    const id = ++this.#lastRequestId;
    return new Promise((resolve, reject) => {
      this.#pending.set(id, { resolve, reject });
      this.#child.send({ ...request, id } satisfies MessageToWorker<Request>, (error) => {
        if (!error) return;
        this.#pending.delete(id);
        reject(error);
      });
    });
  }

  /** Ends the worker, whose exit is told as any other. */
  kill(): void {
    this.#child.kill('SIGKILL');
  }

  #beat(): void {
    if (!this.#child.connected || this.#child.killed) {
      this.#endWith('heartbeat detected a dead channel');
    } else if (this.#unansweredPings >= toleratedPings) {
      this.#endWith('no answer to the heartbeat');
    } else {
      this.#unansweredPings++;
      this.#child.send({ id: workerLifecycleId } satisfies MessageToWorker<Request>);
    }
  }

  #endWith(reason: string): void {
    console.error(`[${this.#name}] ${reason}, forcing exit handling`);
    this.kill();
  }

  #receive(message: MessageFromWorker): void {
    this.#unansweredPings = 0;
    if (isSignal(message)) return this.#events.onSignal?.(message.data);
    this.#pending.get(message.id)?.resolve(message);
    this.#pending.delete(message.id);
  }

  #end(code: number | null, signal: string | null): void {
    clearInterval(this.#heartbeat);
    // Its last words may arrive later, when another worker has taken over.
    this.#child.removeAllListeners('message');
    const error = new Error(`${this.#name} exited (code=${code}, signal=${signal})`);
    for (const { reject } of this.#pending.values()) reject(error);
    this.#pending.clear();
    this.#events.onExit(code, signal);
  }
}

interface PendingRequest {
  resolve(reply: WorkerReply): void;
  reject(error: Error): void;
}

const isSignal = (message: MessageFromWorker): message is WorkerSignal =>
  message.id === workerLifecycleId;
