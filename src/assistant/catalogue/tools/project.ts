/*
 * Defines the tools an assistant calls to inspect, create, open, save and close a project and to
 * list what it contains. Each export is a definition only: zod shapes for the arguments, a
 * description for the model, and flags that defineTool receives. The calls form a cycle: a project
 * is created or opened from the welcome page, saved after edits, and closed before another can be
 * opened. Versions, display defaults and the file extension come from the model modules when this
 * module loads, so the texts follow those tables.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { defaultLvglVersion, visibleLvglVersions } from '../../../model/lvgl/versions.ts';
import { defaultDisplay } from '../../../model/project/new-project.ts';
import { projectFileExtension } from '../../../model/project/project-file-name.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { additive, defineTool, destructive, readsDesign, repeatable } from '../tool-spec.ts';

// The project as a whole: its file and what it holds.

export const projectGetInfo = defineTool({
  ...readsDesign,
  name: 'project_get_info',
  toolset: 'project',
  description: oneLine`
    Get an overview of the open KZ54 LVGL UI project: name, LVGL version, display resolution and
    color depth, the screens with their widget counts and which one is active, and whether there
    are unsaved changes. Call this first to learn the screen size and LVGL version before
    designing.`,
  input: {},
});

/**
 * Union of the depths of all visible versions, without repeats: rows with 16, 32 and 8, 16 would
 * give 16, 32, 8. The order is that of first appearance, so projectCreate sorts it before use.
 * Being a union, it does not tell whether a depth fits the chosen version.
 */
const colorDepths = [...new Set(visibleLvglVersions.flatMap((version) => version.colorDepths))];
/**
 * Keeps the link between version and depth that the union above loses. A row with id "A" and
 * depths 16 and 32 becomes "A: 16, 32", and projectCreate joins the rows with "; " in its
 * description, so that the model can choose a matching pair.
 */
const depthsByVersion = visibleLvglVersions.map(
  (row) => `${row.id}: ${row.colorDepths.join(', ')}`,
);

/**
 * Requires idle but no open project, since it starts from the welcome page. The name pattern
 * admits no dot, slash or space, so "panel_2" passes and "a/b" fails, and the name stays a single
 * folder. Width, height, depth and version are optional without a schema default: when left out
 * they arrive as undefined, and the defaults are only quoted in the texts. The depths are sorted
 * by number because a plain sort compares text and puts 16 before 8; toSorted works on a copy and
 * leaves colorDepths alone.
 */
export const projectCreate = defineTool({
  name: 'project_create',
  opens: true,
  toolset: 'project',
  permission: 'edit',
  runsIn: 'renderer',
  mutates: false,
  requires: { idle: true },
  // The user may be choosing a folder.
  timeoutMs: 120_000,
  annotations: additive,
  description: oneLine`
    Create a new, empty project and open it, like the "New Project" wizard (simulator device, empty
    template, one empty screen named "screen"). Only for the welcome page: refused while a project
    is open, ask the user to close it first. The project folder is named after projectName inside
    the parent folder. directory must be an absolute local path, ASCII only, without "..". When the
    user says "in the current workspace" or "in this folder", pass your own workspace folder. With
    directory no dialog is shown, and the call fails when the project folder exists. Without it the
    app restores its window, shows a folder dialog and waits: tell the user to pick a folder there
    whose path has no non-ASCII characters. Closing the dialog fails the call with "cancelled".
    Color depths: ${depthsByVersion.join('; ')}. The project is saved at once, so the build tools
    work on it. Afterwards call project_get_info, and do not create several projects in a row
    without being asked.`,
  input: {
    projectName: z
      .string()
      .regex(/^[\w-]{1,64}$/)
      .describe(
        'Name of the project and its folder: letters, digits, "_" and "-", 1 to 64 characters.',
      ),
    directory: z
      .string()
      .min(1)
      .max(260)
      .optional()
      .describe(
        'Parent folder the user asked for (for "the current workspace" the path of your workspace folder). Omit it to let the user pick one in a dialog; never guess a location.',
      ),
    lvglVersion: z
      .string()
      .min(1)
      .max(20)
      .optional()
      .describe(
        visibleLvglVersions
          .map(({ id }) => (id === defaultLvglVersion.id ? `"${id}" (default)` : `"${id}"`))
          .join(' or ')
          .concat('.'),
      ),
    width: z
      .int()
      .min(1)
      .max(4096)
      .optional()
      .describe(`Screen width in pixels, default ${defaultDisplay.width}.`),
    height: z
      .int()
      .min(1)
      .max(4096)
      .optional()
      .describe(`Screen height in pixels, default ${defaultDisplay.height}.`),
    colorDepth: z
      .literal(colorDepths.toSorted((a, b) => a - b))
      .optional()
      .describe(
        `Bits per pixel, limited by the LVGL version, default ${defaultDisplay.colorDepth}.`,
      ),
  },
});

/**
 * The description below quotes this number, but the schema does not fill it in: an omitted limit
 * arrives as undefined. Keep it between 1 and 20, the range that limit accepts, or the text would
 * promise a default that a caller could not ask for.
 */
export const defaultRecentProjects = 10;

/**
 * Has no requires entry because the list is needed most when no project is open, to find a path
 * for projectOpen. An entry is a record of an earlier opening, not proof that the file is still
 * there, so opening a listed path can fail.
 */
export const projectListRecent = defineTool({
  name: 'project_list_recent',
  toolset: 'project',
  permission: 'read',
  runsIn: 'renderer',
  mutates: false,
  annotations: repeatable,
  description: oneLine`
    List the projects the user opened recently, newest first, with name, absolute file path and time
    of the last opening. Works with or without an open project. Use it to find a path for
    project_open. An entry only means that the project was opened once: the file may have moved or
    been deleted since.`,
  input: {
    limit: z
      .int()
      .min(1)
      .max(20)
      .optional()
      .describe(`Most entries to return, default ${defaultRecentProjects}.`),
  },
});

/**
 * Does not require a project, because it is refused while one is open. Switching from A to B
 * therefore takes three calls in this order: projectSave, projectClose, projectOpen. The schema
 * checks only the length of the path, 5 to 240 characters; the extension and the absolute,
 * ASCII-only form are stated in the description.
 */
export const projectOpen = defineTool({
  name: 'project_open',
  opens: true,
  toolset: 'project',
  permission: 'edit',
  runsIn: 'renderer',
  mutates: false,
  takesTurns: true,
  requires: { idle: true, notBuilding: true },
  annotations: additive,
  description: oneLine`
    Open a project file by its absolute path, like "Open Project" in the File menu but without a
    dialog. Refused while a project is open: call project_save, then project_close; this is how to
    switch projects. Take the path from project_list_recent or from the user. It must be absolute,
    end with "${projectFileExtension}", hold no ".." and only ASCII characters (the build tools
    cannot handle Chinese paths), and must not be a network path. The undo history starts empty. A
    crash-recovery backup left by an earlier run is not opened, and missing build files are not
    restored: the result tells of both. Afterwards call project_get_info.`,
  input: {
    path: z
      .string()
      .min(5)
      .max(240)
      .describe(
        `Absolute path of the "${projectFileExtension}" project file, which other tools return as filePath.`,
      ),
  },
});

/**
 * Marked as idempotent, since a second save without edits in between leaves the same project file,
 * yet not as read-only, because it writes to disk. It must come before projectClose, which refuses
 * to drop unsaved edits by default.
 */
export const projectSave = defineTool({
  name: 'project_save',
  toolset: 'project',
  permission: 'edit',
  runsIn: 'renderer',
  mutates: false,
  takesTurns: true,
  worksIn: 'project',
  requires: { project: true, idle: true, notBuilding: true },
  annotations: { readOnlyHint: false, destructiveHint: false, idempotentHint: true },
  description: oneLine`
    Save the open project to its "${projectFileExtension}" file, like "Save" in the File menu. Your
    edits live only in the app until they are saved: save after a batch of changes and before
    project_close or opening another project. Cheap and safe to repeat. It never asks for a
    location, so it fails for a project without a file. The build tools save by themselves.`,
  input: {},
});

/**
 * Annotations belong to the tool and cannot depend on an argument, so the tool is marked
 * destructive for its worst case, discardChanges true. With unsaved edits and discardChanges left
 * out the call is refused; with true the edits and their recovery backup are gone.
 */
export const projectClose = defineTool({
  name: 'project_close',
  toolset: 'project',
  permission: 'edit',
  runsIn: 'renderer',
  mutates: false,
  takesTurns: true,
  worksIn: 'project',
  requires: { project: true, idle: true, notBuilding: true },
  annotations: destructive,
  description: oneLine`
    Close the project and return to the welcome page, like "Close Project" in the File menu. Refused
    while there are unsaved changes (call project_save first) unless discardChanges is true, which
    loses them for good, including the crash-recovery backup. Also refused while a build or the
    simulator runs. Afterwards call project_open or project_create.`,
  input: {
    discardChanges: z
      .boolean()
      .optional()
      .describe(
        "Close even with unsaved changes and discard them; only with the user's consent. Default false.",
      ),
  },
});

/**
 * The toolset stands after the spread, so it wins over any value readsDesign may bring. Asking
 * without kind returns translation keys but no texts; a caller that wants the texts before
 * i18nSetEntries must pass kind "translations". A new kind has to be added to the enum and
 * explained in the description, as the model learns its meaning only there.
 */
export const resourceList = defineTool({
  ...readsDesign,
  name: 'resource_list',
  toolset: 'project',
  description: oneLine`
    List the resources that widgets can reference. "images", "fonts" and "videos" are the project
    asset paths that RESOURCE properties accept, also of files that were copied into the project's
    folders. images also give imageSettings, the settings that differ from the defaults (change
    them with image_settings_set), the project colorDepth and the storageMedia. fonts also list the
    built-in presetFonts, whose "preset:..." value a typography's fontFile takes; only the one
    marked cjk (${defaultPresetFont}) has Chinese, Japanese and Korean glyphs. "typographies" are
    the named text styles with font file, size and bitmap or vector storage; "typo:<id>" refers to
    one. "storageMedia" are the media that image and vector font files can be stored on.
    "translations" are the languages and keys. Without kind every kind is returned, with the
    translation keys only; kind "translations" adds the text of each language. Long lists are cut
    and report how many entries were left out.`,
  input: {
    kind: z
      .enum(['images', 'fonts', 'videos', 'typographies', 'translations', 'storageMedia'])
      .optional()
      .describe('Return only this kind; default all kinds.'),
  },
});
