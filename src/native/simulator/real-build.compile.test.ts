/*
 * Runs the real CMake and compilers on small projects and checks the Windows program that comes
 * out. aProjectToBuild writes a project and a tiny LVGL outside it, and the tests build through
 * the compilerBuild handler of the simulated host, then look at the result, the files and the log.
 * Several tests build the same project repeatedly, because a later build links the LVGL library
 * that an earlier one has left. Without the Linux tools they are all skipped.
 */
import { execFileSync } from 'node:child_process';
import {
  chmodSync,
  cpSync,
  existsSync,
  readFileSync,
  renameSync,
  rmSync,
  symlinkSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { childProcesses } from '../../platform/processes/child-processes.ts';
import { aSimulatorHost } from '../../testing/a-simulator-host.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { type BuildMachine, linux, thisBuildMachine } from './build-machine.ts';

// The names on which the build relies, as they stand in every project.
const simulatorCMake = `cmake_minimum_required(VERSION 3.10)
project(demo_simulator)
set(SIMULATOR_DIR \${CMAKE_CURRENT_SOURCE_DIR})
set(PROJECT_ROOT  \${CMAKE_CURRENT_SOURCE_DIR}/..)
set(TARNWICK_LVGL_DIR "" CACHE PATH "LVGL source path")
set(LVGL_DIR "\${TARNWICK_LVGL_DIR}")
include_directories(\${LVGL_DIR})
file(GLOB_RECURSE UI_SOURCES
    "\${PROJECT_ROOT}/generated/*.c"
)
set(TARNWICK_LVGL_LIB "" CACHE FILEPATH "Prebuilt LVGL static library")
if(TARNWICK_LVGL_LIB AND EXISTS "\${TARNWICK_LVGL_LIB}")
    add_library(lvgl STATIC IMPORTED)
    set_target_properties(lvgl PROPERTIES IMPORTED_LOCATION "\${TARNWICK_LVGL_LIB}")
else()
    file(GLOB_RECURSE LVGL_SOURCES "\${LVGL_DIR}/src/*.c")
    add_library(lvgl STATIC \${LVGL_SOURCES})
endif()
add_executable(simulator \${UI_SOURCES} main.c)
target_link_libraries(simulator PRIVATE lvgl user32 gdi32)
SET(EXECUTABLE_OUTPUT_PATH \${SIMULATOR_DIR}/build)
`;

const tools = [linux.cmake, linux.gcc, linux.gxx, linux.ninja, linux.make];
const isMissing =
  thisBuildMachine !== linux || tools.some((name) => !existsSync(join(linux.toolDir ?? '', name)));
// Skipped tests don't fail, so this tells why nothing was built.
if (isMissing) console.warn(`The real simulator build is not tested${linux.installHint}`);

/**
 * The LVGL here only declares and defines lv_init, which keeps compiling short. The word in main.c
 * is no valid C, so a build can succeed only if that file is replaced on the way.
 */
function aProjectToBuild(machine = linux) {
  const host = aSimulatorHost({ context: { processes: childProcesses, machine } });
  const { projectDir } = host;
  const lvglDir = join(projectDir, '../external/lvgl/8.3.11/lvgl-8.3.11');
  writeFiles(lvglDir, { 'lvgl.h': 'void lv_init(void);', 'src/lv.c': 'void lv_init(void) {}' });
  writeFiles(projectDir, {
    'CMakeLists.txt':
      'cmake_minimum_required(VERSION 3.10)\nproject(demo)\nadd_subdirectory(simulator)\n',
    'simulator/CMakeLists.txt': simulatorCMake,
    'simulator/main.c': 'outdated',
    'generated/ui_init.c': '#include "lvgl.h"\nvoid ui_init(void) { lv_init(); }\n',
  });
  return { ...host, lvglDir };
}

test.skipIf(isMissing)('a project becomes a Windows program', { timeout: 300_000 }, async () => {
  const { projectDir, lvglDir, handlers } = aProjectToBuild();
  const build = () => handlers.compilerBuild({ projectPath: projectDir });

  expect(await build()).toMatchObject({ success: true, errors: [] });
  const program = readFileSync(join(projectDir, 'simulator/build/simulator.exe'));
  // A Windows program starts with MZ. The number at 0x3c is the offset of its PE header, and the
  // subsystem field lies 0x5c = 4 + 20 + 68 bytes after that: signature, file header, then the
  // place within the optional header.
  expect(program.toString('latin1', 0, 2)).toBe('MZ');
  // The mark of a program without a console.
  expect(program.readUInt16LE(program.readUInt32LE(0x3c) + 0x5c)).toBe(2);

  // From now on the library is linked that the first build has left.
  rmSync(join(lvglDir, 'src'), { recursive: true });
  // Only src is gone. lvgl.h has to stay, as the generated code still includes it.
  expect(await build()).toMatchObject({ success: true });

  writeFiles(projectDir, { 'generated/ui_init.c': 'void ui_init(void) { typo; }' });
  // Columns count from 1: "void ui_init(void) { " takes 21 characters, so typo starts at column
  // 22.
  expect(await build()).toMatchObject({
    success: false,
    errors: [{ file: expect.stringMatching(/ui_init\.c$/), line: 1, column: 22, type: 'error' }],
  });
});

test.skipIf(isMissing)(
  'what has changed is compiled, be it an older file put back, whatever the folder is called',
  { timeout: 300_000 },
  async () => {
    const { projectDir, handlers, log } = aProjectToBuild();
    // The name is full of characters with a meaning elsewhere: quote, ampersand and blank for a
    // shell, the semicolon for CMake lists and the brackets for file patterns.
    const projectPath = join(dirname(projectDir), "R&D's demo [v2]; new");
    // Renamed within the same parent folder, so LVGL still lies at ../external as seen from the
    // project.
    renameSync(projectDir, projectPath);
    // Builds and returns how many C files were compiled, by the progress lines in the log. The
    // array is emptied in place because the host goes on writing to this very one.
    const compiledFiles = async () => {
      log.length = 0;
      expect(await handlers.compilerBuild({ projectPath })).toMatchObject({ success: true });
      return log.filter((line) => line.includes('Building C object')).length;
    };
    expect(await compiledFiles()).toBeGreaterThan(0);
    // By now there is a compiled LVGL to link.
    await compiledFiles();
    expect(await compiledFiles()).toBe(0);

    const source = join(projectPath, 'generated/ui_init.c');
    // The copy ends in .bak, so the *.c pattern for the sources passes it over.
    cpSync(source, `${source}.bak`);
    writeFiles(projectPath, { 'generated/ui_init.c': 'void ui_init(void) {}\n' });
    expect(await compiledFiles()).toBe(1);
    // The copy was made before the last build, so the file put back is older than its object file.
    // Comparing times alone would take it for up to date, yet it has to be compiled again.
    renameSync(`${source}.bak`, source);
    expect(await compiledFiles()).toBe(1);
    expect(await compiledFiles()).toBe(0);
  },
);

/** Tools in a folder of their own, with the manifest that some compilers add to each program. */
function toolsIn(folder: string): BuildMachine {
  // The compilers become shell scripts that call the installed ones with -B, which names a further
  // folder to search for the files that go into a program. That folder is below the given one, so
  // its path has the same blanks. The other tools are mere links.
  const { toolDir: installed = '', cmake, gcc, gxx, ninja, make } = linux;
  const toolDir = join(folder, 'bin');
  const compilers = [gcc, gxx].map((name) => [
    `bin/${name}`,
    `#!/bin/sh\nexec ${join(installed, name)} "$@" "-B${folder}/lib/"\n`,
  ]);
  writeFiles(folder, { ...Object.fromEntries(compilers), 'lib/manifest.c': 'int manifest;' });
  // Written as plain text files, the scripts can't be run without this.
  for (const name of [gcc, gxx]) chmodSync(join(toolDir, name), 0o755);
  for (const name of [cmake, ninja, make]) {
    symlinkSync(join(installed, name), join(toolDir, name));
  }
  const object = join(folder, 'lib/default-manifest.o');
  // Calls the installed compiler itself, not the script, to make the object file.
  execFileSync(join(installed, gcc), ['-c', join(folder, 'lib/manifest.c'), '-o', object]);
  return { ...linux, toolDir };
}

test.skipIf(isMissing)(
  'a compiler below a user name with a blank links programs',
  { timeout: 300_000 },
  async () => {
    const { projectDir, handlers } = aProjectToBuild(
      toolsIn(join(aTempFolder(), 'John 张伟 Smith')),
    );
    const built = await handlers.compilerBuild({ projectPath: projectDir });
    // The second argument is shown when the check fails, so the build's output is at hand.
    expect(built, built.output).toMatchObject({ success: true });
  },
);

test.skipIf(isMissing)(
  'firmware with a build file and fonts of its own gets its simulator all the same',
  { timeout: 300_000 },
  async () => {
    const { projectDir, handlers, log } = aProjectToBuild();
    const header = 'shipped/include/lvgl/lvgl.h';
    // The header is read relative to the working directory and put beside the project, not into
    // it.
    writeFiles(dirname(projectDir), { [header]: readFileSync(header) });
    const firmware = { 'main.c': '', 'generated/font/my_font.c': '#include "lvgl/lvgl.h"\n' };
    // This build file names the simulator in a comment only, so building from the project's root
    // would not reach it.
    writeFiles(projectDir, {
      ...firmware,
      'CMakeLists.txt': `cmake_minimum_required(VERSION 3.10)
project(pump C)
# add_subdirectory(simulator)
add_executable(pump main.c)
`,
    });
    const build = () => handlers.compilerBuild({ projectPath: projectDir });

    expect(await build()).toMatchObject({ success: true });
    expect(existsSync(join(projectDir, 'simulator/build/simulator.exe'))).toBe(true);
    expect(await build()).toMatchObject({ success: true });
    // The log covers both builds: the second must accept the CMake cache of the first.
    expect(log).not.toContain('info logs.compiler.cacheStale');
    for (const [path, text] of Object.entries(firmware)) {
      expect(readFileSync(join(projectDir, path), 'utf8')).toBe(text);
    }
  },
);
