/*
 * Fills the CMake template of a new simulator, and patches the build file of an older project as
 * text. Both take the same filter constant, so they exclude the same folder from UI_SOURCES.
 */
import type { LvglProfile } from '../lvgl-profile.ts';
import { renderTemplate } from '../templates/template-renderer.ts';

export const simulatorCMake =
  (template: string): LvglProfile['buildSimulatorCMake'] =>
  ({ projectName, colorDepth }) =>
    renderTemplate(template, {
      cmakeName: toCMakeName(projectName),
      colorDepth,
      storageExportCMakeFilter,
      hostCMakeSnippet,
    });

/**
 * \w covers ASCII letters, digits and the underscore: "my app-2" becomes "my_app-2", and "é"
 * becomes "_".
 */
export const toCMakeName = (projectName: string): string => projectName.replace(/[^\w-]/g, '_');

// These lines are also put into the file of an older project.

/** Compiles simulator/host/ into the simulator. */
export const hostCMakeSnippet = `# -- Host-only support (simulator/host/): not part of generated/ or the firmware build --
file(GLOB_RECURSE UI_HOST_SOURCES "\${SIMULATOR_DIR}/host/*.c")
target_sources(simulator PRIVATE \${UI_HOST_SOURCES})
target_compile_options(simulator PRIVATE "SHELL:-include \\"\${SIMULATOR_DIR}/host/ui_host_config.h\\"")`;

const storageExportCMakeFilter = `# generated/storage_export/ is copied to the storage medium / burn project, never compiled here
list(FILTER UI_SOURCES EXCLUDE REGEX "/generated/storage_export/")`;

/** Adds the filter where it is missing, and keeps the line ends. */
export function excludeStorageExportFromCMake(text: string): string {
  // The folder's path marks a patched file, which makes repeated calls harmless.
  if (text.includes('/generated/storage_export/')) return text;
  const lineEnd = text.includes('\r\n') ? '\r\n' : '\n';
  const filter = storageExportCMakeFilter.replaceAll('\n', lineEnd);
  // The lazy match ends at the first ")" with nothing but blanks behind it on its line. Text
  // without such a command comes back unchanged.
  return text.replace(
    /^[ \t]*file\(GLOB_RECURSE UI_SOURCES\b[^]*?\)[ \t]*$/m,
    (command) => `${command}${lineEnd}${filter}`,
  );
}
