import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { ImageFileFormat } from '../../../model/resources/image-file-formats.ts';
import type { VirtualImageMacro } from '../../../model/resources/virtual-image-macro.ts';
import type { ColorSettings } from '../../../resources/images/convert/convert-to-lvgl.ts';
import type { DecodedImage } from '../../../resources/images/decoded-image.ts';
import type { ImageCSource } from '../../../resources/images/encode/image-c-source.ts';
import type { Size } from './image-names.ts';

/** Brings images and animations into the form in which one LVGL major reads them. */
export interface ImageEncoder {
  /** In pixels: LVGL shows no image that is wider or higher. */
  readonly maxSide: number;
  readonly encodeImage: (image: DecodedImage, request: EncodeRequest) => Promise<EncodedImage>;
  /** Some animations have to be written anew, even at their own size. */
  readonly canPlayGif: (bytes: Uint8Array) => boolean;
  readonly buildGifFile: (symbol: string, bytes: Uint8Array, size: Size) => GeneratedFile;
  /** What each pixel takes of LVGL's memory while an animation is played. */
  readonly gifBytesPerPixel: (colorDepth: number) => number;
  /** What plays an animation, besides its pixels. */
  readonly gifPlayerBytes: number;
}

export interface EncodeRequest {
  /** Gives the image its C symbol. */
  readonly name: string;
  readonly settings: ColorSettings;
  readonly colorDepth: number;
  /** Absent: the image becomes C code. */
  readonly fileFormat?: ImageFileFormat;
  /** Only for C code whose pixels lie at an address. */
  readonly virtual?: VirtualImageMacro;
}

export interface EncodedImage extends Size {
  readonly result: ImageCSource | ImageFile;
  readonly isCompressed: boolean;
  /** What couldn't be done as the settings ask. */
  readonly issues: readonly string[];
}

/** An image that LVGL reads while the product runs. */
export interface ImageFile {
  readonly format: ImageFileFormat;
  readonly data: Uint8Array;
}
