import { appendPathSuffix } from '../../../model/resources/storage-paths.ts';
import type { StoredImageEntry } from '../../../resources/images/storage/image-storage-export.ts';
import virtualImage from '../../core/images/virtual-image.c.hbs?raw';
import { renderTemplate } from '../../core/templates/template-renderer.ts';
import type { ConvertedImage } from './converted-image.ts';

// Images that aren't compiled in: files on a storage medium, and pixels at an address.

/** Where the product finds the files, by the C symbol that each image would have. */
export function assignFilePaths(images: readonly ConvertedImage[]): ReadonlyMap<string, string> {
  const paths = new Map<string, string>();
  /** How many copies of an image have a path that follows from its own. */
  const counts = new Map<string, number>();
  for (const { path, kind, variant = '', place, symbol, width, height, result } of images) {
    if (place.kind !== 'file' || !('data' in result)) continue;
    const ownPath = place.variantPaths[variant];
    const count = counts.get(path) ?? 0;
    if (!ownPath) counts.set(path, count + 1);
    const suffix = `${kind ?? `v${count}`}_${width}x${height}`;
    const derivedPath = count === 0 ? place.path : appendPathSuffix(place.path, suffix);
    paths.set(symbol, withKnownExtension(ownPath ?? derivedPath));
  }
  return paths;
}

/** LVGL tells by the end of its name what a file is, and LVGL 8 knows only these. */
function withKnownExtension(path: string): string {
  return path.replace(/\.(?:bin|png|bmp|jpe?g)$/i, (extension) =>
    extension.toLowerCase().replace('jpeg', 'jpg'),
  );
}

/** What the user copies onto the storage media, or burns to the addresses. */
export function storedImages(
  images: readonly ConvertedImage[],
  filePaths: ReadonlyMap<string, string>,
): readonly StoredImageEntry[] {
  return images.flatMap(({ path: source, symbol, width, height, result }) => {
    const entry = { symbol, source, width, height };
    if ('data' in result) return [{ ...entry, ...result, path: filePaths.get(symbol) ?? '' }];
    if (!result.virtualPixels) return [];
    const { hexLines, byteCount } = result.virtualPixels;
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
