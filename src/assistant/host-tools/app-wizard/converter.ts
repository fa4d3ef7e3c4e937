/*
 * Carries requests to the AppWizard plug-in and holds the path checks shared by inspecting,
 * converting and comparing. An answer counts only if it reports success and has the fields its
 * method needs; anything else becomes a refusal that is thrown. Error codes about paths are
 * translated into a message with a hint for the user, and other failures keep the plug-in's own
 * reason.
 */
import { existsSync } from 'node:fs';
import { isAbsolute } from 'node:path';
import { isRecord } from '../../../base/is-record.ts';
import { ownValue } from '../../../base/own-value.ts';
import {
  appWizardPluginId,
  type AppWizardPrecheck,
  type ConversionCoverage,
} from '../../../bridge/plugin-operations.ts';
import { climbsUp } from '../../../model/resources/climbs-up.ts';
import { refusal } from '../../calls/tool-result.ts';
import { noScreenshotsAnswer } from '../../catalogue/tools/app-wizard.ts';
import type { HostToolContext } from '../host-tool-handlers.ts';
import { isLocalPath, isNetworkPath, isWindows } from '../local-path.ts';

// A plug-in reads and converts the projects of AppWizard.

interface ConverterAnswers {
  /**
   * The keys are the method names sent to the plug-in, so the method passed to askConverter
   * decides the type of its result.
   */
  readonly inspect: { readonly projects: readonly InspectedProject[] };
  readonly run: {
    readonly filePath: string;
    readonly projectDir: string;
    readonly reportFile?: string;
    readonly coverage?: ConversionCoverage;
  };
  readonly 'compare-screens': {
    readonly screens: readonly ComparedScreen[];
    readonly unusedReferences?: readonly string[];
    readonly reportFile?: string;
    readonly previews?: readonly { readonly name: string; readonly png: string }[];
  };
}

/**
 * A project that could be read has a precheck. Callers have to cope with one that has only an
 * error, or neither.
 */
export interface InspectedProject {
  readonly projectFile: string;
  readonly precheck?: AppWizardPrecheck;
  readonly error?: string;
}

export interface ComparedScreen {
  readonly name: string;
  readonly status: 'pass' | 'fail' | 'unmatched' | 'skipped';
  /**
   * A share and not a percentage: 0.05 stands for 5 percent.
   */
  readonly diffRatio?: number;
  readonly diffBounds?: unknown;
  readonly aspectMismatch?: boolean;
  readonly matchedBy?: string;
  readonly referenceFile?: string;
  readonly sideBySideFile?: string;
  readonly reason?: string;
}

type Method = keyof ConverterAnswers;

/** What has to be in an answer. */
const needed: { readonly [Name in Method]: readonly (keyof ConverterAnswers[Name])[] } = {
  inspect: ['projects'],
  run: ['filePath', 'projectDir'],
  'compare-screens': ['screens'],
};

/** Refuses the call when the plug-in fails; `step` says what it was about to do. */
export async function askConverter<Name extends Method>(
  { plugins }: Pick<HostToolContext, 'plugins'>,
  method: Name,
  args: object,
  step: string,
): Promise<ConverterAnswers[Name]> {
  // A host without plug-ins is treated like a failed answer, so that both take the same way
  // through the table below.
  const answer = plugins
    ? await plugins.invoke(appWizardPluginId, method, args)
    : { success: false, error: 'plugin-not-loaded' };
  // A reply that is no record is replaced by a failed one. Taking out success and error leaves
  // just the payload.
  const { success, error, ...data } = isRecord(answer) ? answer : invalidReply;
  // An empty list passes as present, so an inspection that finds no project still reaches the
  // caller. Success without a needed field is refused as an 'unknown error'.
  if (success && needed[method].every((field) => data[field as string])) {
    return data as unknown as ConverterAnswers[Name];
  }
  const reason = String(error || 'unknown error');
  // By then the paths have been looked at.
  const known = method === 'run' ? undefined : ownValue(pathErrors, reason);
  throw refusal(...(known?.(step) ?? ['internal', `${step} failed: ${reason}.`]));
}

const invalidReply: Readonly<Record<string, unknown>> = {
  success: false,
  error: 'invalid reply from the plugin',
};

/**
 * The argument list of refusal, so that an entry of the table can be spread into the call.
 */
type Refusal = Parameters<typeof refusal>;

/**
 * Used for a missing plug-in and a missing method alike: for the client, the tool does not exist
 * in either case.
 */
const unknownTool: Refusal = ['not-found', 'Unknown tool.', 'List the available tools first.'];

/** What the plug-in can say of a path. */
const pathErrors: Readonly<Record<string, (step: string) => Refusal>> = {
  'plugin-not-loaded': () => unknownTool,
  'plugin-method-not-found': () => unknownTool,
  'not-found': (step) => [
    'not-found',
    `${step}: the path does not exist.`,
    'Check the path with the user.',
  ],
  'no-project': (step) => [
    'not-found',
    `${step}: no .AppWizard file was found in that folder.`,
    'Ask the user for the .AppWizard file itself or another folder.',
  ],
  'not-an-appwizard-file': (step) => [
    'invalid-argument',
    `${step}: the file is not a .AppWizard project.`,
    'Pass the .AppWizard file or its folder.',
  ],
  'no-images': (step) => [
    'invalid-argument',
    `${step}: the folder has no PNG, JPG or BMP images.`,
    'Ask the user where the screenshots are.',
  ],
  'not-an-image': (step) => [
    'invalid-argument',
    `${step}: the file is not a PNG, JPG or BMP image.`,
    'Pass a screenshot folder or an image file.',
  ],
};

/**
 * The message shows a path in the form of the system the app runs on.
 */
const examplePath = isWindows ? 'D:/work/x' : '/home/me/x';

/**
 * Returns nothing when the path is fine and throws otherwise. The field is named in the message
 * and in the details, so the client knows which argument to correct.
 */
export function checkAbsolutePath(value: string, field: string): void {
  if (isLocalPath(value)) return;
  throw refusal(
    'invalid-argument',
    `${field} must be an absolute local path such as "${examplePath}" without "..".`,
    'Ask the user for the full path.',
    { field },
  );
}

/** A path below another one, or one of its own. */
export function checkPathIn(value: string, field: string): void {
  // A relative path that stays below its folder passes at once, such as 'home.png'. Any other has
  // to be a full local path, so '../secret.png' is refused.
  if (isAbsolute(value) || isNetworkPath(value) || climbsUp(value)) checkAbsolutePath(value, field);
}

export function checkReferenceScreenshots(path: string): void {
  checkAbsolutePath(path, 'referenceScreenshots');
  // A single image is accepted as well as a folder, so only existence is checked here.
  if (existsSync(path)) return;
  throw refusal(
    'not-found',
    'referenceScreenshots does not exist.',
    'Ask the user for the correct screenshot path.',
  );
}

/**
 * Any answer other than the agreed word for "none" is taken as a path.
 */
export const hasScreenshots = (answer: string): boolean => answer !== noScreenshotsAnswer;
