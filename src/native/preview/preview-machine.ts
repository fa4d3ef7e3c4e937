import { type BuildMachine, linux, thisBuildMachine } from '../simulator/build-machine.ts';

/**
 * The host's own Node loads the preview's library. On Windows it is built like the simulator, on
 * Linux by the machine's own compiler. Nothing but C and Ninja is used.
 */
export const previewMachine: BuildMachine =
  thisBuildMachine === linux
    ? {
        ...linux,
        gcc: 'gcc',
        gxx: 'gcc',
        make: 'ninja',
        cmakeArgs: [],
        installHint:
          '. The device preview needs these Debian packages: cmake, ninja-build, gcc, libc6-dev',
      }
    : thisBuildMachine;

/** Lines for CMake that make a Linux library of a project that is written for Windows. */
export const nativeLibraryCMake =
  thisBuildMachine === linux
    ? `set(CMAKE_SHARED_LIBRARY_SUFFIX ".dll")
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_C_STANDARD_LIBRARIES "-lm")
# LVGL gets as much memory as in the simulator.
add_definitions(-D_WIN64)
# The project's functions stay its own, also when Node has others of their names.
add_link_options(-Wl,-Bsymbolic)
# What is missing shows now, and not in the worker.
add_link_options(-Wl,--no-undefined)
`
    : undefined;
