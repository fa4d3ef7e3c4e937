/*
 * Turns the images of a design into C code, and into files for storage media or addresses. It
 * lists the copies that the design needs, decides where each belongs, has a task encode it, and
 * sets aside those that can't be made. GIFs share the task runner but are converted on their own.
 * File paths are assigned next, as the storage export looks them up, and then all is joined into
 * one result. Failures are gathered as messages beside the code that could be made.
 */
import { basename } from 'node:path';
import { errorText } from '../../../base/error-text.ts';
import { toImageSymbolName } from '../../../model/naming/image-names.ts';
import {
  effectiveImageSettings,
  type ImageSettings,
} from '../../../model/resources/image-settings.ts';
import { appendPathSuffix } from '../../../model/resources/storage-paths.ts';
import { findInside } from '../../../resources/folders/resource-paths.ts';
import { readImageSettings } from '../../../resources/images/image-settings-file.ts';
import { projectImages } from '../../../resources/images/project-images.ts';
import {
  buildImageStorageExport,
  type StoredImageEntry,
} from '../../../resources/images/storage/image-storage-export.ts';
import virtualImage from '../../core/images/virtual-image.c.hbs?raw';
import { renderTemplate } from '../../core/templates/template-renderer.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import type { ConversionRequest, ConvertImages } from '../conversions.ts';
import { type StorageExport, writeStorageExport } from '../files/storage-export.ts';
import { tryEach } from '../files/try-each.ts';
import { convertGifs } from './convert-gifs.ts';
import {
  type ConvertedImage,
  derivedMacros,
  hostImages,
  imageFiles,
  imageNames,
  usedDecoders,
} from './converted-image.ts';
import type { RunDesignImageTask } from './design-image-tasks.ts';
import { listImageCopies } from './image-copies.ts';
import { type LeftOutImage, leftOutMessages, withoutLeftOut } from './left-out-images.ts';
import { placeCopy, type PlacedCopy } from './placed-copies.ts';

/**
 * Makes code of the images of a design. Those that can't be read are left out: a comment in the
 * code stands where one is missing, and the user is told.
 */
export const convertImages =
  (runTask: RunDesignImageTask): ConvertImages =>
  async (request) => {
    const { project, projectDir, isDryRun, screenName } = request;
    const { maxSide } = resolveLvglProfile(project.lvglVersion).profile.images;
    const runNamed = withImageNames(runTask);
    const imageSettings = await readImageSettings(projectDir);
    const copies = listImageCopies(project, imageSettings, screenName);
    const { results, errors } = await tryEach(copies, (copy) => {
      const settings = effectiveImageSettings(copy.path, imageSettings[copy.path]);
      return convertCopy(runNamed, request, placeCopy(copy, settings.storage, project), settings);
    });
    const { images, leftOut } = withoutLeftOut(results);
    const gifs = await convertGifs(runNamed, request);

    const filePathBySymbol = assignFilePaths(images);
    const storage = buildImageStorageExport(storedImages(images, filePathBySymbol));
    // A dry run still builds the export, so its errors are reported, but writes nothing to the
    // disk.
    const exportErrors = isDryRun ? [] : await exportImages(request, storage.files);

    const { imageNameByPath, ...names } = imageNames(images);
    // Decides what a lack of macros looks like: undefined when no image has storage settings, an
    // empty list when some do and no macro is missing.
    const isStored = Object.values(imageSettings).some((settings) => settings.storage);
    // The set keeps a message once when several copies of an image raise it: `packed.png` in three
    // sizes would otherwise complain three times. The names of GIFs can share a map with those of
    // images, as their keys start with `gif:`.
    return {
      images: {
        files: [...imageFiles(images), ...gifs.files],
        imageNameByPath: new Map([...imageNameByPath, ...gifs.names]),
        ...names,
        filePathBySymbol,
        fileImageSizeBySymbol: new Map(
          images
            .filter(({ symbol }) => filePathBySymbol.has(symbol))
            .map(({ symbol, width, height }) => [symbol, { width, height }]),
        ),
        imageSettings,
        ...usedDecoders(images),
      },
      errors: [
        ...new Set(images.flatMap(({ placeIssues, issues }) => [...placeIssues, ...issues])),
        ...storage.errors,
        ...exportErrors,
        ...[...errors, ...gifs.errors].map(errorText),
      ],
      warnings: leftOutMessages([...leftOut, ...gifs.leftOut], maxSide),
      hostImages: hostImages(images),
      variantMacros: isStored ? derivedMacros(images) : undefined,
    };
  };

/**
 * Runs even when there is nothing to export, because exports of an earlier run have to go then.
 */
async function exportImages(
  request: ConversionRequest,
  files: StorageExport,
): Promise<readonly string[]> {
  try {
    // Without `await` a failure would come after the `try` had ended and would not become a
    // message.
    await writeStorageExport(request, files, 'image');
    return [];
  } catch (error) {
    return [`image export failed: ${errorText(error)}`];
  }
}

/** Has errors tell at which image they happened. */
function withImageNames(runTask: RunDesignImageTask): RunDesignImageTask {
  return (task, file, request) =>
    runTask(task, file, request).catch((error: unknown) => {
      throw new Error(`${basename(file)}: ${errorText(error)}`);
    });
}

async function convertCopy(
  runTask: RunDesignImageTask,
  { project, projectDir }: ConversionRequest,
  copy: PlacedCopy,
  { colorFormat, compression, ditherAlgorithm, alphaDither, rotation }: ImageSettings,
): Promise<ConvertedImage | LeftOutImage> {
  const { path, name, box, place, virtual } = copy;
  const file = findInside(projectImages.rootOf(projectDir), path);
  // A path such as `../../gone.png` ends here, before a task is started.
  if (!file) return { path, gap: 'unreadable' };
  const encoded = await runTask('convertDesignImage', file, {
    lvglVersion: project.lvglVersion,
    name,
    box,
    rotation,
    settings: { colorFormat, compression, ditherAlgorithm, alphaDither },
    colorDepth: project.display.colorDepth,
    fileFormat: place.kind === 'file' ? place.format : undefined,
    virtual,
  });
  // A string is the reason for a gap, anything else an encoded image.
  if (typeof encoded === 'string') return { path, gap: encoded };
  // The path is put in front here. In the result `issues` has to follow `...encoded`, which would
  // otherwise bring back the bare messages.
  const issues = encoded.issues.map((issue) => `${path}: ${issue}`);
  return { ...copy, ...encoded, issues, symbol: toImageSymbolName(name) };
}

// Images that aren't compiled in: files on a storage medium, and pixels at an address.

/** Where the product finds the files, by the C symbol that each image would have. */
function assignFilePaths(images: readonly ConvertedImage[]): ReadonlyMap<string, string> {
  // Take three copies of `logo.png`: 7x9 with a path of its own, 8x9 and 9x9. The first gets
  // `seven.png` and isn't counted, the second finds a count of 0 and takes `logo.png`, the third
  // finds 1 and takes `logo_fit_9x9.png`. The order of `images` therefore decides which copy has
  // the plain path.
  const paths = new Map<string, string>();
  /** How many copies of an image have a path that follows from its own. */
  const counts = new Map<string, number>();
  for (const { path, kind, variant = '', place, symbol, width, height, result } of images) {
    if (place.kind !== 'file' || !('data' in result)) continue;
    const ownPath = place.variantPaths[variant];
    // Read before it is raised, so the first copy with a derived path still sees 0.
    const count = counts.get(path) ?? 0;
    if (!ownPath) counts.set(path, count + 1);
    // A copy without a kind is numbered instead. `v0` never gets into a path, since a count of 0
    // uses the path without a suffix.
    const suffix = `${kind ?? `v${count}`}_${width}x${height}`;
    const derivedPath = count === 0 ? place.path : appendPathSuffix(place.path, suffix);
    paths.set(symbol, ownPath ?? derivedPath);
  }
  return paths;
}

/** What the user copies onto the storage media, or burns to the addresses. */
function storedImages(
  images: readonly ConvertedImage[],
  filePaths: ReadonlyMap<string, string>,
): readonly StoredImageEntry[] {
  // A result with data is a file for a medium, one with pixels for an address becomes a C file to
  // burn, and one that is compiled in adds nothing.
  return images.flatMap(({ path: source, symbol, width, height, result }) => {
    const entry = { symbol, source, width, height };
    if ('data' in result) return [{ ...entry, ...result, path: filePaths.get(symbol) ?? '' }];
    if (!result.virtualPixels) return [];
    const { hexLines, byteCount } = result.virtualPixels;
    // `pixelSize` is the size of the pixels, not of the C text in `data`. For the symbol
    // `img_flash` the path is `image/ui_virtual_img_img_flash.c`.
    return [
      {
        ...entry,
        path: `image/ui_virtual_img_${symbol}.c`,
        format: 'bin' as const,
        data: Buffer.from(renderTemplate(virtualImage, { symbol, hexLines, byteCount })),
        virtualBurn: { pixelSize: byteCount },
      },
    ];
  });
}
