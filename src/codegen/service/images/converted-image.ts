/*
 * Derives from the converted images what the rest of the code generation asks about them. The
 * functions take the same list and pick by the form of `result`, by the kind of copy or by its
 * macro. They don't change the list or depend on each other, so their order is free.
 */
import type { GeneratedFile, ImageVariantMacro } from '../../../bridge/codegen-operations.ts';
import type { ImageFileFormat } from '../../../model/resources/image-file-formats.ts';
import type { ConvertedImages } from '../../core/build-context.ts';
import type { EncodedImage } from '../../core/images/image-encoder.ts';
import { sizedImageKey } from '../../core/images/image-names.ts';
import type { HostImage } from '../../core/simulator/host-fs-files.ts';
import type { PlacedCopy } from './placed-copies.ts';

export interface ConvertedImage extends PlacedCopy, EncodedImage {
  readonly symbol: string;
}

/** The C files of the images that are compiled in. */
export function imageFiles(images: readonly ConvertedImage[]): readonly GeneratedFile[] {
  return images.flatMap(({ result }) =>
    'content' in result
      ? [{ relativePath: `generated/image/${result.cFileName}`, content: result.content }]
      : [],
  );
}

type ImageNames = Pick<ConvertedImages, 'imageNameByPath' | 'screenBackgroundImageNameByPath'>;

/** The C symbols, by what code looks up. */
export function imageNames(images: readonly ConvertedImage[]): ImageNames {
  // Backgrounds are kept apart, so that `a/logo.png` can lead to `img_a_logo` as a plain image and
  // to `img_a_logo_bg_20x10` on a screen. In one map keyed by path, one would replace the other.
  const fillsScreen = ({ kind }: ConvertedImage) => kind === 'bg';
  return {
    imageNameByPath: new Map(
      images
        .filter((image) => !fillsScreen(image))
        .map(({ path, box, symbol }) => [
          box ? sizedImageKey(path, box, box.fillMode) : path,
          symbol,
        ]),
    ),
    screenBackgroundImageNameByPath: new Map(
      images.filter(fillsScreen).map(({ path, symbol }) => [path, symbol]),
    ),
  };
}

type UsedDecoders = Pick<
  ConvertedImages,
  'usedCompression' | 'usesFilePng' | 'usesFileBmp' | 'usesFileJpg'
>;

export function usedDecoders(images: readonly ConvertedImage[]): UsedDecoders {
  // Only results with a `format` count, which are files. An image compiled in as C needs no file
  // decoder.
  const usesFile = (...formats: readonly ImageFileFormat[]) =>
    images.some(({ result }) => 'format' in result && formats.includes(result.format));
  return {
    usedCompression: images.some(({ isCompressed }) => isCompressed),
    usesFilePng: usesFile('png'),
    usesFileBmp: usesFile('bmp'),
    usesFileJpg: usesFile('jpg', 'jpeg'),
  };
}

/** The pixels that the simulator has in place of those at an address. */
export function hostImages(images: readonly ConvertedImage[]): readonly HostImage[] {
  // The key can be there without pixels, so both are tested.
  return images.flatMap(({ symbol, result }) =>
    'virtualPixels' in result && result.virtualPixels ? [{ symbol, ...result.virtualPixels }] : [],
  );
}

/** The address macros that the project may lack. */
export function derivedMacros(images: readonly ConvertedImage[]): readonly ImageVariantMacro[] {
  // The macro of the image itself isn't listed: a copy needs a variant, and its macro has to be a
  // placeholder.
  const macros = images.flatMap(({ path: ref, variant, virtual }) =>
    variant && virtual?.placeholder ? [{ ref, variant, name: virtual.macro }] : [],
  );
  // A macro that several copies share is listed once, at the place of the first but with the `ref`
  // of the last.
  return [...new Map(macros.map((macro) => [macro.name, macro])).values()];
}
