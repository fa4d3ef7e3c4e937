/*
 * Declares the tools that copy images and fonts from the computer into the project and that set
 * how images are converted for the firmware. All of them spread the same base, so they need an
 * open project and no running build. Accepted formats, enum values and size limits come from the
 * model or from constants here and are quoted in the descriptions, which keeps the text for
 * clients in step with them. An import comes before image_settings_set, which names images as the
 * project lists them.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { imageFileFormats } from '../../../model/resources/image-file-formats.ts';
import {
  ditherAlgorithms,
  imageColorFormats,
  imageCompressions,
  imageRotations,
} from '../../../model/resources/image-settings.ts';
import { fontExtensions, imageExtensions } from '../../../model/resources/import-extensions.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { defineTool, destructive } from '../tool-spec.ts';

// Images and fonts: files come into the project, and images get their settings.

const mebibyte = 1024 * 1024;

/**
 * In bytes, 8 x 1,048,576 = 8,388,608; the description divides by mebibyte again and so prints 8.
 * The input schema cannot apply the limit because it sees only a path, so it has to be checked
 * where the file is read. Keep it a whole number of mebibytes, or the text shows a fraction.
 */
export const imageImportMaxBytes = 8 * mebibyte;
/**
 * 24 x 1,048,576 = 25,165,824 bytes, three times the limit for images, and printed as 24 in the
 * description of font_import.
 */
export const fontImportMaxBytes = 24 * mebibyte;

/**
 * Shared by every tool in this module. The destructive annotation fits them all: both imports can
 * overwrite an existing file, and changed image settings cannot be undone in the editor. A tool
 * that could do neither should replace annotations after the spread.
 */
const editsAssets = {
  toolset: 'design',
  permission: 'edit',
  runsIn: 'main',
  mutates: true,
  worksIn: 'project',
  requires: { project: true, notBuilding: true },
  annotations: destructive,
} as const;

/**
 * Builds a new schema per call, so that each import tool can give its own example path under the
 * same length limits of 3 to 500 characters. Type, size and content of the file are not a matter
 * for the schema; they can only be judged once the file is opened.
 */
const sourcePath = (description: string) => z.string().min(3).max(500).describe(description);

/**
 * The pattern of targetFolder takes one name of 1 to 32 characters and up to three more, each
 * after a slash. "home/icons" passes; "a/b/c/d/e" fails with its fifth level, and "../icons" fails
 * because a dot is not among the allowed characters. Leading, trailing and doubled slashes fail
 * too, since every level needs at least one character. For the root folder the field is left out.
 */
export const imageImport = defineTool({
  ...editsAssets,
  name: 'image_import',
  description: oneLine`
    Copy an image file from this computer into assets/images/ and add it to the project image list.
    Accepted are only ${listed(imageExtensions)} files up to ${imageImportMaxBytes / mebibyte} MB
    whose content really is that format; folders, links, network paths and other file types are
    refused. The file is copied unchanged and nothing is converted, so it should already have the
    size that the screen needs; a GIF stays one file. An existing file of the same name is replaced
    only with overwrite, which changes every widget that uses it. The relativePath of the result is
    the exact value for image properties (widget_catalog tells which properties take an image,
    resource_list with kind "images" lists them). The project must have been saved to disk once.
    Only import files the user asked for or pointed to; do not search the disk for files on your
    own.`,
  input: {
    sourcePath: sourcePath(
      'Absolute path of the image file on this computer, such as "D:/pics/logo.png".',
    ),
    targetFolder: z
      .string()
      .regex(/^[A-Za-z0-9_-]{1,32}(?:\/[A-Za-z0-9_-]{1,32}){0,3}$/)
      .optional()
      .describe(
        'Sub-folder of assets/images/, such as "icons" or "home/icons": letters, digits, "_" and "-" in up to 4 levels. Default the root.',
      ),
    overwrite: z
      .boolean()
      .optional()
      .describe('Replace an existing image of the same name; default false.'),
  },
});

/**
 * Has no targetFolder, unlike the image import, so the file always goes straight into the fonts
 * folder. The list of extensions in the description follows fontExtensions, but the words
 * "TrueType or OpenType" and the text of sourcePath are written by hand and must be changed along
 * with that list.
 */
export const fontImport = defineTool({
  ...editsAssets,
  name: 'font_import',
  description: oneLine`
    Copy a font file into assets/fonts/ and add it to the project font list. Accepted are only
    ${listed(fontExtensions)} files up to ${fontImportMaxBytes / mebibyte} MB whose content really
    is a TrueType or OpenType font; folders, links, network paths and other file types are refused.
    The file is only copied: glyphs are converted at code generation, and only the characters that
    the project uses (plus the typography extras) reach the firmware. The returned relativePath is
    what a typography's fontFile takes in typography_set. An existing file of the same name is
    reused when its content is identical and refused otherwise, unless overwrite is true. Fonts are
    protected works: the result reminds the user to make sure that the license allows embedding the
    font in firmware. The built-in fonts listed by resource_list with kind "fonts" need no import,
    and only "${defaultPresetFont}" has Chinese, Japanese and Korean glyphs, so import a font only
    for a different look. The project must have been saved once. Only import files the user asked
    for or pointed to; do not search the disk for fonts on your own.`,
  input: {
    sourcePath: sourcePath(
      'Absolute path of the .ttf or .otf file on this computer, such as "D:/fonts/MyFont.ttf".',
    ),
    overwrite: z
      .boolean()
      .optional()
      .describe(
        'Replace an existing font file of the same name but different content; default false.',
      ),
  },
});

/**
 * Joins extensions into a phrase for the descriptions. It has to stay a function declaration: the
 * import tools above call it while the module loads, which works only because declarations are
 * hoisted, whereas an arrow function in a const would throw there.
 */
function listed(extensions: readonly string[]): string {
  // Everything but the last entry is joined with commas, then the last follows after "and": a, b,
  // c gives "a, b and c", and two entries give "a and b". The list needs at least two entries,
  // because with one the phrase would begin with "and".
  return `${extensions.slice(0, -1).join(', ')} and ${extensions.at(-1)}`;
}

/**
 * Every setting is optional, and one that is left out stays as it is in the project. The schema
 * checks each field by itself; rules between fields, such as L4 only with an INDEXED format or
 * storagePath only with a single image, stand in the descriptions and have to be enforced by the
 * code that runs the tool. A change to such a rule therefore needs a change in both places. One
 * call takes 1 to 50 images, and storageSource offers no memory address, which is left to the app.
 */
export const imageSettingsSet = defineTool({
  ...editsAssets,
  name: 'image_settings_set',
  description: oneLine`
    Change how project images are converted and stored in the firmware, like the image table of the
    resource panel. The same settings apply to every listed image, and only the given fields change.
    colorFormat: TRUE_COLOR(_ALPHA) uses the project color depth (see colorDepth in resource_list);
    INDEXED_8BIT(_ALPHA) uses a 256-color palette and is much smaller, but widgets cannot rotate or
    zoom such images at run time. compression: RLE is run-length coding, good for icons with flat
    colors; L4 is a 16-color palette, only with an INDEXED format, and switching to a true color
    format turns it back to NONE. Dithering only has an effect for INDEXED formats or a 16-bit
    project, alphaDither only for INDEXED_8BIT_ALPHA. rotation pre-rotates the pixels at generation
    time. storageSource "direct" (default) compiles the image into the internal flash, "file" reads
    it from a file system at run time, with storageFileFormat "bin" (LVGL's own format) or the
    image's own format, storageMedia a storage medium id (resource_list kind "storageMedia") and
    storagePath the path; with several images the file names derive from the image names, and
    storagePath needs exactly one image. These file fields are valid only with storageSource "file".
    GIF images cannot be configured, and memory-address storage can only be set in the app. The
    settings are written to the project at once and cannot be undone with Ctrl+Z; set the old values
    again to revert them. All images are validated first, and nothing is written when one is wrong;
    dryRun reports without writing. The project must have been saved once.`,
  input: {
    images: z
      .array(z.string().min(1).max(300))
      .min(1)
      .max(50)
      .describe(
        'Image paths exactly as resource_list with kind "images" lists them, such as "logo.png" or "icons/home.png".',
      ),
    colorFormat: z
      .enum(imageColorFormats)
      .optional()
      .describe('Pixel format of the image in the firmware.'),
    compression: z
      .enum(imageCompressions)
      .optional()
      .describe('NONE, RLE, or L4 (only with an INDEXED colorFormat).'),
    ditherAlgorithm: z
      .enum(ditherAlgorithms)
      .optional()
      .describe('Dithering used when colors are reduced; NONE disables it.'),
    alphaDither: z
      .boolean()
      .optional()
      .describe('Also dither the transparency; only for INDEXED_8BIT_ALPHA.'),
    rotation: z
      .literal(imageRotations)
      .optional()
      .describe('Clockwise rotation in degrees, applied to the pixels at generation time.'),
    storageSource: z
      .enum(['direct', 'file'])
      .optional()
      .describe(
        'direct compiles the image into the internal flash, file reads it from a file system.',
      ),
    storageFileFormat: z
      .enum(imageFileFormats)
      .optional()
      .describe('Only with storageSource "file": "bin" or the image\'s own format.'),
    storageMedia: z
      .string()
      .max(64)
      .optional()
      .describe(
        'Only with storageSource "file": id of a project storage medium, or "" for a full custom path.',
      ),
    storagePath: z
      .string()
      .max(200)
      .optional()
      .describe(
        'Only with storageSource "file" and one image: path inside the medium, or the full path such as "0:/image/a.bin"; "" restores the default.',
      ),
    dryRun: z
      .boolean()
      .optional()
      .describe('Validate and report the result without writing anything; default false.'),
  },
});
