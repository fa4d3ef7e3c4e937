/*
 * Declares the three tools that bring an AppWizard (emWin) project into LVGL: inspect the source,
 * convert it into a new project, then compare the converted screens with screenshots of the old
 * ones. The specs only describe the calls, with no conversion code here, and all three name the
 * same plug-in feature as a requirement. The order matters, because the comparison needs an open
 * project, which is normally the one that the conversion has just made. Descriptions are template
 * strings evaluated when the module loads, so every constant they quote has to be declared above
 * the tool that uses it.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { additive, defineTool, repeatable } from '../tool-spec.ts';

// The conversion of emWin projects, which a plug-in carries out.

const appWizardMcpFeature = 'appwizard-mcp';

/** What stands in place of a path when the user has no screenshots. */
export const noScreenshotsAnswer = 'none';

/**
 * Base schema for the path inputs of inspect and convert. Calling describe on it gives a new
 * schema with its own text, so the tools share the length limits of 3 to 240 characters without
 * sharing a description.
 */
const path = z.string().min(3).max(240);

/**
 * Common part of the two editing tools, spread first so that a key written after it wins. It
 * leaves out requires, because conversion must work without an open project while the comparison
 * needs one. The timeout of 300,000 ms gives these tools five minutes, against one minute for the
 * inspection. The const assertion keeps values such as 'edit' as literal types, which would
 * otherwise widen to string.
 */
const converts = {
  toolset: 'project',
  permission: 'edit',
  runsIn: 'main',
  mutates: true,
  requiresPluginFeature: appWizardMcpFeature,
  timeoutMs: 300_000,
  annotations: additive,
} as const;

/**
 * Does not spread the shared part, since it differs in permission, mutates, timeout and
 * annotations: it only reads, so a client may call it again at will. Only the feature name and the
 * project toolset are the same as for the other two.
 */
export const appWizardInspect = defineTool({
  name: 'appwizard_inspect',
  toolset: 'project',
  permission: 'read',
  runsIn: 'main',
  mutates: false,
  requiresPluginFeature: appWizardMcpFeature,
  timeoutMs: 60_000,
  annotations: repeatable,
  description: oneLine`
    Inspect an AppWizard (emWin) project before you convert it to LVGL. The path names a .AppWizard
    file or a folder that holds one (sub-folders are searched a few levels deep). Nothing is
    written. For every project found it returns display size and color depth, the numbers of
    screens, widgets, interactions and timers, the images, videos and fonts used, how many source
    files need manual porting, the predicted conversion coverage (A converted, B converted with a
    difference to verify, C not converted) and the suggested project name. When a folder holds
    several projects, show the list and let the user choose. Use it first, then appwizard_convert.`,
  input: {
    path: path.describe(
      'Absolute path of a .AppWizard file or of the folder that holds it, such as "D:/work/old_ui/Demo.AppWizard".',
    ),
  },
});

/**
 * The schema leaves referenceScreenshots optional although the conversion depends on it. Were it
 * required, a call without it would fail validation and never reach the "needs-input" answer that
 * makes the client ask the user. The pattern of projectName takes ASCII letters, digits, "_" and
 * "-" and at least one of them: "Demo_2" passes, "my demo" fails on the space. Only notBuilding is
 * required, so the call is possible with no project open.
 */
export const appWizardConvert = defineTool({
  ...converts,
  name: 'appwizard_convert',
  requires: { notBuilding: true },
  description: oneLine`
    Convert an AppWizard (emWin) project into a NEW KZ54 LVGL UI project and open it in the app.
    BEFORE you call it you MUST ask the user whether they can provide screenshots of the source
    AppWizard project (one image per screen, ideally named after the screen, such as
    ID_SCREEN_Main.png) and where they are; never answer that question yourself. Pass the answer in
    referenceScreenshots: the path, or "${noScreenshotsAnswer}". Without referenceScreenshots the
    tool does nothing and returns status "needs-input" (in chat clients with forms the user is asked
    in the chat). The source is a .AppWizard file or a folder with exactly one project; call
    appwizard_inspect first when unsure. The new project folder must not exist yet inside parentDir,
    and the whole path must be absolute, ASCII only and without "..". The result has the new project
    path, the conversion coverage and the path of the report import/import-report.md (items marked C
    were not converted, items marked B must be examined by a person). A project that is already open
    is NOT replaced: the result says opened=false; call project_save and project_close, then
    project_open with the returned path. With screenshots, call appwizard_compare_screens next with
    the same path.`,
  input: {
    source: path.describe(
      'Absolute path of the .AppWizard file, or of a folder that holds exactly one .AppWizard project.',
    ),
    parentDir: path.describe(
      'Absolute, ASCII-only folder in which the new project folder is created, such as "D:/work/lvgl_projects".',
    ),
    projectName: z
      .string()
      .regex(/^[\w-]+$/)
      .max(60)
      .optional()
      .describe(
        'Name of the new project and its folder: letters, digits, "_" and "-" only; default the name of the .AppWizard file.',
      ),
    lvglVersion: z
      .string()
      .min(2)
      .max(20)
      .optional()
      .describe(
        'LVGL version of the new project, such as "v8.3.11"; default the version that the app recommends.',
      ),
    referenceScreenshots: z
      .string()
      .min(1)
      .max(240)
      .optional()
      .describe(
        `The user's answer to the screenshot question: the absolute path of a screenshot folder or image file, or "${noScreenshotsAnswer}". Never guess it: leave it out until the user has answered.`,
      ),
  },
});

/**
 * Counted per color channel, with the limit itself still equal: a difference of 8 passes, 9
 * counts. Five bits per channel, as RGB565 has for red and blue, can lose up to 7: 100 becomes 96
 * when its low three bits are dropped, and 103 becomes 96 as well.
 */
export const defaultTolerance = 8;
/**
 * Share of differing pixels that a screen may have and still pass, the limit included. On a
 * display of 480 x 272, which has 130,560 pixels, 6,528 of them may differ.
 */
export const defaultMaxDiffPercent = 5;

/**
 * Adds worksIn and project: true to the shared part, since its subject is the open project.
 * Tolerance and maxDiffPercent are optional without a schema default: when left out they stay
 * undefined, and the exported constants only supply the numbers in the texts here. Code that runs
 * the tool has to apply the same constants, or the description would promise other limits than the
 * ones used.
 */
export const appWizardCompareScreens = defineTool({
  ...converts,
  name: 'appwizard_compare_screens',
  worksIn: 'project',
  requires: { project: true, notBuilding: true },
  description: oneLine`
    Compare the screens of the open (converted) project with screenshots of the source AppWizard
    project. For every screen it switches the editor to that screen, takes a screenshot of the
    design canvas, scales both images to the display size and counts the differing pixels; the
    previously active screen is restored at the end. Screenshots are matched to screens by file name
    (ignoring case, a leading "ID_SCREEN_" and punctuation) or explicitly by mapping; only when no
    name matches at all and the counts are equal are they paired in name order. The result lists per
    screen status (pass, fail, unmatched, skipped), diffPercent, the bounding box of the differences
    and the path of a side-by-side image (reference, converted, difference), and returns the worst
    failing screens as images too. The reports are written to import/compare/ of the project. The
    canvas screenshot is the editor view, so fonts and anti-aliasing differ slightly: small
    percentages are noise; fix large ones with the design tools, then compare again. Switching
    screens clears the editor's undo history. Needs the Design Canvas tab to be shown.`,
  input: {
    referenceScreenshots: z
      .string()
      .min(1)
      .max(240)
      .describe(
        'Absolute path of the folder with the AppWizard screenshots, or of one image file (PNG, JPG or BMP).',
      ),
    screens: z
      .array(z.string().min(1).max(100))
      .max(100)
      .optional()
      .describe('Screen names or ids to compare; default every screen of the project.'),
    mapping: z
      .record(z.string().min(1).max(100), z.string().min(1).max(240))
      .optional()
      .describe(
        'Explicit pairs: screen name or id to screenshot file path, absolute or relative to referenceScreenshots.',
      ),
    tolerance: z
      .int()
      .min(0)
      .max(64)
      .optional()
      .describe(
        `Largest difference per color channel (0-255) that still counts as equal. Default ${defaultTolerance}, which absorbs RGB565 rounding.`,
      ),
    maxDiffPercent: z
      .number()
      .min(0)
      .max(100)
      .optional()
      .describe(
        `A screen passes when at most this percentage of its pixels differ; default ${defaultMaxDiffPercent}.`,
      ),
  },
});
