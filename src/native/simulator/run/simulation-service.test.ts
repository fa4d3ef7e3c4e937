/*
 * Drives the simulation handlers of a test host from start to end and checks their answers, the
 * status and the lines of the log. The option `run` decides how a started process ends, and
 * `started` holds the commands that were run. Ends arrive after the start has answered, so the
 * tests poll for them.
 */
import { dirname, join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ProcessRunResult } from '../../../platform/processes/processes.ts';
import { aSimulatorHost, type SimulatorHostOptions } from '../../../testing/a-simulator-host.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { linux } from '../build-machine.ts';

const executable = 'simulator/build/simulator.exe';

/**
 * The empty file is enough, as the search for the executable only checks that it exists.
 */
function aBuiltProject(options?: SimulatorHostOptions) {
  const host = aSimulatorHost(options);
  writeFiles(host.projectDir, { [executable]: '' });
  return { ...host, request: { projectPath: host.projectDir } };
}

test('one simulator runs at a time, until it is stopped', async () => {
  const { projectDir, request, handlers, started, log } = aBuiltProject();
  const path = join(projectDir, executable);

  expect(await handlers.simulationStart(request)).toEqual({ success: true });
  expect(started).toEqual([{ file: path, cwd: dirname(path) }]);
  const running = { isRunning: true, mode: 'process', executablePath: path };
  expect(handlers.simulationGetStatus()).toEqual(running);
  expect(await handlers.simulationStart(request)).toEqual({
    success: false,
    error: 'simulation already running',
  });

  expect(handlers.simulationStop()).toEqual({ success: true });
  // Stopping only cancels the process. The status changes once its result has settled, so a second
  // stop before that would still find a run.
  await expect.poll(() => handlers.simulationGetStatus()).toEqual({ isRunning: false });
  expect(handlers.simulationStop()).toEqual({
    success: false,
    error: 'simulation is not running',
  });
  // A cancelled run adds no line about its exit: what follows the stop is the refusal of the
  // second one.
  expect(log).toEqual([
    'info logs.simulation.start',
    `info logs.simulation.started ${path}`,
    'warn logs.simulation.alreadyRunning',
    'info logs.simulation.stopped',
    'warn logs.simulation.notRunning',
  ]);
});

test('whoever rests while a simulator runs hears when it ends, however it ends', async () => {
  const heard: boolean[] = [];
  const context = { onSimulation: (isRunning: boolean) => heard.push(isRunning) };
  let close = () => {};
  // Holds the process open until the test calls `close`, so that the first notice can be checked
  // on its own.
  const closed = new Promise<Partial<ProcessRunResult>>((end) => (close = () => end({})));
  const { request, handlers } = aBuiltProject({ run: () => closed, context });
  await handlers.simulationStart(request);
  expect(heard).toEqual([true]);
  close();
  await expect.poll(() => heard).toEqual([true, false]);
});

// Exit codes may come signed: -1073741819 plus 2 to the power of 32 is 0xC0000005. These requests
// name no strategy, which selects the resource messages. A failure to spawn is logged with its own
// text instead of a key.
test.each<[Partial<ProcessRunResult>, string]>([
  [{ exitCode: 1 }, 'info logs.simulation.exited 1'],
  [{ exitCode: -1073741819 }, 'error logs.simulation.crashedResource 0xC0000005'],
  [{ exitCode: 0xc00000fd }, 'error logs.simulation.crashedResource 0xC00000FD'],
  [{ exitCode: undefined, signal: 'SIGKILL' }, 'info logs.simulation.exited unknown'],
  [{ error: 'spawn EACCES' }, 'error spawn EACCES'],
])('a simulator that ends with %o is reported as "%s"', async (outcome, line) => {
  const { request, handlers, log } = aBuiltProject({ run: () => outcome });
  await handlers.simulationStart(request);
  await expect.poll(() => log.at(-1)).toBe(line);
  const status = handlers.simulationGetStatus();
  expect(status).toEqual({ isRunning: false, ended: expect.anything() });
});

// Only the lowest byte gets through, so 5 is traced back to 0xC0000005. The code 1 matches no such
// byte and stands for the stack overflow only while DISPLAY is set.
test.each([
  [5, ':1', 'error logs.simulation.crashedPerformance 0xC0000005'],
  [1, ':1', 'error logs.simulation.crashedPerformance 0xC00000FD'],
])('under Wine the code %i with the display "%s" means "%s"', async (exitCode, display, line) => {
  vi.stubEnv('DISPLAY', display);
  onTestFinished(() => void vi.unstubAllEnvs());
  // The launcher has to exist or the start throws, and the running Node executable is a file that
  // surely does.
  const machine = { ...linux, launcher: process.execPath };
  const { projectDir, request, handlers, started, log } = aBuiltProject({
    run: () => ({ exitCode }),
    context: { machine },
  });
  await handlers.simulationStart({ ...request, generationStrategy: 'performance' });

  await expect.poll(() => log.at(-1)).toBe(line);
  expect(started).toMatchObject([{ file: machine.launcher, args: [join(projectDir, executable)] }]);
});

test('what can not be started is told', async () => {
  const unbuilt = aSimulatorHost();
  expect(await unbuilt.handlers.simulationStart({ projectPath: unbuilt.projectDir })).toEqual({
    success: false,
    error: 'simulator.exe not found. Please build the project first.',
  });
  expect(unbuilt.log.at(-1)).toBe('error logs.simulation.notBuilt');

  const { request, handlers, log } = aBuiltProject({
    context: { machine: { ...linux, launcher: '/nowhere/wine' } },
  });
  // The mode is checked before the launcher and the display, so neither matters here.
  expect(await handlers.simulationStart({ ...request, mode: 'dll' })).toMatchObject({
    error: 'DLL simulation mode is not supported yet',
  });
  // With a display the start gets as far as looking for the launcher.
  vi.stubEnv('DISPLAY', ':1');
  onTestFinished(() => void vi.unstubAllEnvs());
  expect(await handlers.simulationStart(request)).toMatchObject({
    error: expect.stringMatching(/^\/nowhere\/wine not found.*packages/),
  });
  expect(log.at(-1)).toBe('error logs.simulation.failed');

  // Wine takes its time to find out: the first start sets up its own files before.
  for (const name of ['DISPLAY', 'WAYLAND_DISPLAY']) vi.stubEnv(name, '');
  // The launcher is still missing, but the display is checked first and so decides the error.
  expect(await handlers.simulationStart(request)).toMatchObject({
    error: expect.stringContaining('no display'),
  });
  // The reason stays in the status although no process was started.
  expect(handlers.simulationGetStatus()).toEqual({
    isRunning: false,
    ended: { messageKey: 'logs.simulation.noDisplay' },
  });
});

test('a window that does not respond twice in a row is reported once', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // One answer for each probe, every 500 ms: the hits go 1, 0, 1 within the first 1500 ms, then
  // reach 2 at the fourth. The fifth answer is left over, because the watch has ended by then.
  const answers = [true, false, true, true, true];
  const { request, handlers, log, started } = aBuiltProject({
    run: ({ file }) => {
      // Undefined leaves the simulator itself running, so only the task list gets scripted
      // answers.
      if (file !== 'tasklist') return undefined;
      return { stdout: answers.shift() ? '"simulator.exe","1","Console"' : 'INFO: No tasks' };
    },
  });
  await handlers.simulationStart(request);
  const hung = 'error logs.simulation.hungResource';

  await vi.advanceTimersByTimeAsync(1500);
  expect(log).not.toContain(hung);
  await vi.advanceTimersByTimeAsync(2000);
  expect(log.filter((line) => line === hung)).toHaveLength(1);
  expect(started.filter(({ file }) => file === 'tasklist')).toHaveLength(4);
});
