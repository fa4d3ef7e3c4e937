/*
 * Decodes a picture or animation, brings it to the size asked for, and has the encoder of the LVGL
 * version write it. Both tasks are reached through one object, whose type also tells the runner
 * which tasks and requests there are. Input that can't be used gives a return value to check: a
 * reason for images, undefined for GIFs.
 */
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { ImageSettings } from '../../../model/resources/image-settings.ts';
import {
  composeCenteredImage,
  composeTiledImage,
  rotateDecodedImage,
} from '../../../resources/images/convert/arrange-image.ts';
import { scaleDecodedImage } from '../../../resources/images/convert/scale-image.ts';
import { decodeImage } from '../../../resources/images/decode/decode-image.ts';
import { readGifScreenSize } from '../../../resources/images/decode/read-gif.ts';
import { isTooLarge } from '../../../resources/images/decoded-image.ts';
import type { FileTasks, RunFileTask, SourceFile } from '../../../resources/workers/file-tasks.ts';
import { resampleGif } from '../../core/images/gif/resample-gif.ts';
import type { EncodedImage, EncodeRequest } from '../../core/images/image-encoder.ts';
import type { ImageKey, Size } from '../../core/images/image-names.ts';
import { resolveLvglProfile } from '../../profiles.ts';

/** What makes code of images, in threads of their own. */
export const designImageTasks = { convertDesignImage, convertDesignGif } satisfies FileTasks;

export type RunDesignImageTask = RunFileTask<typeof designImageTasks>;

/**
 * Carries the version and not its profile, since functions can't be sent to another thread. The
 * task looks the profile up itself.
 */
interface ImageRequest extends EncodeRequest {
  readonly lvglVersion: string | undefined;
  readonly rotation: ImageSettings['rotation'];
  readonly box: ImageKey['box'];
}

/** Why the product has to do without an image. */
export type ImageGap = 'unreadable' | 'too large';

async function convertDesignImage(
  file: SourceFile,
  { lvglVersion, rotation, box, ...request }: ImageRequest,
): Promise<EncodedImage | ImageGap> {
  const decoded = await decodeImage(file);
  if (!decoded.success) return 'unreadable';
  // Turning comes before fitting, as the box is meant for the turned image. The other way round, a
  // quarter turn would make 9x8 of a copy that has to be 8x9.
  const image = rotateDecodedImage(decoded, rotation);
  const encoder = resolveLvglProfile(lvglVersion).profile.images;
  // A widget may have any size. Its image is made only when there is memory for it.
  if (isTooLarge(box ?? image, encoder.maxSide)) return 'too large';
  const fitted = box ? fitImage[box.fillMode](image, box.width, box.height) : image;
  return encoder.encodeImage(fitted, request);
}

/**
 * The keys are the fill modes of a box, so a new mode needs an entry here.
 */
const fitImage = {
  STRETCH: scaleDecodedImage,
  CENTER: composeCenteredImage,
  TILE: composeTiledImage,
};

interface GifRequest {
  readonly lvglVersion: string | undefined;
  readonly symbol: string;
  readonly size: Size;
}

/** The C file of an animation. Nothing when the animation can't be brought to the size. */
function convertDesignGif(
  { bytes }: SourceFile,
  { lvglVersion, symbol, size }: GifRequest,
): GeneratedFile | undefined {
  const { images } = resolveLvglProfile(lvglVersion).profile;
  const ownSize = readGifScreenSize(bytes);
  // Also false when no size can be read, and then the bytes go to `resampleGif`.
  const hasSize = ownSize?.width === size.width && ownSize.height === size.height;
  // The right size alone isn't enough to keep the bytes: a 4x2 GIF that the profile can't play is
  // resampled even when 4x2 is asked for.
  const gif = hasSize && images.canPlayGif(bytes) ? bytes : resampleGif(bytes, size);
  return gif && images.buildGifFile(symbol, gif, size);
}
