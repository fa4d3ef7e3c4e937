/*
 * Sets up the simulator's build handlers on a scripted Windows machine inside a temporary folder.
 * The handlers work on real files there, while the programs they start go to `fakeProcesses`,
 * where the test's `run` answers first and `defaultOutcome` otherwise. The scripted CMake writes
 * the files that a real run would leave, so one host can go through several builds in a row.
 * Commands and log lines are collected for the test to read.
 */
import { join } from 'node:path';
import type { LogEntry } from '../bridge/log-operations.ts';
import { buildHandlers, type SimulatorContext } from '../native/simulator/build-handlers.ts';
import { windows } from '../native/simulator/build-machine.ts';
import { createFolders } from '../platform/folders/folders.ts';
import type { Command, ProcessRunResult } from '../platform/processes/processes.ts';
import { type DialogScript, fakeDialogs } from './fake-dialogs.ts';
import { fakeProcesses } from './fake-processes.ts';
import { aTempFolder } from './temp-folder.ts';
import { writeFiles } from './write-files.ts';

type Outcome = Partial<ProcessRunResult>;

export interface SimulatorHostOptions {
  /** What a program does. Without an answer CMake succeeds and other programs run on. */
  readonly run?: (command: Command) => Outcome | Promise<Outcome> | undefined;
  readonly dialogs?: DialogScript;
  /** In place of a scripted Windows machine. */
  readonly context?: Partial<SimulatorContext>;
}

/** A machine with a toolchain, LVGL's sources and a project that can be built. */
export function aSimulatorHost({ run, dialogs, context }: SimulatorHostOptions = {}) {
  const folder = aTempFolder();
  const projectDir = join(folder, 'demo');
  const { cmake, gcc, gxx, ninja, make } = windows;
  // The tools are empty files: they only have to be there, as the commands never reach a real
  // process.
  writeFiles(folder, {
    ...Object.fromEntries([cmake, gcc, gxx, ninja, make].map((name) => [`tools/${name}`, ''])),
    'external/lvgl/8.3.11/lvgl-8.3.11/lvgl.h': '',
    'demo/CMakeLists.txt': 'add_subdirectory(simulator)',
    'demo/simulator/CMakeLists.txt': '',
  });
  const log: string[] = [];
  // Only a missing answer falls through to the default. A promise counts as an answer, even one
  // that resolves to nothing.
  const fake = fakeProcesses((command) => run?.(command) ?? defaultOutcome(command));
  // `context` is spread last, so a part given there replaces the scripted one as a whole.
  const handlers = buildHandlers({
    folders: createFolders(
      { TARNWICK_DATA: join(folder, 'data'), TARNWICK_EXTERNAL: join(folder, 'external') },
      folder,
    ),
    processes: fake,
    machine: { ...windows, toolDir: join(folder, 'tools') },
    codegenTexts: () => ({
      buildSimulatorMainC: () => 'void ui_init(void);\nint main(void) { ui_init(); }\n',
      buildSimulatorCMake: () => '',
      hostCMakeSnippet: '',
      excludeStorageExportFromCMake: (text) => text,
    }),
    window: { send: (_event, entry) => log.push(logLine(entry)) },
    dialogs: fakeDialogs(dialogs),
    uiLanguage: () => 'en-US',
    inspectBuildFiles: async () => undefined,
    promptRestoreBuildFiles: async () => {},
    ...context,
  });
  return { projectDir, handlers, started: fake.started, log };
}

/**
 * Parameters appear by value, without their names: level 'info', key 'built' and `{ ms: 5 }` give
 * "info built 5".
 */
const logLine = ({ level, message, messageKey, messageParams = {} }: LogEntry) =>
  [level, message ?? messageKey, ...Object.values(messageParams)].join(' ');

function defaultOutcome(command: Command): Outcome | Promise<Outcome> {
  // The promise never settles, which makes a started simulator look as if it were still running.
  return command.file.endsWith(windows.cmake) ? fakeCmake(command) : new Promise(() => {});
}

/** Leaves the files behind by which a later build knows what has been done. */
function fakeCmake({ file, args = [], cwd = '' }: Command): Outcome {
  const buildDir = join(cwd, 'simulator', 'build');
  // CMake is called in two ways: with `--build` it compiles, otherwise it configures the build
  // folder.
  if (args.includes('--build')) {
    writeFiles(buildDir, { 'simulator.exe': '', 'simulator/liblvgl.a': 'compiled' });
    return {};
  }
  // The values are the arguments that follow `-S` and `-G`, so a configuring command has to carry
  // both flags.
  const entries = {
    CMAKE_HOME_DIRECTORY: args[args.indexOf('-S') + 1],
    CMAKE_COMMAND: file,
    CMAKE_GENERATOR: args[args.indexOf('-G') + 1],
    CMAKE_MAKE_PROGRAM: file.replace(windows.cmake, windows.ninja),
  };
  // Settings from the command line enter the cache with a type: `-DA=/x` becomes `A:PATH=/x`. Only
  // the first equals sign is replaced, so a value may contain others.
  const cache = [
    '# This is the CMakeCache file.',
    ...Object.entries(entries).map(([name, value]) => `${name}:INTERNAL=${value}`),
    ...args.filter((arg) => arg.startsWith('-D')).map((arg) => arg.slice(2).replace('=', ':PATH=')),
  ];
  writeFiles(buildDir, { 'CMakeCache.txt': cache.join('\n'), 'build.ninja': '' });
  return {};
}
