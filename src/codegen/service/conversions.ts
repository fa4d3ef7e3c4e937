import type { ImageVariantMacro } from '../../bridge/codegen-operations.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { type ConvertedFonts, type ConvertedImages, noFonts } from '../core/build-context.ts';
import type { HostFont, HostImage } from '../core/simulator/host-fs-files.ts';

/**
 * Copies what lies in the place of a file, named by its path from the project folder, as it may be
 * the user's. True when that failed: the file may then neither be written nor deleted. Otherwise it
 * counts as generated from now on, so only who is about to change a file asks.
 */
export type MustStay = (relativePath: string) => Promise<boolean>;

export interface ConversionRequest {
  readonly project: ProjectDocument;
  readonly projectDir: string;
  /** Nothing may be written: what was converted earlier has to do. */
  readonly isDryRun: boolean;
  /** Asked right before each file is written or deleted. Absent where nothing can be lost. */
  readonly mustStay?: MustStay;
  /** Given when nothing is wanted but the code of this screen. */
  readonly screenName?: string;
}

export interface ImageConversion {
  readonly images: ConvertedImages;
  readonly errors: readonly string[];
  /** Where the product differs from the design. */
  readonly warnings?: readonly LogMessage[];
  readonly hostImages?: readonly HostImage[];
  /** Absent when no image is kept outside the program. */
  readonly variantMacros?: readonly ImageVariantMacro[];
}

export interface FontConversion {
  readonly fonts: ConvertedFonts;
  readonly errors: readonly string[];
  /** Where the product differs from the design. */
  readonly warnings?: readonly LogMessage[];
  readonly hostFonts?: readonly HostFont[];
  /** The names of all files in generated/font that the project needs; a dry run can't tell. */
  readonly fileNames?: readonly string[];
}

export type ConvertImages = (request: ConversionRequest) => Promise<ImageConversion>;
export type ConvertFonts = (request: ConversionRequest) => Promise<FontConversion>;

/** Code that has only LVGL's own fonts. */
export const withoutFonts: ConvertFonts = async ({ isDryRun }) => ({
  fonts: noFonts,
  errors: [],
  fileNames: isDryRun ? undefined : [],
});
