/*
 * Owns at most one worker process and moves through its states by what that process signals and
 * how it ends. The end of a process decides what comes next: a requested stop leads to idle or to
 * the pending version, any other end to a restart until the limit is reached. A worker counts as
 * present until its exit is reported, so stopping and switching take effect only then. Commands go
 * to the present worker, and the last successful canvas setup is remembered so that a replacement
 * can repeat it.
 */
import type { CanvasCommand, CanvasFrame } from '../../bridge/canvas-operations.ts';
import { defaultLvglVersion, resolveLvglVersion } from '../../model/lvgl/versions.ts';
import type { ForkWorker } from '../workers/fork-worker.ts';
import { WorkerConnection } from '../workers/worker-connection.ts';
import type { WorkerReply, WorkerSignal } from '../workers/worker-messages.ts';
import type { CanvasRequest } from './canvas-worker.ts';
import type { CommandOf } from './widget-calls.ts';

/**
 * Three replacements, so the fourth crash in a row is final. The count starts over once a worker
 * has been ready for the time below.
 */
const maxWorkerRestarts = 3;
const workerStableResetMs = 60_000;
const gracefulStopMs = 5000;

export type WorkerState =
  /** No worker was started yet, or it was stopped. */
  | 'idle'
  | 'loading'
  | 'ready'
  /** Ended by itself, or alive without its library. */
  | 'crashed'
  | 'restarting'
  /** Ended too often. Stays so until somebody starts it anew. */
  | 'failed';

/** Keeps the canvas worker alive, and replaces it when another LVGL version is wanted. */
export class DllWorkerManager {
  readonly #fork: ForkWorker;
  readonly #onStateChange: (state: WorkerState) => void;
  #state: WorkerState = 'idle';
  #worker?: WorkerConnection<CanvasRequest>;
  #versionId = defaultLvglVersion.id;
  /** Is started as soon as the present worker has gone. */
  #pendingVersionId?: string;
  /**
   * Tells the exit handler that the coming end is wanted and no crash.
   */
  #isStopRequested = false;
  #restartCount = 0;
  #stableTimer?: NodeJS.Timeout;
  /** The canvas that a restarted worker has to set up again. */
  #lastInitCanvas?: CommandOf<'INIT_CANVAS'>;

  constructor(fork: ForkWorker, onStateChange: (state: WorkerState) => void) {
    this.#fork = fork;
    this.#onStateChange = onStateChange;
  }

  getState(): WorkerState {
    return this.#state;
  }

  isAvailable(): boolean {
    return this.#state === 'ready';
  }

  getVersionId(): string {
    // During a switch this is already the version to come, not the one still running.
    return this.#pendingVersionId ?? this.#versionId;
  }

  /** A worker of another version makes way first. */
  start(versionId?: string): void {
    const { id } = resolveLvglVersion(versionId);
    // This is also the way out of 'failed', as a start from outside gets a fresh count of
    // restarts.
    if (!this.#worker) return this.#startWorker(id);
    // A worker that is being stopped needs a successor even when the version is the same.
    if (id === this.#versionId && !this.#isStopRequested) return;
    this.stop();
    // Must follow `stop`, which clears the pending version.
    this.#pendingVersionId = id;
    this.#setState('loading');
  }

  stop(): void {
    // Without a worker no exit would follow to reset the flag, and the next crash would pass for a
    // wanted stop.
    if (!this.#worker) return;
    this.#isStopRequested = true;
    // A plain stop also calls off a switch that is under way.
    this.#pendingVersionId = undefined;
    this.#lastInitCanvas = undefined;
    this.#worker.kill();
  }

  /** Lets the library release its display first. */
  async stopGracefully(timeoutMs = gracefulStopMs): Promise<void> {
    if (this.isAvailable()) {
      // The request rejects when the worker ends before it answers. That is ignored, so that the
      // kill below is still reached.
      const stopped = this.send({ type: 'STOP' }).catch(() => {});
      await Promise.race([
        stopped,
        new Promise((resolve) => setTimeout(resolve, timeoutMs).unref()),
      ]);
    }
    this.stop();
  }

  /** Rejects when there is no worker to answer. A command that fails is an answer. */
  async send(command: CanvasCommand): Promise<WorkerReply> {
    if (!this.#worker) throw new Error('DLL worker not running');
    if (this.#pendingVersionId) throw new Error('DLL worker is switching LVGL version');
    const reply = await this.#worker.request({ command });
    // Remembered only after success, so a setup that was refused is not repeated after a crash.
    if (reply.success && command.type === 'INIT_CANVAS') this.#lastInitCanvas = command;
    if (reply.success && command.type === 'STOP') this.#lastInitCanvas = undefined;
    return reply;
  }

  async getFrame(): Promise<CanvasFrame> {
    const reply = await this.send({ type: 'GET_FRAME' });
    if (!reply.success) throw new Error(reply.error || 'GET_FRAME failed');
    if (!isFrame(reply.data)) throw new Error('GET_FRAME response missing width/height/buffer');
    return reply.data;
  }

  #startWorker(versionId: string): void {
    this.#versionId = versionId;
    this.#pendingVersionId = undefined;
    this.#restartCount = 0;
    this.#lastInitCanvas = undefined;
    this.#setState('loading');
    this.#connect();
  }

  #connect(): void {
    const worker = this.#fork({ LVGL_WORKER_VERSION: this.#versionId });
    this.#worker = new WorkerConnection(worker, 'DLL worker', {
      // Signals come apart from replies, so they reach the state without any command being sent.
      onSignal: (signal) => this.#handleSignal(signal),
      onExit: (code, signal) => this.#handleExit(code, signal),
    });
  }

  #handleSignal({ lifecycle, error }: WorkerSignal['data']): void {
    if (lifecycle === 'alive') return;
    if (lifecycle === 'ready') return this.#handleReady();
    console.error('[DllWorkerManager] Worker reported lifecycle failure:', error);
    // No restart from here: the process may still be alive, and only its exit leads to a
    // replacement.
    this.#setState('crashed');
  }

  #handleReady(): void {
    this.#setState('ready');
    // Ready may be signalled again, and only the newest timer may clear the count.
    clearTimeout(this.#stableTimer);
    this.#stableTimer = setTimeout(() => (this.#restartCount = 0), workerStableResetMs).unref();
    if (this.#lastInitCanvas) this.#reinitCanvas(this.#lastInitCanvas);
  }

  async #reinitCanvas(command: CanvasCommand): Promise<void> {
    try {
      const reply = await this.send(command);
      // Thrown only to reach the log below. The worker stays ready, though without the canvas.
      if (!reply.success) throw new Error(reply.error);
    } catch (error) {
      console.error('[DllWorkerManager] Canvas re-init after restart failed:', error);
    }
  }

  #handleExit(code: number | null, signal: string | null): void {
    // A timer left over from the dead worker would clear the count of its successor too early.
    clearTimeout(this.#stableTimer);
    // Must come before a new worker is connected below, or the new connection would be thrown
    // away.
    this.#worker = undefined;
    if (this.#isStopRequested) {
      this.#isStopRequested = false;
      if (this.#pendingVersionId) this.#startWorker(this.#pendingVersionId);
      else this.#setState('idle');
      return;
    }
    console.error(`[DllWorkerManager] DLL worker crashed (code=${code}, signal=${signal})`);
    this.#setState('crashed');
    this.#restart();
  }

  #restart(): void {
    // With a limit of 3, the counts 0, 1 and 2 allow a restart and 3 ends in 'failed'.
    if (this.#restartCount >= maxWorkerRestarts) {
      this.#setState('failed');
      console.error('[DllWorkerManager] Max restarts reached, DLL worker disabled');
      return;
    }
    this.#restartCount++;
    this.#setState('restarting');
    const attempt = `attempt ${this.#restartCount}/${maxWorkerRestarts}`;
    console.log(`[DllWorkerManager] Restarting DLL worker (${attempt})`);
    this.#connect();
  }

  #setState(state: WorkerState): void {
    // A listener hears of changes only, and finds the new state already in place when it asks.
    if (state === this.#state) return;
    this.#state = state;
    this.#onStateChange(state);
  }
}

const isFrame = (data: Partial<CanvasFrame>): data is CanvasFrame =>
  typeof data.width === 'number' &&
  typeof data.height === 'number' &&
  data.buffer instanceof Uint8Array;
