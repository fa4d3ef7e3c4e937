import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { buildScreenFiles, makeAllFiles } from '../../build-all-files.ts';
import { type BuildInputs, noFonts, noImages } from '../../core/build-context.ts';
import { isGifKey } from '../../core/images/gif-names.ts';
import { type ImageKey, parseImageKey } from '../../core/images/image-names.ts';
import { onceInARow } from '../../once-in-a-row.ts';

export interface RequestedImages {
  /** What code looks up in `imageNameByPath`. */
  readonly images: readonly ImageKey[];
  /** Paths of the images that fill the display. */
  readonly screenBackgrounds: readonly string[];
}

/**
 * The images that the code of a design names, and the sizes that it wants. Only the code knows: it
 * is made once with names that stand for any image.
 */
export const requestedImages = onceInARow(({ project, screenName }: Wish): RequestedImages => {
  const images = new RequestedNames();
  const screenBackgrounds = new RequestedNames();
  const inputs: BuildInputs = {
    project,
    images: {
      ...noImages,
      imageNameByPath: images,
      screenBackgroundImageNameByPath: screenBackgrounds,
    },
    fonts: noFonts,
    lvConfTemplate: '',
    customFiles: [],
    // Clashing names are told when the code is made in earnest.
    isPreview: true,
  };
  if (screenName === undefined) makeAllFiles(inputs);
  else buildScreenFiles(inputs, screenName);
  return {
    images: [...images.requested].map(parseImageKey),
    screenBackgrounds: [...screenBackgrounds.requested],
  };
});

interface Wish {
  readonly project: ProjectDocument;
  /** Absent for the images of all screens. */
  readonly screenName?: string;
}

/** Has a name for every image, and remembers which were asked for. */
class RequestedNames extends Map<string, string> {
  readonly requested = new Set<string>();

  override get(key: string): string | undefined {
    const { path, box } = parseImageKey(key);
    if (path === '' || isGifKey(key)) return undefined;
    // A widget without a size shows the image at its own.
    if (box && !(box.width > 0 && box.height > 0)) return undefined;
    this.requested.add(key);
    return key;
  }
}
