/*
 * Turns images into what LVGL 8 can show: C source, image files or GIFs embedded as bytes. A still
 * image is first converted to LVGL's colours, and then the requested file format decides between
 * source and file. A GIF skips that conversion; canPlayGif tells whether its bytes can be used as
 * they are, and buildGifFile writes them into a C file.
 */
import type { ImageFileFormat } from '../../../model/resources/image-file-formats.ts';
import {
  type ColorSettings,
  convertToLvglColorData,
  expandLvglColorData,
  type LvglColorData,
  resolveImagePackingPlan,
} from '../../../resources/images/convert/convert-to-lvgl.ts';
import { decodeGif } from '../../../resources/images/decode/decode-gif.ts';
import { readGif } from '../../../resources/images/decode/read-gif.ts';
import { hasTransparency } from '../../../resources/images/decoded-image.ts';
import { encodeImageFile } from '../../../resources/images/encode/encode-image-file.ts';
import { hexByteLines } from '../../../resources/images/encode/hex-byte-lines.ts';
import {
  buildCompressedImageCSource,
  buildImageCSource,
} from '../../../resources/images/encode/image-c-source.ts';
import { lvglBinMaxSide, withLvglBinHeader } from '../../../resources/images/encode/lvgl-bin.ts';
import type { EncodedImage, EncodeRequest, ImageEncoder } from '../../core/images/image-encoder.ts';
import { buildGeneratedHeader } from '../../core/templates/file-header.ts';
import { textFile } from '../../core/templates/generated-files.ts';
import gifC from './gif.c.hbs?raw';
import { isSafeGif } from './is-safe-gif.ts';

export const lvgl8ImageEncoder: ImageEncoder = {
  // The fields that tell the size have eleven bits, also for images that are read from a file.
  maxSide: lvglBinMaxSide,

  async encodeImage(image, request) {
    const { settings, colorDepth, fileFormat } = request;
    // Both ways start from the converted colours, so a file shows the same reduced colours as C
    // source would.
    const colors = convertToLvglColorData(image, settings, colorDepth);
    return fileFormat ? encodeFile(colors, fileFormat, request) : encodeSource(colors, request);
  },

  canPlayGif(bytes) {
    // The highest bit of byte 10 tells whether a GIF has a colour table for all frames: 0xF7 has
    // it set, 0x70 hasn't. A file too short to have that byte counts as having none.
    const hasScreenColors = ((bytes[10] ?? 0) & 0x80) !== 0;
    const isGif89 = Buffer.from(bytes.subarray(0, 6)).equals(Buffer.from('GIF89a'));
    // LVGL draws all frames into one picture: none can be taken back, and it begins opaque.
    const restoresFrames = readGif(bytes)?.frames.some(({ disposal }) => disposal === 3);
    // A function, so that the frames are only decoded once the cheaper checks have passed.
    const isTransparent = () => decodeGif(bytes)?.frames.some(hasTransparency);
    // If readGif can't read the file, restoresFrames is undefined and doesn't object, but
    // isSafeGif then returns false.
    return hasScreenColors && isGif89 && !restoresFrames && isSafeGif(bytes) && !isTransparent();
  },

  // A symbol of flag gives generated/image/flag.c and LV_ATTRIBUTE_IMG_FLAG. A side that is too
  // long for the header is written as 0.
  buildGifFile: (symbol, bytes, { width, height }) =>
    textFile(`generated/image/${symbol}.c`, gifC, {
      symbol,
      attribute: `LV_ATTRIBUTE_IMG_${symbol.toUpperCase()}`,
      hexLines: hexByteLines(bytes, 16),
      width: clampGifHeaderSize(width),
      height: clampGifHeaderSize(height),
    }),

  // The picture with its alpha, and for each pixel the number of its colour.
  gifBytesPerPixel: (colorDepth) => ({ 32: 5, 16: 4, 8: 3, 1: 3 })[colorDepth] ?? 4,
  gifPlayerBytes: 0,
};

function encodeSource(
  colors: LvglColorData,
  { name, settings, virtual }: EncodeRequest,
): EncodedImage {
  const { width, height } = colors;
  const isCompressed = usesRle(settings);
  // The two builders take the same arguments, so only the choice depends on the compression.
  const build = isCompressed ? buildCompressedImageCSource : buildImageCSource;
  const result = build(name, colors, { buildFileHeader: buildGeneratedHeader, virtual });
  return { width, height, result, isCompressed, issues: [] };
}

async function encodeFile(
  colors: LvglColorData,
  format: ImageFileFormat,
  { settings, colorDepth }: EncodeRequest,
): Promise<EncodedImage> {
  const { width, height } = colors;
  const issues: string[] = [];
  // The wish for compression isn't an error: the file is written without it, and the result says
  // so with isCompressed false.
  if (usesRle(settings)) issues.push('compression is not applied to file storage images');
  // This format keeps LVGL's own colour data and only puts a header before it. The others need
  // ordinary pixels, which the data is expanded to below.
  if (format === 'bin') {
    const result = { format, data: withLvglBinHeader(colors) };
    return { width, height, result, isCompressed: false, issues };
  }
  const image = expandLvglColorData(colors);
  if (format === 'bmp' && colorDepth === 16 && hasTransparency(image)) {
    issues.push(
      'BMP files cannot carry alpha when LV_COLOR_DEPTH is 16 and LVGL 8 cannot decode them, use PNG instead',
    );
  }
  const result = { format, data: await encodeImageFile(image, format, colorDepth) };
  return { width, height, result, isCompressed: false, issues };
}

/**
 * Asks the packing plan and not just the compression setting, because the colour format has a say
 * in it too.
 */
const usesRle = ({ colorFormat, compression }: ColorSettings) =>
  resolveImagePackingPlan(colorFormat, compression).useRle;

/** LVGL reads the size of an animation from the animation. */
const clampGifHeaderSize = (size: number) => (size <= lvglBinMaxSide ? size : 0);
