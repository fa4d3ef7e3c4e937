/*
 * Checks how the simulator is configured, compiled, cancelled, cleaned and stopped, through the
 * handlers that the host offers. Processes are faked: a test's run function may give the outcome
 * of a command, and undefined leaves it to the fake's default. The project folders are real ones
 * on disk, so tests change, move or delete files between builds to see what the next build makes
 * of them. Most expectations compare three things: the steps that were started, the lines that
 * were logged and the answer.
 */
import { existsSync, readdirSync, renameSync, rmSync, utimesSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { nowMs } from '../../base/clock.ts';
import { bringLvglSources } from '../../platform/folders/bring-lvgl-sources.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import type { Command, ProcessRunResult } from '../../platform/processes/processes.ts';
import { aSimulatorHost, type SimulatorHostOptions } from '../../testing/a-simulator-host.ts';
import { fakeProcesses } from '../../testing/fake-processes.ts';
import { aProject } from '../../testing/records.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { linux, windows } from './build-machine.ts';

/** Builds and tells what was called, and what the user heard of it. */
function aBuilder(options?: SimulatorHostOptions) {
  const host = aSimulatorHost(options);
  return {
    ...host,
    async build(projectPath = host.projectDir) {
      const before = host.started.length;
      // The host's lists go on growing over several builds. The log is emptied in place and the
      // commands are counted from before, so that steps and log tell of this build alone. The log
      // is copied below because the next build empties it again.
      host.log.length = 0;
      const answer = await host.handlers.compilerBuild({ projectPath });
      return { answer, steps: host.started.slice(before).map(stepOf), log: [...host.log] };
    },
  };
}

/**
 * Shortens a command to what the tests compare: "-G Ninja" gives "configure Ninja", with --fresh
 * as well "fresh Ninja", and --build gives "compile" whatever else is there.
 */
function stepOf({ args = [] }: Command): string {
  if (args.includes('--build')) return 'compile';
  const generator = args[args.indexOf('-G') + 1];
  return args.includes('--fresh') ? `fresh ${generator}` : `configure ${generator}`;
}

const isCompile = ({ args = [] }: Command) => args.includes('--build');
const isConfigure = (command: Command) => !isCompile(command);

test('a project is configured only when CMake has something new to see', async () => {
  const { projectDir, build } = aBuilder();
  expect((await build()).steps).toEqual(['configure Ninja', 'compile']);
  // By now there is a compiled LVGL to link.
  expect((await build()).steps).toEqual(['configure Ninja', 'compile']);
  expect((await build()).steps).toEqual(['compile']);

  // A new source file calls for a configure, as CMake has to learn of it. Other content in a known
  // file, as in the next step, is a matter for the compile alone.
  writeFiles(projectDir, { 'custom/clock.c': '' });
  expect((await build()).steps).toEqual(['configure Ninja', 'compile']);
  writeFiles(projectDir, { 'custom/clock.c': 'int hour;' });
  expect((await build()).steps).toEqual(['compile']);

  // A whole day ahead, the file is newer than the last configure however coarse the file system's
  // times are.
  const tomorrow = new Date(nowMs() + 86_400_000);
  utimesSync(join(projectDir, 'simulator/CMakeLists.txt'), tomorrow, tomorrow);
  expect((await build()).steps).toEqual(['configure Ninja', 'compile']);
});

test('a project folder that was moved is configured from scratch', async () => {
  const { projectDir, build } = aBuilder();
  await build();
  const moved = join(dirname(projectDir), 'moved');
  renameSync(projectDir, moved);

  // CMake's cache holds the absolute path of its folder and is refused elsewhere. The build
  // notices this beforehand: there is no failed configure among the steps, just the fresh one.
  expect(await build(moved)).toEqual({
    answer: { success: true, errors: [], output: '' },
    steps: ['fresh Ninja', 'compile'],
    log: [
      'info logs.compiler.start',
      'info logs.compiler.cacheStale',
      'info logs.compiler.cacheRefreshed',
      'info logs.compiler.success',
    ],
  });
});

test('a cache that only CMake finds fault with is thrown away as well', async () => {
  const complaint = 'You have changed variables that require your cache to be deleted.';
  const { build } = aBuilder({
    // Each configure that keeps the cache fails, so the build can succeed only by way of --fresh.
    run: (command) =>
      isConfigure(command) && !command.args?.includes('--fresh')
        ? { exitCode: 1, stderr: complaint }
        : undefined,
  });
  const { steps, answer } = await build();
  expect(steps).toEqual(['configure Ninja', 'fresh Ninja', 'compile']);
  // The output keeps what the failed first try said, though the build as a whole succeeded and
  // lists no errors.
  expect(answer).toEqual({ success: true, errors: [], output: complaint });
});

const probeFailure = {
  exitCode: 1,
  stderr: 'The detected version of Ninja () is less than the version of Ninja required',
};

test('makefiles take over when CMake cannot ask Ninja for its version, until the next build', async () => {
  // While this is true, every command that names Ninja fails. Makefiles don't name it and get
  // through.
  let isNinjaSilent = true;
  const { build, started } = aBuilder({
    run: (command) => (isNinjaSilent && command.args?.includes('Ninja') ? probeFailure : undefined),
  });

  const { steps, answer } = await build();
  expect(answer.success).toBe(true);
  // Ninja is tried seven times before the build gives up on it. The makefiles need a fresh start
  // because a CMake cache is bound to the generator that made it.
  expect(steps).toEqual([
    ...Array<string>(7).fill('configure Ninja'),
    'fresh MinGW Makefiles',
    'compile',
  ]);
  // The last command is the compile, so the one before it is the configure that chose the
  // makefiles.
  expect(started.at(-2)?.args?.join(' ')).toMatch(/-DCMAKE_MAKE_PROGRAM=\S+mingw32-make\.exe/);

  isNinjaSilent = false;
  // The switch isn't remembered: the next build asks for Ninja again, and fresh, since the cache
  // now belongs to the makefiles.
  expect((await build()).steps).toEqual(['fresh Ninja', 'compile']);
});

test('Ninja gets another chance when it failed to answer during the compile step', async () => {
  // There is one failure to hand out. The second compile pops undefined from the empty list and so
  // goes well.
  const failures = [probeFailure];
  const { build } = aBuilder({
    run: (command) => (isCompile(command) ? failures.pop() : undefined),
  });
  const { steps, answer } = await build();
  // The retry starts again from the configure step, not from the compile that failed.
  expect([answer.success, steps]).toEqual([
    true,
    ['configure Ninja', 'compile', 'configure Ninja', 'compile'],
  ]);
});

test('what the compiler says is shown line by line and answered as a list', async () => {
  // The lines end as on Windows. The log shows them without their line ends, while the answer's
  // output keeps the text as it came.
  const stdout = `[1/2] Building C object main.c.obj\r
main.c:3:5: warning: unused variable 'x'\r
ld: cannot open output file simulator.exe: Permission denied\r
`;
  const { build } = aBuilder({
    run: (command) => (isCompile(command) ? { exitCode: 1, stdout } : undefined),
  });
  const { answer, log } = await build();

  // Only the line with a file, a position and a kind becomes an entry. The linker's complaint has
  // none of these, so it stays in the output and gets a log line of its own that names the locked
  // file.
  expect(answer).toEqual({
    success: false,
    errors: [
      { file: 'main.c', line: 3, column: 5, type: 'warning', message: "unused variable 'x'" },
    ],
    output: stdout,
    error: 'compiler exited with code 1',
  });
  expect(log).toEqual([
    'info logs.compiler.start',
    'info [1/2] Building C object main.c.obj',
    "warn main.c:3:5: warning: unused variable 'x'",
    'info ld: cannot open output file simulator.exe: Permission denied',
    'error logs.compiler.outputLocked simulator.exe',
    'error logs.compiler.failed',
  ]);
});

test.each([
  ['demo/CMakeLists.txt', /^CMakeLists\.txt not found: /],
  ['tools/g++.exe', /^g\+\+\.exe not found: /],
  ['external/lvgl/8.3.11/lvgl-8.3.11/lvgl.h', /^LVGL source not found: /],
])('without %s nothing is started', async (missing, error) => {
  const { projectDir, build } = aBuilder();
  // Without the force option this throws when there is no such file, so a path that no longer fits
  // the host's folders fails here and not unnoticed.
  rmSync(join(dirname(projectDir), missing));

  const { answer, steps, log } = await build();

  expect(answer).toMatchObject({ success: false, error: expect.stringMatching(error) });
  // The checks come before the first process, so a missing file costs no configure.
  expect(steps).toEqual([]);
  expect(log).toEqual([
    'info logs.compiler.start',
    `error ${answer.error}`,
    'error logs.compiler.failed',
  ]);
});

test('a build that comes before LVGL does says so', async () => {
  const { projectDir, build } = aBuilder();
  const external = join(dirname(projectDir), 'external');
  rmSync(external, { recursive: true });
  // Replaced by the resolver of the faked process once that starts. Until the test calls it, LVGL
  // counts as still on its way.
  let answer: (outcome: Partial<ProcessRunResult>) => void = () => {};
  const bringing = bringLvglSources({
    folders: createFolders({ TARNWICK_EXTERNAL: external }, projectDir),
    processes: fakeProcesses(() => new Promise((resolve) => (answer = resolve))),
    log() {},
  });
  expect((await build()).log).toContain('warn logs.lvgl.tooEarly');
  // Even a failed attempt ends the wait. LVGL is still missing in the next build, but the warning
  // that it came too early no longer applies.
  answer({ error: 'no network' });
  await bringing;
  expect((await build()).log).not.toContain('warn logs.lvgl.tooEarly');
});

const headerMissing = 'main.c:1:10: fatal error: pump.h: No such file or directory';
// The advice is expected when the failure fits the folder's name: "C:/Users/John" is
// "C:/Users/John Smith" cut at its space, and a name outside ASCII goes with a compiler that fails
// its first test. A missing header or library is the project's own matter even under such a name,
// and a plain "John" gives no cause for it.
test.each([
  ['John Smith', 'ld.exe: cannot find C:/Users/John: No such file or directory', true],
  ['张伟', 'The C compiler is not able to compile a simple test program.', true],
  ['John Smith', headerMissing, false],
  ['John Smith', 'ld.exe: cannot find -lpump: No such file or directory', false],
  ['John', 'ld.exe: cannot find C:/pump/pump.o: No such file or directory', false],
])('tools of "%s" that fail with "%s" lie in the wrong place: %s', async (user, stderr, isTold) => {
  const home = join(aTempFolder(), user);
  const { cmake, gcc, gxx, ninja, make } = windows;
  // Empty files will do, as the tools are never run. They have to exist, or the build would end
  // before its first command.
  for (const name of [cmake, gcc, gxx, ninja, make]) writeFiles(home, { [`bin/${name}`]: '' });
  const { build } = aBuilder({
    run: () => ({ exitCode: 1, stderr }),
    context: { machine: { ...windows, toolDir: join(home, 'bin') } },
  });
  const advice = `error logs.compiler.toolsUnreachable ${home}`;
  expect((await build()).log.includes(advice)).toBe(isTold);
});

test('on Linux a missing compiler is told by the name of its package', async () => {
  const { build } = aBuilder({ context: { machine: { ...linux, toolDir: '/nowhere' } } });
  expect((await build()).answer.error).toContain('gcc-mingw-w64-x86-64');
});

test('missing build files are offered before the build', async () => {
  const { projectDir, build } = aBuilder({
    context: {
      inspectBuildFiles: async (folder) => ({
        filePath: join(folder, 'demo.kzlvgl'),
        data: aProject(),
        missing: ['CMakeLists.txt'],
      }),
      // Plays a user who agrees, by writing the first missing file.
      promptRestoreBuildFiles: async ({ filePath, missing: [name = ''] }) =>
        writeFiles(dirname(filePath), { [name]: '' }),
    },
  });
  // The file must really be gone, since without the restoring the build would then fail. Its
  // success shows that the files are checked after the offer.
  rmSync(join(projectDir, 'CMakeLists.txt'));
  expect((await build()).answer.success).toBe(true);
});

test('a running build refuses another one and the clean-up, and can be cancelled', async () => {
  // The process never ends by itself, which holds the build open until it is cancelled. The dialog
  // would agree to a clean-up, so the refusal below is due to the running build.
  const { projectDir, handlers, log } = aSimulatorHost({
    run: () => new Promise<ProcessRunResult>(() => {}),
    dialogs: { ask: [0] },
  });
  const request = { projectPath: projectDir };
  expect(handlers.compilerCancel()).toMatchObject({ success: false });

  const building = handlers.compilerBuild(request);
  await expect.poll(() => handlers.compilerGetStatus()).toEqual({ isRunning: true });
  const refusal = { success: false, error: 'compiler already running' };
  expect(await handlers.compilerBuild(request)).toMatchObject(refusal);
  expect(await handlers.compilerCleanCache(request)).toEqual(refusal);
  // Asked again until it succeeds, as the build may not have reached its process yet.
  await expect.poll(() => handlers.compilerCancel()).toEqual({ success: true });

  expect(await building).toMatchObject({ success: false, cancelled: true });
  expect(handlers.compilerGetStatus()).toEqual({ isRunning: false, lastResult: 'cancelled' });
  expect(log).toEqual([
    'info logs.compiler.start',
    'warn logs.compiler.alreadyRunning',
    'warn logs.compiler.cleanBlockedByBuild',
    'warn logs.compiler.cancelled',
  ]);
});

// The two cases differ in when the cancelling shows. In the first the step itself reports it,
// although its exit code is 0. In the second the step ends normally and the cancel arrives right
// after it.
test.each([
  ['ends well all the same', 'configure'],
  ['has just ended', 'compile'],
])('a cancelled build goes no further when the step %s', async (_, cancelledBy) => {
  const steps: string[] = [];
  const { projectDir, handlers } = aSimulatorHost({
    run(command) {
      steps.push(stepOf(command));
      if (cancelledBy === 'configure') return { exitCode: 0, cancelled: true };
      // Puts the cancel behind the present turn, so that the step has handed back its result by
      // then.
      queueMicrotask(() => setImmediate(() => handlers.compilerCancel()));
      return undefined;
    },
  });
  const answer = await handlers.compilerBuild({ projectPath: projectDir });
  expect(answer).toMatchObject({ success: false, cancelled: true });
  // The compile never starts, in either case.
  expect(steps).toEqual(['configure Ninja']);
});

test('a running simulator makes way for a build', async () => {
  const { projectDir, handlers, build } = aBuilder();
  await build();
  await handlers.simulationStart({ projectPath: projectDir });

  const { answer, log } = await build();

  expect(answer.success).toBe(true);
  // The simulator is stopped before the build goes on, as Windows doesn't let the file of a
  // running program be overwritten.
  expect(log).toEqual([
    'info logs.compiler.start',
    'warn logs.compiler.simulationStopped',
    'info logs.compiler.success',
  ]);
  expect(handlers.simulationGetStatus()).toEqual({ isRunning: false });
});

test('the build cache is deleted once the user agrees', async () => {
  // The dialog's answers in order: 1 declines, 0 agrees.
  const { projectDir, handlers, build, log } = aBuilder({ dialogs: { ask: [1, 0, 0] } });
  await build();
  const clean = () => handlers.compilerCleanCache({ projectPath: projectDir });

  expect(await clean()).toEqual({ success: false, cancelled: true });
  expect(existsSync(join(projectDir, 'simulator/build'))).toBe(true);
  expect(await clean()).toEqual({ success: true, removed: ['simulator/build'], failed: [] });
  // The clean-up takes the build folder alone and leaves the project's own CMakeLists.txt beside
  // it.
  expect(readdirSync(join(projectDir, 'simulator'))).toEqual(['CMakeLists.txt']);
  // Having nothing to delete counts as success, with an empty list.
  expect(await clean()).toEqual({ success: true, removed: [], failed: [] });
  // This log still holds the lines of the build and of earlier clean-ups, so just its end is
  // compared.
  expect(log.slice(-2)).toEqual([
    'info logs.compiler.cleaned simulator/build',
    'info logs.compiler.cleanNothing',
  ]);
});
