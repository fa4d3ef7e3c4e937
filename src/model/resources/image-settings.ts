/** How one image is converted and where it is stored. Kept beside the images, not in the project. */
export interface ImageSettings {
  readonly colorFormat: ImageColorFormat;
  readonly compression: ImageCompression;
  readonly ditherAlgorithm: DitherAlgorithm;
  readonly alphaDither: boolean;
  readonly rotation: ImageRotation;
  /** Custom code finds the image as UI_IMAGE_ and this name in upper case. */
  readonly referenceName?: string;
  /** Absent: compiled into the program. */
  readonly storage?: ImageStorage;
}

// What there is to choose from, in the order in which it is offered.

export const imageColorFormats = [
  'TRUE_COLOR',
  'TRUE_COLOR_ALPHA',
  'INDEXED_8BIT',
  'INDEXED_8BIT_ALPHA',
] as const;

export const imageCompressions = ['NONE', 'L4', 'RLE'] as const;

export const ditherAlgorithms = [
  'NONE',
  'FLOYD_STEINBERG',
  'JARVIS_JUDICE_NINKE',
  'STUCKI',
  'ORDERED',
] as const;

/** In degrees, clockwise. */
export const imageRotations = [0, 90, 180, 270] as const;

export type ImageColorFormat = (typeof imageColorFormats)[number];
export type ImageCompression = (typeof imageCompressions)[number];
export type DitherAlgorithm = (typeof ditherAlgorithms)[number];
export type ImageRotation = (typeof imageRotations)[number];

export interface ImageStorage {
  readonly source: 'file' | 'virtual';
  readonly fileFormat?: string;
  /** A storage medium's id. */
  readonly media?: string;
  readonly path?: string;
  /** The address of a virtual image. */
  readonly macro?: string;
  readonly variants?: Readonly<Record<string, ImageVariantStorage>>;
}

export interface ImageVariantStorage {
  readonly macro?: string;
  readonly path?: string;
}

/** By the image's path below assets/images. */
export type ImageSettingsMap = Readonly<Record<string, ImageSettings>>;

export const defaultImageSettings: ImageSettings = {
  colorFormat: 'TRUE_COLOR_ALPHA',
  compression: 'NONE',
  ditherAlgorithm: 'NONE',
  alphaDither: false,
  rotation: 0,
};

/** The settings by which an image is converted. Those of an animation can't be changed. */
export function effectiveImageSettings(
  path: string,
  settings?: Partial<ImageSettings>,
): ImageSettings {
  return isGifPath(path) ? defaultImageSettings : { ...defaultImageSettings, ...settings };
}

export const isGifPath = (path: string): boolean => /\.gif$/i.test(path);
