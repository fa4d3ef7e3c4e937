/*
 * Runs the worker manager and the canvas handlers against fake child processes on a fake clock, so
 * that crashes, hangs and version switches that take minutes pass at once. Each test builds a
 * host, moves the clock forward and then looks at the workers that were started, the commands they
 * got and the log keys that were told. A fake worker answers after an adjustable delay, and a test
 * provokes trouble by changing that delay or by making the worker exit. Calls that wait for an
 * answer must be started before the clock moves and awaited afterwards.
 */
import type { ChildProcess } from 'node:child_process';
import { EventEmitter } from 'node:events';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { LogEntry } from '../../bridge/log-operations.ts';
import type { MessageToWorker } from '../workers/worker-messages.ts';
import { canvasHandlers } from './canvas-handlers.ts';
import type { CanvasRequest } from './canvas-worker.ts';
import { DllWorkerManager } from './dll-worker-manager.ts';
import { startDllWorkerOnLaunch } from './worker-start.ts';
import { workerStateLog } from './worker-state-log.ts';

// The real clock comes back when a test finishes, even a failed one.
beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

/**
 * The async variant also lets promise callbacks run between timers, which the manager's awaits
 * depend on.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

const frame = { width: 1, height: 1, buffer: Uint8Array.of(1, 2, 3, 255) };

/**
 * About eleven days in milliseconds, far beyond what any test here lets pass, so such an answer
 * does not arrive.
 */
const never = 1e9;

/** Succeeds at everything, after a while. */
class FakeWorker extends EventEmitter {
  /**
   * Writable, so that a test can take it away as if the process had never come into being.
   */
  pid?: number = 1;
  connected = true;
  killed = false;
  readonly commands: string[] = [];

  constructor(
    readonly version: string | undefined,
    public answerAfterMs: number,
  ) {
    super();
    // Even the first signal waits for a timer, which gives the manager time to attach its
    // listeners after the constructor returns.
    this.#answer({ id: -1, success: true, data: { lifecycle: 'ready' } });
  }

  send(message: MessageToWorker<CanvasRequest>): void {
    let data: object = { lifecycle: 'alive' };
    if ('command' in message) {
      this.commands.push(message.command.type);
      data = message.command.type === 'GET_FRAME' ? frame : {};
    }
    this.#answer({ id: message.id, success: true, data });
  }

  /**
   * The exit follows 1 ms later, as with a real process. In between the manager still holds a
   * worker that is on its way out.
   */
  kill(): void {
    this.killed = true;
    setTimeout(() => this.exit(null, 'SIGKILL'), 1);
  }

  exit(code: number | null = 1, signal: string | null = null): void {
    // A worker can exit by a test's hand and by a kill, yet 'exit' must be emitted only once.
    if (!this.connected) return;
    this.connected = false;
    this.emit('exit', code, signal);
  }

  #answer(message: object): void {
    // The delay is read when the answer is scheduled, the connection when it is due. A later
    // change of the delay therefore leaves earlier answers alone, and whatever is still under way
    // when the worker exits is lost.
    setTimeout(() => this.connected && this.emit('message', message), this.answerAfterMs);
  }
}

/**
 * `workers` keeps every worker in the order of starting, and `told` the message key of every log
 * entry sent to the window.
 */
function aHost({ answerAfterMs = 10 } = {}) {
  const workers: FakeWorker[] = [];
  const told: (string | undefined)[] = [];
  const window = { send: (_: string, entry: LogEntry) => void told.push(entry.messageKey) };
  const manager = new DllWorkerManager(
    ({ LVGL_WORKER_VERSION }) => {
      const worker = new FakeWorker(LVGL_WORKER_VERSION, answerAfterMs);
      workers.push(worker);
      return worker as unknown as ChildProcess;
    },
    workerStateLog(() => window),
  );
  const newest = () => {
    const worker = workers.at(-1);
    if (!worker) throw new Error('no worker was started');
    return worker;
  };
  return { manager, workers, newest, told, handlers: canvasHandlers(manager) };
}

/** What comes of it within 100 ms. */
async function soon<T>(work: T): Promise<Awaited<T>> {
  // The work was started by the caller already. Awaiting it before moving the clock would wait
  // forever, as no timer fires by itself.
  await pass(100);
  return await work;
}

test('a worker that keeps crashing is replaced three times, until the canvas is asked for again', async () => {
  const { manager, workers, newest, told, handlers } = aHost();
  manager.start();
  await pass(100);
  // Each replacement is ready 10 ms after the crash and then runs for less than the 60 seconds
  // that would clear the count. Crashes one to three raise it to 3, and the fourth finds the limit
  // reached.
  for (let i = 0; i < 4; i++) {
    newest().exit();
    await pass(59_000);
  }
  expect(workers).toHaveLength(4);
  expect(told.map((key) => key?.replace('logs.app.dllWorker', ''))).toEqual([
    ...['Crashed', 'Recovered', 'Crashed', 'Recovered', 'Crashed', 'Recovered'],
    ...['Crashed', 'Failed'],
  ]);

  const refused = { success: false, error: 'DLL worker not running' };
  expect(await handlers.sendToLvgl({ type: 'CLEAR_SCREEN' })).toEqual(refused);
  expect(await soon(handlers.initLvglCanvas(8, 5, 'v8.3.11'))).toEqual({ success: true });
});

test('a worker that was fine for a minute may crash three times more', async () => {
  const { manager, workers, newest } = aHost();
  manager.start();
  // Here each worker has been ready for 60,990 ms when it crashes, so the count is back at 0 every
  // time. Eight crashes leave eight replacements and the first worker.
  for (let i = 0; i < 8; i++) {
    await pass(61_000);
    newest().exit();
  }
  expect(workers).toHaveLength(9);
});

test('a worker that cannot be started counts as crashed', async () => {
  const { manager, workers, newest } = aHost();
  manager.start();
  // Without a pid the error means that no process exists. The replacement is forked in the same
  // call, so no time has to pass.
  newest().pid = undefined;
  newest().emit('error', new Error('spawn EAGAIN'));
  expect(workers).toHaveLength(2);
});

test('a worker that hangs is replaced, and the canvas is set up again', async () => {
  const { workers, newest, handlers } = aHost();
  await soon(handlers.initLvglCanvas(8, 5, 'v8.3.11'));
  // From here on neither commands nor pings are answered.
  newest().answerAfterMs = never;
  const lost = handlers.sendToLvgl({ type: 'CLEAR_SCREEN' });
  await pass(16_000);

  expect(await lost).toEqual({
    success: false,
    error: 'DLL worker exited (code=null, signal=SIGKILL)',
  });
  // The new worker gets the canvas command without anyone asking for it, but the lost CLEAR_SCREEN
  // is not repeated.
  expect(workers.map(({ commands }) => commands)).toEqual([
    ['INIT_CANVAS', 'CLEAR_SCREEN'],
    ['INIT_CANVAS'],
  ]);
});

test('the last words of a dead worker do not disturb the next one', () => {
  const { manager, newest } = aHost();
  manager.start();
  const dead = newest();
  dead.exit();
  // Emitted by hand, because the fake sends nothing after its exit. Were it still heard, the state
  // would turn to 'crashed'.
  dead.emit('message', { id: -1, success: true, data: { lifecycle: 'crashed' } });
  expect(manager.getState()).toBe('restarting');
});

test('an answer that a busy host reads late is no sign of a hanging worker', async () => {
  const { manager, workers, newest } = aHost();
  manager.start();
  await pass(4000);
  // Whatever is asked within the next two seconds is answered 5.5 seconds later, and anything
  // after that within 10 ms again.
  newest().answerAfterMs = 5500;
  await pass(2000);
  newest().answerAfterMs = 10;
  await pass(20_000);
  expect(workers).toHaveLength(1);
});

test('a worker of another LVGL version starts when the one before it has gone', async () => {
  const { manager, workers, handlers } = aHost();
  manager.start();
  await pass(100);

  // No time passes between these calls, so the first worker is still going when the wanted version
  // changes twice. Only the version wanted last is started, and both canvas requests are answered
  // by it.
  const first = handlers.initLvglCanvas(8, 5, 'v9.6.0');
  manager.start('v8.3.11');
  const second = handlers.initLvglCanvas(9, 6, 'v9.6.0');
  expect(await handlers.sendToLvgl({ type: 'CLEAR_SCREEN' })).toEqual({
    success: false,
    error: 'DLL worker is switching LVGL version',
  });
  await pass(100);

  expect([await first, await second]).toEqual([{ success: true }, { success: true }]);
  expect(workers.map(({ version, commands }) => [version, commands])).toEqual([
    ['v8.3.11', []],
    ['v9.6.0', ['INIT_CANVAS', 'INIT_CANVAS']],
  ]);
});

test('there are frames from the first canvas until it is stopped, crashes or not', async () => {
  const { newest, handlers } = aHost();
  const notRunning = { success: false, error: 'LVGL not running' };
  expect(await soon(handlers.getLvglFrame())).toEqual(notRunning);

  await soon(handlers.initLvglCanvas(1, 1, 'v8.3.11'));
  // The replacement sets the canvas up again within the same 100 ms, which is why a frame is there
  // afterwards.
  await soon(newest().exit());
  expect(await soon(handlers.getLvglFrame())).toEqual({ success: true, ...frame });

  await soon(handlers.stopLvgl());
  expect(await soon(handlers.getLvglFrame())).toEqual(notRunning);
  // A stopped canvas is forgotten, so this replacement receives no INIT_CANVAS.
  await soon(newest().exit());
  expect(newest().commands).toEqual([]);
});

test.each([
  ['ends as soon as its canvas is stopped', 10, 10],
  ['is not waited for when it hangs', never, 5000],
])('at the end of the application a worker %s', async (_, answerAfterMs, expectedMs) => {
  const { manager, workers, newest } = aHost();
  manager.start();
  await pass(100);
  newest().answerAfterMs = answerAfterMs;

  // Stopping takes as long as the answer to STOP, 10 ms, or the limit of 5000 ms when none comes.
  // The worker is killed in both cases.
  expect(await duration(manager.stopGracefully())).toBe(expectedMs);
  await pass(100);
  expect(workers.map(({ commands, killed }) => [commands, killed])).toEqual([[['STOP'], true]]);
});

// The start goes on as soon as the worker is ready, or after 5000 ms without it.
test.each([
  [400, 400],
  [never, 5000],
])(
  'a worker that is ready after %i ms holds up the start for %i',
  async (answerAfterMs, expectedMs) => {
    const { manager } = aHost({ answerAfterMs });
    expect(await duration(startDllWorkerOnLaunch(manager))).toBe(expectedMs);
  },
);

async function duration(work: Promise<void>): Promise<number> {
  const start = Date.now();
  // The end is noted at the moment the work settles. Reading the clock after `pass` would give
  // 20,000 for everything, and the work must settle within that time.
  const end = work.then(() => Date.now());
  await pass(20_000);
  return (await end) - start;
}
