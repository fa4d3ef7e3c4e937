/*
 * Takes a picture of each chosen screen in the open project and has the plug-in compare them with
 * reference screenshots. Paths are checked first, then the page names the screens, the pictures
 * are taken one after the other while the window can be captured, and one request carries them all
 * to the plug-in. The answer is turned into a summary, a list with percentages, preview images and
 * a hint for the next step. Failures of the page are returned as results, while bad arguments and
 * plug-in failures are thrown as refusals.
 */
import { dirname } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { isRecord } from '../../../base/is-record.ts';
import { makeFolderInside } from '../../../platform/files/change-inside.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import { failed, refusal, type ToolFailure, type ToolResult } from '../../calls/tool-result.ts';
import type { ArgsOf } from '../../catalogue/catalogue.ts';
import { defaultMaxDiffPercent, defaultTolerance } from '../../catalogue/tools/app-wizard.ts';
import { canvasScreenshot, withCapturableWindow } from '../canvas-screenshot.ts';
import type { HostToolContext } from '../host-tool-handlers.ts';
import {
  askConverter,
  checkPathIn,
  checkReferenceScreenshots,
  type ComparedScreen,
} from './converter.ts';

/** Compares each screen with a picture of the project that it was converted from. */
export async function compareAppWizardScreens(
  context: HostToolContext,
  args: ArgsOf<'appwizard_compare_screens'>,
  signal: AbortSignal,
): Promise<ToolResult> {
  const { referenceScreenshots: referencePath, mapping, tolerance = defaultTolerance } = args;
  const { maxDiffPercent = defaultMaxDiffPercent } = args;
  const projectDir = context.getProjectDir();
  if (!projectDir) {
    throw refusal('no-project', 'No project is open.', 'Open the converted project first.');
  }
  // The paths are checked before the page is asked, so a wrong one is refused without switching
  // screens.
  checkReferenceScreenshots(referencePath);
  for (const path of Object.values(mapping ?? {})) checkPathIn(path, 'mapping');
  const info = await context.askPage('project_get_info', {});
  if (!info.ok) return info;
  const project = readProject(info.data);
  const screens = chooseScreens(project.screens, args.screens);
  const pictures = await withCapturableWindow(context.window, () =>
    captureScreens(context, screens, project.activeScreenId, signal),
  );
  // A failure has the field 'ok' and an array has not, which tells the two apart for the compiler
  // as well.
  if ('ok' in pictures) return pictures;

  // The plug-in call below gets no signal, so this is the last point where an abort stops the
  // work.
  signal.throwIfAborted();
  const outputDir = resolveInside(projectDir, 'import/compare');
  // This makes the parent folder, import, and not outputDir itself.
  await makeFolderInside(projectDir, dirname(outputDir));
  // Arguments are given in percent and the plug-in takes a ratio, so 5 becomes 0.05. An absent
  // mapping is left out of the request altogether.
  const request = {
    referencePath,
    display: project.display,
    screens: pictures,
    ...(mapping && { mapping }),
    tolerance,
    maxDiffRatio: maxDiffPercent / 100,
    outputDir,
    previewCount: 2,
  };
  const step = 'Comparing the screens';
  const compared = await askConverter(context, 'compare-screens', request, step);
  // The plug-in may omit these lists; with empty ones the code below needs no further checks.
  const { unusedReferences = [], reportFile, previews = [] } = compared;
  const count = (status: ComparedScreen['status']) =>
    compared.screens.filter((screen) => screen.status === status).length;
  return {
    ok: true,
    data: {
      summary: {
        total: compared.screens.length,
        passed: count('pass'),
        failed: count('fail'),
        unmatched: count('unmatched'),
        skipped: count('skipped'),
        maxDiffPercent,
      },
      screens: compared.screens.map(describeScreen),
      ...(unusedReferences.length > 0 && { unusedReferences }),
      ...(reportFile && { reportFile }),
      imagesShown: previews.map(({ name }) => name),
      next: nextStep(count('fail'), count('unmatched')),
    },
    images: previews.map(({ png }) => ({ mimeType: 'image/png', data: png })),
  };
}

interface Screen {
  readonly id: string;
  readonly name: string;
}

interface Project {
  readonly display: unknown;
  readonly screens: readonly Screen[];
  readonly activeScreenId: string;
}

/**
 * Only the fields used here are looked at. The display just has to be there, since it is handed on
 * to the plug-in unread.
 */
function readProject(data: unknown): Project {
  const isProject =
    isRecord(data) &&
    data.display &&
    Array.isArray(data.screens) &&
    typeof data.activeScreenId === 'string';
  if (isProject) return data as unknown as Project;
  throw refusal('internal', 'The app returned invalid project information.');
}

/**
 * Gives the wanted screens in the order in which they were asked for, or the whole project when
 * nothing is wanted. A key is tried as an id on all screens before it is tried as a name: with the
 * screens a/Home and b/a, the key 'a' means Home.
 */
function chooseScreens(
  screens: readonly Screen[],
  wanted: readonly string[] | undefined,
): readonly Screen[] {
  const find = (key: string) =>
    screens.find(({ id }) => id === key) ?? screens.find(({ name }) => name === key);
  // Unknown keys are collected first, so that one refusal names them together.
  const missing = wanted?.filter((key) => !find(key)) ?? [];
  if (missing.length > 0) {
    const available = screens.map(({ name }) => name);
    throw refusal(
      'not-found',
      `Screen not found: ${missing.join(', ')}.`,
      `Available screens: ${available.join(', ')}`,
      { available },
    );
  }
  // Keys without a screen were refused above, so the empty array only satisfies the types and
  // drops nothing.
  const chosen = wanted ? wanted.flatMap((key) => find(key) ?? []) : screens;
  if (chosen.length > 0) return chosen;
  throw refusal('invalid-argument', 'The project has no screens to compare.');
}

// The page draws the screen that it has changed to.
const settleMs = 400;

/** The user finds the editor as it was, whatever happens. */
async function captureScreens(
  context: HostToolContext,
  screens: readonly Screen[],
  activeAtStart: string,
  signal: AbortSignal,
): Promise<readonly (Screen & { readonly png: string })[] | ToolFailure> {
  const pictures: (Screen & { readonly png: string })[] = [];
  // The screen that the page shows, as far as its answers tell. The cleanup below relies on it.
  let active = activeAtStart;
  const activate = async (id: string): Promise<ToolResult> => {
    const answer = await context.askPage('screen_set_active', { id });
    // A refused switch leaves this unchanged, so the cleanup does not undo a switch that never
    // happened.
    if (answer.ok) active = id;
    return answer;
  };
  try {
    for (const { id, name } of screens) {
      // An abort is noticed between two pictures; it throws, and the cleanup still runs.
      signal.throwIfAborted();
      // A screen that is already shown needs neither the switch nor the wait.
      if (id !== active) {
        const switched = await activate(id);
        if (!switched.ok) return switched;
        await sleep(settleMs);
      }
      const shot = await canvasScreenshot(context);
      // One failed picture ends the run, and the pictures taken so far are dropped.
      if (!shot.ok) return shot;
      const png = shot.images?.[0]?.data;
      if (!png) return failed('internal', 'The screenshot came back without an image.');
      pictures.push({ id, name, png });
    }
    return pictures;
  } finally {
    // This runs after a return as well as after a throw. It returns nothing itself, so the result
    // of the block above stands.
    if (active !== activeAtStart) await activate(activeAtStart);
  }
}

/**
 * Replaces the ratio by a percentage with two decimals, 0.123456 becoming 12.35, and the aspect
 * flag by a sentence. The other fields pass through. The test for undefined keeps a ratio of 0,
 * which is shown as 0 percent.
 */
function describeScreen({ diffRatio, aspectMismatch, ...screen }: ComparedScreen) {
  return {
    ...screen,
    ...(diffRatio !== undefined && { diffPercent: Math.round(diffRatio * 10_000) / 100 }),
    ...(aspectMismatch && {
      warning: 'The screenshot has another aspect ratio than the display and was stretched.',
    }),
  };
}

/**
 * Failed screens go before unmatched ones: with one failed and two unmatched, the text speaks only
 * of the failed one.
 */
function nextStep(failedCount: number, unmatchedCount: number): string {
  if (failedCount > 0) {
    return 'Look at the returned images (reference | converted | difference, red marks the differences) and at diffBounds, fix the screens that fail with the design tools, then run this tool again for just those screens (screens).';
  }
  return unmatchedCount > 0
    ? 'Some screens have no screenshot: ask the user for them, or pass mapping to pair them by hand.'
    : 'All compared screens are within the threshold. Report the result to the user.';
}
