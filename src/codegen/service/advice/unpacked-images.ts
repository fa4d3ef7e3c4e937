/*
 * Works out how much memory the packed images take once unpacked. The settings decide first
 * whether any image can matter, before a file is opened. Each copy is then sized by where it is
 * placed and how it is packed, and the largest are returned, as many as LVGL may hold at once.
 */
import { readFile } from 'node:fs/promises';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { effectiveImageSettings } from '../../../model/resources/image-settings.ts';
import { findInside } from '../../../resources/folders/resource-paths.ts';
import { resolveImagePackingPlan } from '../../../resources/images/convert/convert-to-lvgl.ts';
import { readImageSize } from '../../../resources/images/decode/read-image-size.ts';
import { readImageSettings } from '../../../resources/images/image-settings-file.ts';
import { projectImages } from '../../../resources/images/project-images.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import { type ImageCopy, listImageCopies } from '../images/image-copies.ts';
import { placeCopy } from '../images/placed-copies.ts';

export interface UnpackedImage {
  readonly path: string;
  readonly packing: 'RLE' | 'PNG';
  /**
   * The size of the pixels after unpacking, not that of the file.
   */
  readonly bytes: number;
}

/** While a PNG file is read, its pixels are there twice. */
const pngPixelBytes = 2 * 4;

/**
 * The compressed images that take most of LVGL's memory. Each is unpacked there while it is drawn,
 * one at a time, unless LVGL keeps some of them.
 */
export async function largestUnpackedImages(
  project: ProjectDocument,
  projectDir: string,
): Promise<readonly UnpackedImage[]> {
  const allSettings = await readImageSettings(projectDir);
  const settingsOf = (path: string) => effectiveImageSettings(path, allSettings[path]);
  // A quick first test on the settings alone; unpacked below decides for good, once the place of
  // the copy is known.
  const isPacked = (path: string) => {
    const { compression, storage } = settingsOf(path);
    return compression === 'RLE' || storage?.source === 'file';
  };
  if (!Object.keys(allSettings).some(isPacked)) return [];

  const { colorDepth } = project.display;
  const { unpacksFiles, keptImages } = resolveLvglProfile(project.lvglVersion).profile.memory;
  const unpacked = async (copy: ImageCopy): Promise<UnpackedImage | undefined> => {
    const { path, box } = copy;
    const { colorFormat, compression, storage } = settingsOf(path);
    const { place } = placeCopy(copy, storage, project);
    const isPng = place.kind === 'file' && place.format === 'png';
    // RLE in the program is unpacked by every version here, in a bin file just by those whose
    // profile says so.
    const isRle = place.kind !== 'file' || (unpacksFiles && place.format === 'bin');
    if (!isPng && !(isRle && compression === 'RLE')) return undefined;

    const file = findInside(projectImages.rootOf(projectDir), path);
    // A copy with a box has that size, so its file needn't be read.
    const size = box ?? (file && (await readImageSize(await readFile(file))));
    if (!size) return undefined;
    const { indexBits, includeAlpha } = resolveImagePackingPlan(colorFormat, compression);
    // At 32 bits the color already has room for alpha; at 16 it takes a third byte.
    const alphaBytes = includeAlpha && colorDepth !== 32 ? 1 : 0;
    const pixelBytes = indexBits ? indexBits / 8 : Math.ceil(colorDepth / 8) + alphaBytes;
    // 100 * 50 pixels take 15000 bytes at 3 each, and 40000 as PNG. Fewer than 8 index bits give
    // fractions, hence the rounding.
    const bytes = Math.round(size.width * size.height * (isPng ? pngPixelBytes : pixelBytes));
    return { path, packing: isPng ? 'PNG' : 'RLE', bytes };
  };
  const copies = listImageCopies(project, allSettings).filter(({ path }) => isPacked(path));
  // An image that can't be read is left out, so that it doesn't stop the estimate for the others.
  const images = await Promise.all(copies.map((copy) => unpacked(copy).catch(() => undefined)));
  // Even when LVGL keeps none, the one being drawn has to fit.
  return images
    .filter((image) => image !== undefined)
    .sort((a, b) => b.bytes - a.bytes)
    .slice(0, Math.max(1, keptImages(project)));
}
