/*
 * Sorts the results of converting images into those that the product gets and those that it
 * doesn't, and words the latter for the log. A caller passes its mixed results to `withoutLeftOut`
 * and hands the `leftOut` part on to `leftOutMessages`.
 */
import { firstNames } from '../../../base/first-names.ts';
import type { LogMessage } from '../../../bridge/log-operations.ts';
import type { ImageGap } from './design-image-tasks.ts';

/** An image that the design shows and the product doesn't. */
export interface LeftOutImage {
  readonly path: string;
  readonly gap: ImageGap;
}

export function withoutLeftOut<Image extends object>(
  results: readonly (Image | LeftOutImage)[],
): { readonly images: readonly Image[]; readonly leftOut: readonly LeftOutImage[] } {
  // The mere presence of the key decides, so no `Image` type may have a `gap` of its own, not even
  // an undefined one.
  const isLeftOut = (image: Image | LeftOutImage): image is LeftOutImage => 'gap' in image;
  const isThere = (image: Image | LeftOutImage): image is Image => !isLeftOut(image);
  return { images: results.filter(isThere), leftOut: results.filter(isLeftOut) };
}

/** Tells which images the code lacks, one line for each reason. */
export function leftOutMessages(
  images: readonly LeftOutImage[],
  maxSide: number,
): readonly LogMessage[] {
  const describe = (gap: ImageGap, messageKey: string): readonly LogMessage[] => {
    // An image may fail in several sizes. Its path counts once for each reason, so two copies of
    // a.png that are too large give a count of 1.
    const paths = [...new Set(images.filter((image) => image.gap === gap).map(({ path }) => path))];
    const messageParams = { count: paths.length, images: firstNames(paths), maxSide };
    return paths.length > 0 ? [{ messageKey, messageParams }] : [];
  };
  return [
    ...describe('unreadable', 'logs.codegen.imagesUnreadable'),
    ...describe('too large', 'logs.codegen.imagesTooLarge'),
  ];
}
