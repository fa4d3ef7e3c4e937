import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { ImageStorage } from '../../../model/resources/image-settings.ts';
import { imageVariantKey } from '../../../model/resources/image-variants.ts';
import {
  type ImagePlace,
  resolveImageStorage,
} from '../../../model/resources/resolve-image-storage.ts';
import {
  resolveVirtualImageMacro,
  type VirtualImageMacro,
} from '../../../model/resources/virtual-image-macro.ts';
import { toCLine } from '../../core/c/c-text.ts';
import type { ImageCopy } from './image-copies.ts';

/** A copy of an image, with the place that the product has for it. */
export interface PlacedCopy extends ImageCopy {
  /** The settings of the image may say something else for it. Absent at the image's own size. */
  readonly variant?: string;
  readonly place: ImagePlace;
  /** Only when the product reads it at an address. */
  readonly virtual?: VirtualImageMacro;
  /** What of the settings can't be carried out. */
  readonly placeIssues: readonly string[];
}

export function placeCopy(
  copy: ImageCopy,
  imageStorage: ImageStorage | undefined,
  { macros = [], storageMedia = [], lvglVersion }: ProjectDocument,
): PlacedCopy {
  const { path, kind, box } = copy;
  const variant = kind && box && imageVariantKey(kind, box.width, box.height);
  const {
    storage: place,
    issue,
    variantIssues,
  } = resolveImageStorage(path, imageStorage, macros, storageMedia);
  const placeIssues = [
    ...(issue ? [issue] : []),
    ...variantIssues,
    ...nameIssues(path, place, lvglVersion),
  ];
  const placed = { ...copy, variant, place, placeIssues };
  if (place.kind !== 'virtual') return placed;

  const ownMacro = variant && place.variantMacros[variant];
  const virtual = resolveVirtualImageMacro(place.macro, variant, ownMacro, macros);
  return { ...placed, virtual: { ...virtual, address: toCLine(virtual.address) } };
}

/** LVGL tells by the end of its name what a file is. */
function nameIssues(
  path: string,
  place: ImagePlace,
  lvglVersion: string | undefined,
): readonly string[] {
  if (place.kind !== 'file' || place.format !== 'bin') return [];
  const { major } = resolveLvglVersion(lvglVersion);
  return [place.path, ...Object.values(place.variantPaths)]
    .filter((filePath) => !/\.bin$/i.test(filePath))
    .map(
      (filePath) =>
        `${path}: LVGL ${major} only decodes BIN images whose file name ends with ".bin" ("${filePath}")`,
    );
}
