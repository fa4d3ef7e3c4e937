/*
 * Patches the text of an older simulator/CMakeLists.txt by passing it through a chain of
 * functions, each of which takes the whole text and returns it changed or as it was. Files are
 * read and written by the caller. Steps that add a block first look for a name that belongs to it,
 * such as TARNWICK_LVGL_LIB, so that nothing is added twice.
 */
import type { CodegenTexts } from './codegen-texts.ts';

/** Brings an older simulator/CMakeLists.txt for LVGL 8 to what the build relies on today. */
export function migrateSimulatorCMake(text: string, texts: CodegenTexts): string {
  // The order matters: withMovedFolders writes the ${SIMULATOR_DIR} path that withLvglDir searches
  // for, and withLvglLibrary may add the link line before which withHostSources puts its snippet.
  const steps = [
    withMovedFolders,
    withoutRootMain,
    withLvglDir,
    withLvglLibrary,
    (cmake: string) => withHostSources(cmake, texts.hostCMakeSnippet),
    (cmake: string) =>
      cmake.replaceAll('-DLV_CONF_INCLUDE_SIMPLE', '-DLV_CONF_PATH=lv_conf_custom.h'),
    texts.excludeStorageExportFromCMake,
  ];
  return steps.reduce((cmake, step) => step(cmake), text);
}

export function migrateV9SimulatorCMake(text: string, texts: CodegenTexts): string {
  return texts.excludeStorageExportFromCMake(withV9Include(text));
}

/** Where older projects kept an LVGL of their own. */
export const oldLvglDir = /\$\{PROJECT_ROOT\}\/third_party\/lvgl(?![\w-])/;

/** LVGL has moved already. */
const withMovedFolders = (text: string) =>
  text
    .replace(new RegExp(oldLvglDir, 'g'), () => '${SIMULATOR_DIR}/third_party/lvgl')
    .replace(/^.*-DLVGL_STORAGE_PATH=.*\n/gm, '');

const withoutRootMain = (text: string) =>
  text.replace(/^[ \t]*"?\$\{PROJECT_ROOT\}\/main\.c"?[ \t]*\n/gm, '');

/** Older projects looked for LVGL in their own folder only. */
function withLvglDir(text: string): string {
  if (text.includes('TARNWICK_LVGL_DIR')) return text;
  // Runs from the if to the first line that starts with endif, and matches only when the message
  // about the missing LVGL stands between them. A block of another form is left alone.
  const older =
    /^if\s*\(EXISTS "?\$\{SIMULATOR_DIR\}\/third_party\/lvgl.*\n(?:(?!endif).*\n)*.*third_party\/lvgl not found, please add LVGL source.*\n(?:(?!endif).*\n)*endif\(.*\)$/m;
  return text.replace(older, () => lvglDirBlock);
}

const lvglDirBlock = `set(TARNWICK_LVGL_DIR "" CACHE PATH "Tarnwick bundled LVGL source path")
if(EXISTS "\${SIMULATOR_DIR}/third_party/lvgl/lvgl.h")
    set(LVGL_DIR "\${SIMULATOR_DIR}/third_party/lvgl")
elseif(TARNWICK_LVGL_DIR AND EXISTS "\${TARNWICK_LVGL_DIR}/lvgl.h")
    set(LVGL_DIR "\${TARNWICK_LVGL_DIR}")
else()
    message(FATAL_ERROR "LVGL source not found. Add LVGL to simulator/third_party/lvgl or set TARNWICK_LVGL_DIR.")
endif()
include_directories(\${LVGL_DIR})
include_directories(\${LVGL_DIR}/src)`;

/** Older projects compiled LVGL into the program. As a library it is compiled once for all. */
function withLvglLibrary(text: string): string {
  // [^)]* also spans line breaks, so a list of sources over several lines matches. For example,
  // add_executable(simulator ${UI_SOURCES} ${LVGL_SOURCES} main.c) loses ${LVGL_SOURCES} and gets
  // the library block above it, while the link line becomes target_link_libraries(simulator
  // PRIVATE lvgl user32 gdi32).
  const executable = /^add_executable\(simulator\s[^)]*\)$/m;
  if (text.includes('TARNWICK_LVGL_LIB') || !executable.test(text)) return text;
  const linked = withLinkLine(text)
    .replace(/^file\(GLOB_RECURSE LVGL_SOURCES[^)]*\)\n/m, '')
    .replace('target_link_libraries(simulator PRIVATE', '$& lvgl');
  return linked.replace(
    executable,
    (older) => `${lvglLibraryBlock}\n${older.replace(/\s+\$\{LVGL_SOURCES\}/, '')}`,
  );
}

/**
 * The target is called lvgl in both branches, so the link line is the same for a prebuilt library
 * and for one compiled from source.
 */
const lvglLibraryBlock = `set(TARNWICK_LVGL_LIB "" CACHE FILEPATH "Prebuilt LVGL static library")
if(TARNWICK_LVGL_LIB AND EXISTS "\${TARNWICK_LVGL_LIB}")
    add_library(lvgl STATIC IMPORTED)
    set_target_properties(lvgl PROPERTIES IMPORTED_LOCATION "\${TARNWICK_LVGL_LIB}")
else()
    file(GLOB_RECURSE LVGL_SOURCES "\${LVGL_DIR}/src/*.c")
    add_library(lvgl STATIC \${LVGL_SOURCES})
endif()`;

function withLinkLine(text: string): string {
  if (text.includes('target_link_libraries(simulator PRIVATE')) return text;
  return text.replace(
    'SET(EXECUTABLE_OUTPUT_PATH ${SIMULATOR_DIR}/build)',
    'target_link_libraries(simulator PRIVATE user32 gdi32)\n\n$&',
  );
}

function withHostSources(text: string, snippet: string): string {
  if (text.includes('ui_host_config.h')) return text;
  // A replacing function keeps any $ in the snippet literal; in a replacement string, $& or $1
  // would be expanded.
  return text.replace(
    /^target_link_libraries\(simulator PRIVATE/m,
    (line) => `${snippet.trimEnd()}\n\n${line}`,
  );
}

function withV9Include(text: string): string {
  if (text.includes('${LVGL_DIR}/include/lvgl')) return text;
  return text.replace(
    /^([ \t]*)include_directories\(\$\{LVGL_DIR\}\/include\)$/m,
    '$&\n$1include_directories(${LVGL_DIR}/include/lvgl)',
  );
}
