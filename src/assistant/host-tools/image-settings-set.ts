/*
 * Applies one set of image settings to a list of project images. The arguments are checked first,
 * then the page names the project's images, each image gets a plan in memory, and the patches of
 * all changed images go to the settings file in one call. Refusals over arguments or images are
 * thrown before that write, so one bad image leaves the file as it was. Afterwards the page is
 * told to sync, and the answer sums up the resulting settings of each image.
 */
import { errorText } from '../../base/error-text.ts';
import { type ImageSettings, isGifPath } from '../../model/resources/image-settings.ts';
import { resolveMediumPath } from '../../model/resources/storage-media.ts';
import type { StorageMedium } from '../../model/resources/storage-medium.ts';
import {
  changeImageSettings,
  readImageSettings,
} from '../../resources/images/image-settings-file.ts';
import { refusal, type ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import type { HostToolContext } from './host-tool-handlers.ts';
import { savedProjectDir } from './import-assets.ts';
import { type ImagePlan, planImageSettings, settingNames } from './plan-image-settings.ts';

/**
 * Counted after duplicates are dropped: 60 entries of which 15 are repeats make 45 images and
 * pass.
 */
const maxImages = 50;

/** Changes how images are converted and stored: all of them, or none. */
export async function imageSettingsSet(
  context: Pick<HostToolContext, 'getProjectDir' | 'askPage'>,
  args: ArgsOf<'image_settings_set'>,
  signal: AbortSignal,
): Promise<ToolResult> {
  const projectDir = savedProjectDir(context);
  // A Set keeps the order of first appearance, so the answer lists the images as the client did,
  // each once.
  const paths = [...new Set(args.images)];
  checkArguments(args, paths);
  const resources = await context.askPage('resource_list', { kind: 'images' });
  if (!resources.ok) return resources;
  const project = readResources(resources.data);
  // A copy, since the loop below writes the planned settings into it.
  const settings: Record<string, ImageSettings> = { ...(await readImageSettings(projectDir)) };
  // The order matters: each plan's settings go in before the next image is planned, so its search
  // for a free file path also sees the paths given out earlier in this call. A refusal for any
  // image ends the loop with nothing written.
  const plans = paths.map((path) => {
    checkImage(path, project);
    const plan = planImageSettings(path, settings, args, project);
    settings[path] = plan.settings;
    return plan;
  });

  // Images that already have the wanted settings aren't written, yet they still appear in the
  // answer. When none changes, applied is false and the page isn't asked to sync.
  const changed = plans.filter(({ changed }) => changed.length > 0);
  const warnings = plans.flatMap((plan) => plan.warnings);
  const applied = changed.length > 0 && !args.dryRun;
  if (applied) {
    // The last point at which the call can be cancelled. Once writing has begun the signal is no
    // longer looked at, so the page still hears of a changed file.
    signal.throwIfAborted();
    await write(projectDir, changed);
    const synced = await context.askPage('image_settings_sync', { reason: 'image_settings_set' });
    // The file is already written by now, so a failed sync must not make the call look failed.
    if (!synced.ok) warnings.push(notRefreshed);
  }
  return {
    ok: true,
    data: {
      applied,
      ...(args.dryRun && { dryRun: true }),
      changedImages: changed.length,
      images: plans.map((plan) => summary(plan, project.storageMedia)),
      ...(warnings.length > 0 && { warnings }),
      next: 'Run build_generate to regenerate the code with the new image settings.',
      undo: 'Not undoable with Ctrl+Z; call image_settings_set with the previous values to revert.',
    },
  };
}

const notRefreshed =
  'The settings were saved but the app could not refresh its resource panel; reopen the project or the resource panel to see them.';

function checkArguments(args: ArgsOf<'image_settings_set'>, paths: readonly string[]): void {
  if (paths.length > maxImages) {
    throw refusal('invalid-argument', `images: at most ${maxImages} images per call.`);
  }
  // Only undefined counts as missing: alphaDither false and storagePath "" are settings too.
  if (settingNames.every((name) => args[name] === undefined)) {
    throw refusal(
      'invalid-argument',
      'arguments: no setting given.',
      'Pass at least one of colorFormat, compression, ditherAlgorithm, alphaDither, rotation, storageSource.',
    );
  }
  // The paths are unique here, so one image named twice still counts as one.
  if (args.storagePath !== undefined && paths.length !== 1) {
    throw refusal(
      'invalid-argument',
      'storagePath: needs exactly one image; with several images the file names are derived from the image names.',
    );
  }
}

/** What the page tells of the project's images. */
export interface ProjectImages {
  readonly items: readonly string[];
  /**
   * How many images the page left off its list; it only decides which hint a missing image gets.
   */
  readonly omitted: number;
  readonly storageMedia: readonly StorageMedium[];
  readonly colorDepth?: number;
}

/**
 * The answer arrives untyped. Without a list of items nothing can be checked, so that is refused,
 * while a missing omitted or storageMedia becomes 0 or an empty list and colorDepth may stay
 * undefined.
 */
function readResources(data: unknown): ProjectImages {
  const {
    images,
    storageMedia = [],
    colorDepth,
  } = (data ?? {}) as {
    readonly images?: { readonly items?: unknown; readonly omitted?: number };
    readonly storageMedia?: readonly StorageMedium[];
    readonly colorDepth?: number;
  };
  if (!Array.isArray(images?.items)) {
    throw refusal('internal', 'Could not read the project image list.');
  }
  return {
    items: images.items as string[],
    omitted: images.omitted ?? 0,
    storageMedia,
    colorDepth,
  };
}

function checkImage(path: string, { items, omitted }: ProjectImages): void {
  if (!items.includes(path)) {
    throw refusal(
      'not-found',
      `Image "${path}" is not in the project.`,
      omitted > 0
        ? 'The image list is long and was cut; check the path with resource_list kind "images".'
        : 'Use a path from resource_list kind "images", or import the file with image_import first.',
    );
  }
  // Comes after the lookup, so a GIF that isn't in the project is reported as not found.
  if (isGifPath(path)) {
    throw refusal(
      'invalid-argument',
      `images: ${path} is a GIF; GIF images are embedded as they are and have no conversion or storage settings.`,
    );
  }
}

async function write(projectDir: string, plans: readonly ImagePlan[]): Promise<void> {
  try {
    await changeImageSettings(
      projectDir,
      Object.fromEntries(plans.map(({ path, patch }) => [path, patch])),
    );
  } catch (error) {
    // "open 'C:/work/a.json'" becomes "open '<path>'". Relative paths such as "image/a.png" stay
    // readable, because a slash after a letter, digit or dot doesn't start a match.
    const reason = errorText(error).replace(absolutePath, '<path>');
    throw refusal('internal', 'Writing the image settings failed.', reason);
  }
}

// The client has no business with the user's folders.
const absolutePath = /(?:[A-Za-z]:[\\/]|(?<![\w.])\/)[^\s'"]*/g;

/**
 * Shows the planned settings, so a dry run answers with what a real call would store. No storage
 * at all is reported as "direct".
 */
function summary({ path, settings, changed }: ImagePlan, media: readonly StorageMedium[]) {
  const { colorFormat, compression, ditherAlgorithm, alphaDither, rotation } = settings;
  return {
    path,
    colorFormat,
    compression,
    ditherAlgorithm,
    alphaDither,
    rotation,
    storageSource: settings.storage?.source ?? 'direct',
    ...storageSummary(settings.storage, media),
    changed,
  };
}

function storageSummary(storage: ImageSettings['storage'], media: readonly StorageMedium[]) {
  // Direct and virtual storage have no file fields to show.
  if (storage?.source !== 'file') return {};
  const { fileFormat, media: medium, path } = storage;
  return {
    storageFileFormat: fileFormat,
    ...(medium && { storageMedia: medium }),
    storagePath: path,
    ...(path && { finalPath: resolveMediumPath(media, medium, path) }),
  };
}
