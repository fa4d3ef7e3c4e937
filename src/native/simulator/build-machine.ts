/**
 * The simulator is a Windows program on every machine, and is built with the same tools. This is
 * what differs between Windows itself and Linux, where Wine runs it.
 */
export interface BuildMachine {
  /** Absent where the tools come with the application. */
  readonly toolDir?: string;
  readonly cmake: string;
  readonly gcc: string;
  readonly gxx: string;
  readonly ninja: string;
  readonly make: string;
  /** For `make`, when CMake can't work with Ninja. */
  readonly makefileGenerator: string;
  readonly cmakeArgs: readonly string[];
  /** Starts the program that was built. */
  readonly launcher?: string;
  /** Lists the processes that no longer respond. */
  readonly taskList?: string;
  /** Ends the message about a missing tool. */
  readonly installHint: string;
}

export const windows: BuildMachine = {
  cmake: 'cmake.exe',
  gcc: 'gcc.exe',
  gxx: 'g++.exe',
  ninja: 'ninja.exe',
  make: 'mingw32-make.exe',
  makefileGenerator: 'MinGW Makefiles',
  cmakeArgs: [],
  taskList: 'tasklist',
  installHint: '',
};

export const linux: BuildMachine = {
  toolDir: '/usr/bin',
  cmake: 'cmake',
  gcc: 'x86_64-w64-mingw32-gcc',
  gxx: 'x86_64-w64-mingw32-g++',
  ninja: 'ninja',
  make: 'make',
  makefileGenerator: 'Unix Makefiles',
  cmakeArgs: ['-DCMAKE_SYSTEM_NAME=Windows'],
  launcher: '/usr/bin/wine',
  installHint:
    '. The simulator needs these Debian packages: cmake, ninja-build, make, gcc-mingw-w64-x86-64, g++-mingw-w64-x86-64, wine',
};

export const thisBuildMachine = process.platform === 'win32' ? windows : linux;
