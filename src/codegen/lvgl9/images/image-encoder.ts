/*
 * Encodes images for LVGL 9 as C source, as a bin file or as a common image file. encodeImage
 * converts the pixels once, and the requested file format decides what becomes of them. GIFs take
 * another path: their bytes are kept as they are and written into a C file, after canPlayGif has
 * told whether the player copes with the frames.
 */
import { toImageSymbolName } from '../../../model/naming/image-names.ts';
import { readGif } from '../../../resources/images/decode/read-gif.ts';
import { encodeImageFile } from '../../../resources/images/encode/encode-image-file.ts';
import { hexByteLines } from '../../../resources/images/encode/hex-byte-lines.ts';
import type { ImageCSource } from '../../../resources/images/encode/image-c-source.ts';
import type { EncodeRequest, ImageEncoder } from '../../core/images/image-encoder.ts';
import { textFile } from '../../core/templates/generated-files.ts';
import { gifPlayerBytes } from '../heap-costs.ts';
import { exportBinImage, maxImageSide } from './bin-image.ts';
import { compressImageData } from './compress-image-data.ts';
import { convertPixelsV9, expandPixelsV9, type LvglImageV9 } from './convert-pixels.ts';
import gifC from './gif.c.hbs?raw';
import imageC from './image.c.hbs?raw';

export const lvgl9ImageEncoder: ImageEncoder = {
  maxSide: maxImageSide,

  // Without a file format the image becomes C source. Both that and `bin` can hold RLE data, so
  // they keep the isCompressed of the request.
  async encodeImage(decoded, request) {
    const image = convertPixelsV9(decoded, request);
    const isPacked = request.settings.compression === 'RLE';
    const { width, height } = image;
    const { fileFormat: format } = request;
    const encoded = { width, height, isCompressed: isPacked, issues: [] };
    if (!format) return { ...encoded, result: buildImageCSourceV9(image, isPacked, request) };
    if (format === 'bin') {
      return { ...encoded, result: { format, data: exportBinImage(image, isPacked) } };
    }
    const issue = `compression is not applied to ${format.toUpperCase()} file images`;
    // The file is made from the converted pixels and not from the decoded ones, so it shows the
    // colours that fitColors left.
    const data = await encodeImageFile(expandPixelsV9(image), format);
    const issues = isPacked ? [issue] : [];
    // These fields stand after the spread to replace its values: the file is not RLE data, and a
    // request for it is answered with an issue.
    return { ...encoded, result: { format, data }, isCompressed: false, issues };
  },

  canPlayGif(bytes) {
    // When readGif gives nothing, the list of frames is empty and every() answers true. A frame at
    // left 90 with width 20 is refused on a screen 100 wide, as 110 lies beyond it.
    const { frames = [], ...screen } = readGif(bytes) ?? { width: 0, height: 0 };
    // It leaves what a frame drew when the frame should be taken back, and stops at one that
    // reaches beyond the picture.
    return frames.every(
      ({ disposal, left, top, width, height }) =>
        disposal !== 3 && left + width <= screen.width && top + height <= screen.height,
    );
  },

  buildGifFile: (symbol, bytes, size) =>
    textFile(`generated/image/${symbol}.c`, gifC, {
      symbol,
      attribute: attributeOf(symbol),
      hexLines: hexByteLines(bytes),
      ...size,
    }),

  gifBytesPerPixel: () => 4,
  gifPlayerBytes,
};

/** The C file of one image. */
function buildImageCSourceV9(
  image: LvglImageV9,
  isCompressed: boolean,
  { name, virtual }: EncodeRequest,
): ImageCSource {
  // File, variable and macros share this symbol: `logo` leads to logo.c, UI_IMG_LOGO_PIXELS and
  // LV_ATTRIBUTE_IMG_LOGO.
  const symbol = toImageSymbolName(name);
  const cFileName = `${symbol}.c`;
  const { data, rleBlockSize } = image;
  // Compressed data begins with the 12-byte head from compressImageData, which the C array must
  // hold too.
  const stored = isCompressed ? compressImageData(data, rleBlockSize) : data;
  const hexLines = hexByteLines(stored);
  const macro = `UI_IMG_${symbol.toUpperCase()}_PIXELS`;
  const { content } = textFile(`generated/image/${cFileName}`, imageC, {
    ...image,
    symbol,
    attribute: attributeOf(symbol),
    hexLines,
    isCompressed,
    virtual,
    pixels: macro,
  });
  // The pixels of a virtual image are also returned apart from the C file, under the macro that
  // the template got. byteCount is the stored size, so it includes the head of compressed data and
  // not the unpacked length.
  const virtualPixels = virtual && { macro, hexLines, byteCount: stored.length };
  return { imageName: symbol, cFileName, content, virtualPixels };
}

/** The macro by which a firmware places the data of an image in its memory. */
const attributeOf = (symbol: string) => `LV_ATTRIBUTE_IMG_${symbol.toUpperCase()}`;
