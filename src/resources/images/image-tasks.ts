import type { HostResult } from '../../bridge/host-result.ts';
import type { ImageConvertRequest, ThumbnailInfo } from '../../bridge/image-operations.ts';
import { defaultImageSettings } from '../../model/resources/image-settings.ts';
import type { FileTasks, RunFileTask, SourceFile } from '../workers/file-tasks.ts';
import { convertToLvglColorData } from './convert/convert-to-lvgl.ts';
import { scaleDecodedImage } from './convert/scale-image.ts';
import { decodeGif } from './decode/decode-gif.ts';
import { decodeImage } from './decode/decode-image.ts';
import { encodePng } from './encode/encode-png.ts';
import { mergedImageCBlock } from './encode/merged-image-c.ts';

/** What is done with images in threads of their own. */
export const imageTasks = { buildThumbnail, gifFramesAsPng, packImage } satisfies FileTasks;

export type RunImageTask = RunFileTask<typeof imageTasks>;

/** Small images keep their size. */
async function buildThumbnail(
  file: SourceFile,
  { longestSide }: { readonly longestSide: number },
): Promise<ThumbnailInfo> {
  const image = await decodeImage(file);
  if (!image.success) return image;
  const { width, height } = image;
  const factor = Math.min(1, longestSide / Math.max(width, height));
  const scaled = (side: number) => Math.max(1, Math.round(side * factor));
  const png = encodePng(scaleDecodedImage(image, scaled(width), scaled(height)));
  const dataUrl = `data:image/png;base64,${Buffer.from(png).toString('base64')}`;
  return { success: true, width, height, dataUrl };
}

/** The frames of an animation, each as a PNG file. Nothing for a file without frames. */
function gifFramesAsPng({ bytes }: SourceFile): readonly Uint8Array[] | undefined {
  return decodeGif(bytes)?.frames.map(encodePng);
}

type PackRequest = Pick<
  ImageConvertRequest,
  'exportFormat' | 'binaryFormat' | 'imageColorFormat'
> & { readonly symbol: string };

/** The pixels alone, or as a part of a C file. The settings that the image has in the project don't count. */
async function packImage(
  file: SourceFile,
  { exportFormat, binaryFormat, imageColorFormat, symbol }: PackRequest,
): Promise<HostResult<{ readonly content: Uint8Array }>> {
  const image = await decodeImage(file);
  if (!image.success) return image;
  const settings = { ...defaultImageSettings, colorFormat: imageColorFormat };
  const packed = convertToLvglColorData(image, settings, binaryFormat === 'ARGB8565' ? 16 : 32);
  const content =
    exportFormat === 'C' ? Buffer.from(mergedImageCBlock(symbol, packed)) : packed.data;
  return { success: true, content };
}
