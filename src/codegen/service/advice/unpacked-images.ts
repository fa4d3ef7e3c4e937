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
  readonly bytes: number;
}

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
  const isPacked = (path: string) => settingsOf(path).compression === 'RLE';
  if (!Object.keys(allSettings).some(isPacked)) return [];

  const { colorDepth } = project.display;
  const { unpacksFiles, keptImages } = resolveLvglProfile(project.lvglVersion).profile.memory;
  const bytesOf = async (copy: ImageCopy) => {
    const { path, box } = copy;
    const { colorFormat, compression, storage } = settingsOf(path);
    const { place } = placeCopy(copy, storage, project);
    if (place.kind === 'file' && !(unpacksFiles && place.format === 'bin')) return 0;
    const file = findInside(projectImages.rootOf(projectDir), path);
    const size = box ?? (file && (await readImageSize(await readFile(file))));
    const { indexBits, includeAlpha } = resolveImagePackingPlan(colorFormat, compression);
    const alphaBytes = includeAlpha && colorDepth !== 32 ? 1 : 0;
    const pixelBytes = indexBits ? indexBits / 8 : Math.ceil(colorDepth / 8) + alphaBytes;
    return size ? size.width * size.height * pixelBytes : 0;
  };
  const copies = listImageCopies(project, allSettings).filter(({ path }) => isPacked(path));
  const images = await Promise.all(
    copies.map(async (copy) => ({
      path: copy.path,
      bytes: Math.round(await bytesOf(copy).catch(() => 0)),
    })),
  );
  return images
    .filter(({ bytes }) => bytes > 0)
    .sort((a, b) => b.bytes - a.bytes)
    .slice(0, Math.max(1, keptImages(project)));
}
