import {
  essential,
  mapOf,
  newRecord,
  oneOf,
  record,
  required,
  text,
  type ValueOf,
  yesNo,
} from '../project/record-kinds.ts';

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

/** How an image is converted, in any project. */
export const conversionFields = {
  colorFormat: required(oneOf(...imageColorFormats), 'TRUE_COLOR_ALPHA'),
  compression: required(oneOf(...imageCompressions), 'NONE'),
  ditherAlgorithm: required(oneOf(...ditherAlgorithms), 'NONE'),
  alphaDither: required(yesNo, false),
  rotation: required(oneOf(...imageRotations), 0),
  /** Custom code finds the image as UI_IMAGE_ and this name in upper case. */
  referenceName: text,
} as const;

export type ImageVariantStorage = ValueOf<typeof imageVariantStorage>;

const imageVariantStorage = record({ macro: text, path: text });

export type ImageStorage = ValueOf<typeof imageStorage>;

const imageStorage = record({
  source: essential(oneOf('file', 'virtual')),
  fileFormat: text,
  /** A storage medium's id. */
  media: text,
  path: text,
  /** The address of a virtual image. */
  macro: text,
  variants: mapOf(imageVariantStorage),
});

/** How one image is converted and where it is stored. Kept beside the images, not in the project. */
export type ImageSettings = ValueOf<typeof imageSettings>;

const imageSettings = record({
  ...conversionFields,
  /** Absent: compiled into the program. */
  storage: imageStorage,
});

/** By the image's path below assets/images. */
export type ImageSettingsMap = Readonly<Record<string, ImageSettings>>;

export const defaultImageSettings: ImageSettings = newRecord(imageSettings);

/** Makes usable what a file holds: damaged settings, and those of another version. */
export const readStoredImageSettings = (stored: object): ImageSettings =>
  imageSettings(stored, { count: 0 }) ?? defaultImageSettings;

/** The settings by which an image is converted. Those of an animation can't be changed. */
export function effectiveImageSettings(
  path: string,
  settings?: Partial<ImageSettings>,
): ImageSettings {
  return isGifPath(path) ? defaultImageSettings : { ...defaultImageSettings, ...settings };
}

export const isGifPath = (path: string): boolean => /\.gif$/i.test(path);
