/*
 * Runs ensureLvglBuildConfig on temporary project folders and checks the files it leaves and the
 * messages it sends. A case lays out an older or altered project with aProjectFolder, migrates it
 * and reads the files back. Several migrate a second time, because a repeated run must change
 * nothing more and must respect what the user has put back. Short generator texts make the
 * expected files easy to read; only the case about quick clicks uses the real ones.
 */
import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { simulatorTexts } from '../../../codegen/simulator-texts.ts';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import { namesBelow } from '../../../testing/names-below.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import type { CodegenTexts } from './codegen-texts.ts';
import { ensureLvglBuildConfig } from './ensure-lvgl-build-config.ts';
import type { Migration } from './migration.ts';

/**
 * Looks for LVGL at the project's root, compiles a main.c from there as well, and has no library
 * to link. The backslashes keep CMake's variables from being filled in by the template string.
 */
const olderCMake = `cmake_minimum_required(VERSION 3.10)
project(demo_simulator)

set(SIMULATOR_DIR \${CMAKE_CURRENT_SOURCE_DIR})
set(PROJECT_ROOT  \${CMAKE_CURRENT_SOURCE_DIR}/..)
include_directories(\${SIMULATOR_DIR})

if(EXISTS "\${PROJECT_ROOT}/third_party/lvgl")
    set(LVGL_DIR "\${PROJECT_ROOT}/third_party/lvgl")
else()
    message(STATUS "third_party/lvgl not found, please add LVGL source")
endif()

file(GLOB_RECURSE UI_SOURCES
    "\${PROJECT_ROOT}/generated/*.c"
    "\${PROJECT_ROOT}/main.c"
)

# ── 可执行目标 ──
add_executable(simulator
    \${UI_SOURCES}
    main.c
)

add_definitions(-DLV_CONF_INCLUDE_SIMPLE -DLV_COLOR_DEPTH=16)
add_definitions(-DLVGL_STORAGE_PATH="\${PROJECT_ROOT}/storage")
SET(EXECUTABLE_OUTPUT_PATH \${SIMULATOR_DIR}/build)
`;

/**
 * Against the older text, a missing LVGL is now fatal, the root's main.c and the storage path are
 * gone, and LVGL is a library, either prebuilt or compiled here. The colour depth of 16, the
 * heading that isn't ASCII and the output path have to survive. The two short # lines come from
 * the texts below.
 */
const migratedCMake = `cmake_minimum_required(VERSION 3.10)
project(demo_simulator)

set(SIMULATOR_DIR \${CMAKE_CURRENT_SOURCE_DIR})
set(PROJECT_ROOT  \${CMAKE_CURRENT_SOURCE_DIR}/..)
include_directories(\${SIMULATOR_DIR})

set(TARNWICK_LVGL_DIR "" CACHE PATH "Tarnwick bundled LVGL source path")
if(EXISTS "\${SIMULATOR_DIR}/third_party/lvgl/lvgl.h")
    set(LVGL_DIR "\${SIMULATOR_DIR}/third_party/lvgl")
elseif(TARNWICK_LVGL_DIR AND EXISTS "\${TARNWICK_LVGL_DIR}/lvgl.h")
    set(LVGL_DIR "\${TARNWICK_LVGL_DIR}")
else()
    message(FATAL_ERROR "LVGL source not found. Add LVGL to simulator/third_party/lvgl or set TARNWICK_LVGL_DIR.")
endif()
include_directories(\${LVGL_DIR})
include_directories(\${LVGL_DIR}/src)

file(GLOB_RECURSE UI_SOURCES
    "\${PROJECT_ROOT}/generated/*.c"
)
# no storage_export

# ── 可执行目标 ──
set(TARNWICK_LVGL_LIB "" CACHE FILEPATH "Prebuilt LVGL static library")
if(TARNWICK_LVGL_LIB AND EXISTS "\${TARNWICK_LVGL_LIB}")
    add_library(lvgl STATIC IMPORTED)
    set_target_properties(lvgl PROPERTIES IMPORTED_LOCATION "\${TARNWICK_LVGL_LIB}")
else()
    file(GLOB_RECURSE LVGL_SOURCES "\${LVGL_DIR}/src/*.c")
    add_library(lvgl STATIC \${LVGL_SOURCES})
endif()
add_executable(simulator
    \${UI_SOURCES}
    main.c
)

add_definitions(-DLV_CONF_PATH=lv_conf_custom.h -DLV_COLOR_DEPTH=16)
# ui_host_config.h

target_link_libraries(simulator PRIVATE lvgl user32 gdi32)

SET(EXECUTABLE_OUTPUT_PATH \${SIMULATOR_DIR}/build)
`;

/**
 * No C program, just names: the cases take some out or add others to get a main program that is
 * older or altered.
 */
const newMain = `lv_init() simulator_input_init lv_timer_set_period simulator_tick_inc_elapsed
SIMULATOR_WINDOW_STYLE HWND_TOPMOST simulator_run_screenshot simulator_crash_filter ui_host_fs_mount`;

/** Short stand-ins, with the marks by which the real ones are known. */
const texts: CodegenTexts = {
  // The size goes into the text, so that a replaced file shows which display it was made for: it
  // ends in "480 272".
  buildSimulatorMainC: (width, height) => `${newMain} ${width} ${height}`,
  buildSimulatorCMake: ({ projectName, colorDepth }) => `${projectName} ${colorDepth}`,
  hostCMakeSnippet: '# ui_host_config.h\n',
  // Adds its line right behind the closing parenthesis of the UI_SOURCES list, where $& puts the
  // matched list back. The check for storage_export makes a second call change nothing, and a text
  // without such a list stays as it is.
  excludeStorageExportFromCMake: (text) =>
    text.includes('storage_export')
      ? text
      : text.replace(/GLOB_RECURSE UI_SOURCES[^)]*\)\n/, '$&# no storage_export\n'),
};

/**
 * Writes the files into a new folder and returns what a case needs to migrate it and look at the
 * outcome. The list of messages grows over all migrations of the same project, so a silent second
 * run shows as a list that stays the same.
 */
function aProjectFolder(files: Readonly<Record<string, string>>) {
  const folder = aTempFolder();
  writeFiles(folder, files);
  const told: string[] = [];
  const migration: Migration = {
    projectDir: folder,
    // Shortens a message to the last part of its key and its parameters in their order, such as
    // "fileUpdated simulator/main.c simulator/main.c.bak".
    tell: ({ messageKey, messageParams = {} }) =>
      told.push([messageKey?.split('.').at(-1), ...Object.values(messageParams)].join(' ')),
  };
  return {
    folder,
    told,
    // Where a case gives no version, it expects what suits LVGL 8.
    migrate: (lvglVersion?: string, today = texts) =>
      ensureLvglBuildConfig(
        migration,
        { displayWidth: 480, displayHeight: 272, lvglVersion },
        today,
      ),
    read: (path: string) => readFileSync(join(folder, path), 'utf8'),
    // Folders are left out, so one that was emptied doesn't show up here.
    files: () => namesBelow(folder).filter((name) => statSync(join(folder, name)).isFile()),
  };
}

test('an older simulator build file gets the form of today, with the line ends it has', async () => {
  const project = aProjectFolder({ 'simulator/CMakeLists.txt': olderCMake });
  await project.migrate();
  expect(project.read('simulator/CMakeLists.txt')).toBe(migratedCMake);
  // The second run finds its own result and must neither change it nor send another message.
  await project.migrate();
  expect(project.read('simulator/CMakeLists.txt')).toBe(migratedCMake);
  expect(project.told).toEqual([
    'fileUpdated simulator/CMakeLists.txt simulator/CMakeLists.txt.bak',
  ]);

  // The added lines need the file's line ends, too: a mixture would fail the comparison.
  const onWindows = aProjectFolder({
    'simulator/CMakeLists.txt': olderCMake.replaceAll('\n', '\r\n'),
  });
  await onWindows.migrate();
  expect(onWindows.read('simulator/CMakeLists.txt')).toBe(migratedCMake.replaceAll('\n', '\r\n'));
});

test('an LVGL that was compiled into the program becomes a library', async () => {
  const project = aProjectFolder({
    'simulator/CMakeLists.txt': `# TARNWICK_LVGL_DIR
file(GLOB_RECURSE LVGL_SOURCES "\${LVGL_DIR}/src/*.c")
add_executable(simulator \${UI_SOURCES} \${LVGL_SOURCES} main.c extra.c)
target_link_libraries(simulator PRIVATE user32 gdi32 winmm)
`,
  });
  await project.migrate();
  const lines = project.read('simulator/CMakeLists.txt').split('\n');
  // The library block comes right behind the comment, in the place of the list of LVGL's sources.
  expect(lines.slice(0, 2)).toEqual([
    '# TARNWICK_LVGL_DIR',
    'set(TARNWICK_LVGL_LIB "" CACHE FILEPATH "Prebuilt LVGL static library")',
  ]);
  // The program no longer compiles LVGL's sources itself but links the library. The project's own
  // additions, extra.c and winmm, stay.
  expect(lines.slice(-6)).toEqual([
    'endif()',
    'add_executable(simulator ${UI_SOURCES} main.c extra.c)',
    '# ui_host_config.h',
    '',
    'target_link_libraries(simulator PRIVATE lvgl user32 gdi32 winmm)',
    '',
  ]);
});

test('files of the older layout move to where they are looked for today', async () => {
  const project = aProjectFolder({
    'third_party/lvgl/lvgl.h': '',
    'generated/lv_conf_custom.h': '#define  LV_USE_FREETYPE  1\n',
    'generated/lv_conf.h': '',
    'build/simulator.exe': '',
    'simulator/CMakeLists.txt':
      '-DLV_CONF_INCLUDE_SIMPLE ${PROJECT_ROOT}/third_party/lvgl ${PROJECT_ROOT}/third_party/lvgl_fork',
  });
  // CMake's cache names the folder it was configured for. Here that is the project's simulator, so
  // the build folder beside it is a leftover of the older layout and goes. The path is known only
  // once the project exists, hence the separate write.
  const home = join(project.folder, 'simulator');
  writeFiles(project.folder, { 'build/CMakeCache.txt': `CMAKE_HOME_DIRECTORY:INTERNAL=${home}\n` });
  await project.migrate();
  expect(project.files()).toEqual([
    'generated/lv_conf.h.bak',
    'simulator/CMakeLists.txt',
    'simulator/CMakeLists.txt.bak',
    'simulator/lv_conf_custom.h',
    'simulator/lv_conf_custom.h.bak',
    'simulator/third_party/lvgl/lvgl.h',
  ]);
  // Moves come before updates: the configuration is edited at its new place, and its backup lies
  // there as well.
  expect(project.told).toEqual([
    'fileMoved generated/lv_conf_custom.h simulator/lv_conf_custom.h',
    'fileMoved generated/lv_conf.h generated/lv_conf.h.bak',
    'fileMoved third_party/lvgl simulator/third_party/lvgl',
    'fileRemoved build',
    'fileUpdated simulator/lv_conf_custom.h simulator/lv_conf_custom.h.bak',
    'fileUpdated simulator/CMakeLists.txt simulator/CMakeLists.txt.bak',
  ]);
  // The definition is found in spite of its double blanks, and FreeType is switched off.
  expect(project.read('simulator/lv_conf_custom.h')).toBe('#define LV_USE_FREETYPE 0\n');
  // Only the whole folder name is replaced; lvgl_fork merely begins alike and keeps its path.
  expect(project.read('simulator/CMakeLists.txt')).toBe(
    '-DLV_CONF_PATH=lv_conf_custom.h ${SIMULATOR_DIR}/third_party/lvgl ${PROJECT_ROOT}/third_party/lvgl_fork',
  );
});

// In the second row the cache names the simulator, just as in the case above where the build
// folder goes. The firmware in it has to keep it all the same.
test.each([
  ['firmware was built by the build file at the root', ''],
  ['somebody keeps firmware beside the simulator', '/simulator'],
])('what the program has not made stays: %s', async (_, home) => {
  // LVGL and lv_conf.h lie at the places that the case above clears, yet here they must stay.
  const project = aProjectFolder({
    'build/firmware.bin': 'signed',
    'build/simulator/a.o': '',
    'generated/lv_conf.h': 'mine',
    'simulator/CMakeLists.txt': '-DLV_CONF_PATH=lv_conf_custom.h',
    'third_party/FreeRTOS/tasks.c': 'mine',
    'third_party/lvgl/lvgl.h': 'mine',
  });
  const cache = `CMAKE_HOME_DIRECTORY:INTERNAL=${project.folder}${home}\n`;
  writeFiles(project.folder, { 'build/CMakeCache.txt': cache });
  const before = project.files();
  await project.migrate();
  // Equal lists show that nothing was moved or deleted, and that no backup was made.
  expect(project.files()).toEqual(before);
  expect(project.told).toEqual([]);
});

test('generated sources build without FreeType', async () => {
  const project = aProjectFolder({
    'generated/ui_util.c': `lv_font_t *ui_font_init(char *path, int size)
{
#if LVGL_VERSION_MAJOR == 8
    static lv_ft_info_t info;
    return info.font;
#else
    lv_font_t *font = lv_freetype_font_create(path, size);
    return font;
#endif
}
`,
  });
  await project.migrate();
  // With LV_USE_FREETYPE at 0 neither FreeType branch is compiled, and the new last branch returns
  // NULL. The casts to void keep the compiler from warning of unused parameters.
  expect(project.read('generated/ui_util.c')).toBe(`lv_font_t *ui_font_init(char *path, int size)
{
#if LVGL_VERSION_MAJOR == 8 && LV_USE_FREETYPE
    static lv_ft_info_t info;
    return info.font;
#elif LV_USE_FREETYPE
    lv_font_t *font = lv_freetype_font_create(path, size);
    return font;
#else
    (void)path;
    (void)size;
    return NULL;
#endif
}
`);
});

test('a main program gets the steps that it lacks', async () => {
  // One comment line with all the names but ui_host_fs_mount, so the mount is the step that is
  // missing. The line break inside newMain has to go, since it would end the comment.
  const rest = `// ${newMain.replaceAll('\n', ' ').replace('ui_host_fs_mount', '')}\n`;
  const project = aProjectFolder({
    'simulator/main.c': `${rest}    lv_init();
    orv_ui_init();
    lv_disp_drv_register(&disp_drv);
`,
  });
  await project.migrate();
  // The mount follows lv_init, and the call of orv_ui_init is gone. The registered display is now
  // kept in a variable, because setting its background needs it.
  expect(project.read('simulator/main.c')).toBe(`${rest}    lv_init();
    ui_host_fs_mount();
    lv_disp_t *disp = lv_disp_drv_register(&disp_drv);
    lv_disp_set_bg_opa(disp, LV_OPA_COVER);
`);
  expect(project.files()).toEqual(['simulator/main.c', 'simulator/main.c.bak']);
});

test('a main program that lacks too much is replaced once, and what the user puts back stays', async () => {
  // The name main.c.bak is taken by another text, so the next backup has to become main.c.bak2 and
  // leave the older one whole.
  const project = aProjectFolder({ 'simulator/main.c': 'mine', 'simulator/main.c.bak': 'older' });
  await project.migrate();
  expect(project.read('simulator/main.c')).toBe(`${newMain} 480 272`);
  expect(project.read('simulator/main.c.bak')).toBe('older');
  expect(project.read('simulator/main.c.bak2')).toBe('mine');

  // Lacks as many steps as the first text did, but the one replacement has been made. Unchanged
  // text and a single message show that the user's choice holds.
  const own = 'int main(void)\n{\n    lv_init();\n}\n';
  writeFiles(project.folder, { 'simulator/main.c': own });
  await project.migrate();
  expect(project.read('simulator/main.c')).toBe(own);
  expect(project.told).toEqual(['fileUpdated simulator/main.c simulator/main.c.bak2']);
});

test('a main program for both LVGL majors is replaced once for each', async () => {
  // The first call belongs to LVGL 8, the second to LVGL 9.
  const both = 'lv_disp_drv_register(&disp_drv); lv_display_create(1, 1);';
  const project = aProjectFolder({ 'simulator/main.c': both });
  // Both versions go through the same project: the replacement made for LVGL 8 must not use up the
  // one for LVGL 9.
  for (const version of ['v8.3.11', 'v9.6.0']) {
    await project.migrate(version);
    expect(project.read('simulator/main.c')).toBe(`${newMain} 480 272`);
    writeFiles(project.folder, { 'simulator/main.c': both });
    await project.migrate(version);
    expect(project.read('simulator/main.c')).toBe(both);
  }
  // Both messages name the same backup. At the second replacement main.c.bak already holds the
  // very text that is to be kept.
  expect(project.told).toEqual(Array(2).fill('fileUpdated simulator/main.c simulator/main.c.bak'));
});

test('a window that the user has given another style is left alone', async () => {
  // The names of the window's usual style are missing, but WS_MINIMIZEBOX shows a style of the
  // user's own. The gap must not lead to a change.
  const main = `${newMain} WS_MINIMIZEBOX lv_disp_set_bg_opa`
    .replace('SIMULATOR_WINDOW_STYLE', '')
    .replace('HWND_TOPMOST', '');
  const project = aProjectFolder({ 'simulator/main.c': main });
  await project.migrate();
  expect(project.read('simulator/main.c')).toBe(main);
});

test.each(lvglVersions)('an older main program for $id hears of quick clicks', async ({ id }) => {
  const today = simulatorTexts(id).buildSimulatorMainC(480, 272);
  const added = /simulator_(?:attach_console|report_click)/;
  // Cuts behind each closing brace at the start of a line that a blank line follows, so that whole
  // functions can be dropped. The blank line itself is lost in the cut, and the join below puts it
  // back.
  const parts = today
    .split(/(?<=^}\n)\n/m)
    .filter((part) => !/^static void/m.test(part) || !added.test(part));
  // Takes out the remaining lines that call the two functions, which leaves a main program from
  // before they existed.
  const older = parts
    .join('\n')
    .replace(/^.*simulator_(?:attach_console|report_click)\(.*\n/gm, '');
  const project = aProjectFolder({ 'simulator/main.c': older });
  await project.migrate(id, simulatorTexts(id));
  const migrated = project.read('simulator/main.c');
  // Sorted and without blank lines, because the added functions may stand elsewhere than in a new
  // file.
  const linesOf = (text: string) => text.split('\n').filter(Boolean).sort();
  // Makes sure that the older text really lacks both names; otherwise the case would prove
  // nothing.
  expect(older).not.toMatch(added);
  expect(linesOf(migrated)).toEqual(linesOf(today));
  // Inside main the order of the calls matters, so from there on the text has to match exactly.
  expect(migrated.slice(migrated.indexOf('int main('))).toBe(
    today.slice(today.indexOf('int main(')),
  );
  await project.migrate(id, simulatorTexts(id));
  expect(project.read('simulator/main.c')).toBe(migrated);
});

test('a project for LVGL 9 only learns where its headers are and what not to compile', async () => {
  const project = aProjectFolder({
    'simulator/main.c': 'mine',
    'simulator/CMakeLists.txt': `  include_directories(\${LVGL_DIR}/include)
file(GLOB_RECURSE UI_SOURCES "*.c")
add_executable(simulator main.c)
`,
  });
  await project.migrate('v9.6.0');
  // The same text is replaced in a project without a version, but not for LVGL 9.
  expect(project.read('simulator/main.c')).toBe('mine');
  // The new include line takes over the indentation of the one it follows.
  expect(project.read('simulator/CMakeLists.txt')).toBe(`  include_directories(\${LVGL_DIR}/include)
  include_directories(\${LVGL_DIR}/include/lvgl)
file(GLOB_RECURSE UI_SOURCES "*.c")
# no storage_export
add_executable(simulator main.c)
`);
});

// Each row pairs a version with a main program and an include folder of the other major.
test.each([
  ['v9.6.0', 'lv_disp_drv_register(&disp_drv);', 'include_directories(${LVGL_DIR}/src)'],
  ['v8.3.11', 'lv_display_create(1, 1);', 'include_directories(${LVGL_DIR}/include)'],
])('a project that was moved to LVGL %s gets a simulator for it', async (version, main, cmake) => {
  const project = aProjectFolder({
    'simulator/main.c': main,
    'simulator/CMakeLists.txt': `project(demo_simulator)\n${cmake}\n`,
    'simulator/lv_conf_custom.h': '#define LV_COLOR_DEPTH 32 /* bits */\n',
  });
  await project.migrate(version);
  expect(project.read('simulator/main.c')).toBe(`${newMain} 480 272`);
  expect(project.read('simulator/main.c.bak')).toBe(main);
  // The name comes from demo_simulator without its ending, and the depth of 32 from the project's
  // configuration, so the new build file keeps both.
  expect(project.read('simulator/CMakeLists.txt')).toBe('demo 32');
  expect(project.told).toEqual([
    'fileUpdated simulator/main.c simulator/main.c.bak',
    'fileUpdated simulator/CMakeLists.txt simulator/CMakeLists.txt.bak',
  ]);
});
