import { createHash } from 'node:crypto';
import type { FontGenerateRequest } from '../../../bridge/font-operations.ts';
import { missingGlyphs } from '../../../design-kit/checks/device/glyphs.ts';
import { fallbackFonts } from '../../../model/typographies/preset-fonts.ts';
import { writeInside } from '../../../platform/files/change-inside.ts';
import { withFileLock } from '../../../platform/files/file-lock.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import type { Folders } from '../../../platform/folders/folders.ts';
import type { Processes } from '../../../platform/processes/processes.ts';
import { hasContentMarker, withContentMarker } from '../content-marker.ts';
import { type FontTarget, fontTarget } from '../font-c-names.ts';
import { fontDigest } from '../font-content.ts';
import { resolveFontPath } from '../font-files.ts';
import { sortedUniqueChars } from '../font-subset.ts';
import { convertFont, type FontConversion } from './convert-font.ts';
import { addFontPlacementMacros } from './font-placement.ts';

export interface FontContext {
  readonly folders: Folders;
  readonly processes: Processes;
  /** Asked before a font is written: what lies in its place may be the user's. */
  readonly isKept?: IsFontKept;
}

export type IsFontKept = (target: FontTarget) => Promise<boolean>;

/** Raise it when the same request gives another file. */
const formatVersion = 2;

/** Makes a bitmap font for LVGL, unless it is there already. */
export async function generateFont(
  context: FontContext,
  request: FontGenerateRequest,
): Promise<FontTarget> {
  const { target, conversion } = await planFont(context, request);
  const hash = await hashOf(conversion);
  await withFileLock(target.path, async () => {
    if (await hasContentMarker(target.path, hash)) return;
    const source = addFontPlacementMacros(await convertFont(context, conversion));
    if (await context.isKept?.(target)) return;
    await writeInside(request.projectDir, target.path, withContentMarker(hash, source));
  });
  return target;
}

/** Printable ASCII. */
const defaultChars = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => 32 + index));

/** The font that a request will give, and how. Writes nothing. */
export async function planFont(
  { folders }: Pick<FontContext, 'folders'>,
  request: FontGenerateRequest,
): Promise<{ readonly target: FontTarget; readonly conversion: FontConversion }> {
  const { projectDir, relativePath: fontValue, size, bpp = 4, symbols, variantTag } = request;
  const chars = sortedUniqueChars(symbols?.trim() ? symbols : defaultChars);
  const fontPath = resolveFontPath(folders, projectDir, fontValue);
  if (!isPlainFile(fontPath)) throw new Error(`source font file not found: ${fontPath}`);
  const target = await fontTarget(projectDir, fontValue, size, variantTag);
  const conversion: FontConversion = {
    fontPath,
    fallbackFontPaths: lendersOf(chars, request.cjkFallbackFont)
      .map((font) => resolveFontPath(folders, projectDir, font))
      .filter(isPlainFile),
    chars,
    size,
    bpp,
    lvInclude: request.lvInclude ?? 'lvgl.h',
    cName: target.cName,
  };
  return { target, conversion };
}

/** Only those that are needed: each counts for whether the font has to be converted again. */
function lendersOf(chars: string, first?: string): readonly string[] {
  if (first === undefined) return [];
  const isEnough = missingGlyphs(chars, { fontFile: first, isVector: true }).length === 0;
  return isEnough ? [first] : [...new Set([first, ...fallbackFonts])];
}

/** Fonts count by what is in them: the same project gives the same files on every machine. */
async function hashOf(conversion: FontConversion): Promise<string> {
  const { fontPath, fallbackFontPaths, ...settings } = conversion;
  const digests = await Promise.all([fontPath, ...fallbackFontPaths].map(fontDigest));
  const content = JSON.stringify([formatVersion, digests, settings]);
  return createHash('sha1').update(content).digest('hex');
}
