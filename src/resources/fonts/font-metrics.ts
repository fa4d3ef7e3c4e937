import { readdir, readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { FontMetricsRequest } from '../../bridge/font-operations.ts';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { fontTarget } from './font-c-names.ts';
import { resolveFontPath } from './font-files.ts';
import { readSfntTables, readU16BE } from './sfnt/sfnt-tables.ts';

/** In pixels, as LVGL counts them: the base line from the bottom of the line. */
export interface FontMetrics {
  readonly lineHeight: number;
  readonly baseLine: number;
}

/** The metrics of texts in the product. None for a font that is missing or not converted yet. */
export async function findFontMetrics(
  folders: Folders,
  request: FontMetricsRequest,
): Promise<FontMetrics | undefined> {
  if (!request.isVector) return findConvertedMetrics(request);
  const { projectDir, fontValue, size } = request;
  const path = resolveFontPath(folders, projectDir, fontValue);
  const bytes = isPlainFile(path) ? await readFile(path).catch(() => undefined) : undefined;
  return bytes && vectorFontMetrics(bytes, size);
}

/** The metrics of a vector font as LVGL's Tiny TTF computes them. */
function vectorFontMetrics(bytes: Buffer, size: number): FontMetrics {
  const tables = readSfntTables(bytes);
  const fieldOf = (table: string, field: number) =>
    readU16BE(bytes, (tables.get(table)?.offset ?? bytes.length) + field);
  const [ascent, descent, lineGap] = [4, 6, 8].map((field) => (fieldOf('hhea', field) << 16) >> 16);
  // With the precision of C's float, which may decide about a pixel.
  const scale = Math.fround(Math.round(size) / (fieldOf('head', 18) || 1));
  const toPixels = (units: number) => Math.trunc(Math.fround(scale * units));
  return {
    lineHeight: toPixels(ascent! - descent! + lineGap!),
    // The letters stand a pixel above the line that LVGL reckons with.
    baseLine: toPixels(lineGap! - descent!) + 1,
  };
}

/**
 * The metrics of a converted font. Without a variant tag any variant of that size will do: the
 * characters in it make little difference.
 */
async function findConvertedMetrics(request: FontMetricsRequest): Promise<FontMetrics | undefined> {
  const { projectDir, fontValue, size, variantTag } = request;
  const { cName, path } = await fontTarget(projectDir, fontValue, size, variantTag);
  const metrics = await readFontMetrics(path);
  if (metrics || variantTag) return metrics;
  const names = await readdir(dirname(path)).catch(() => []);
  const variant = names.find((name) => name.startsWith(`${cName}_b`));
  return variant === undefined ? undefined : readFontMetrics(join(dirname(path), variant));
}

/**
 * Whether a C font needs LV_FONT_FMT_TXT_LARGE. Its converter then made it check that. One that is
 * still to be converted counts as small.
 */
export async function isLargeFont(path: string): Promise<boolean> {
  const text = await readFile(path, 'utf8').catch(() => '');
  return text.includes('LV_FONT_FMT_TXT_LARGE == 0');
}

/** The metrics that stand in a C font. Absent when the file is none. */
export async function readFontMetrics(path: string): Promise<FontMetrics | undefined> {
  const text = isPlainFile(path) ? await readFile(path, 'utf8').catch(() => '') : '';
  const lineHeight = numberOf('line_height', text);
  const baseLine = numberOf('base_line', text);
  return lineHeight === undefined || baseLine === undefined ? undefined : { lineHeight, baseLine };
}

function numberOf(field: string, text: string): number | undefined {
  const digits = new RegExp(`\\.${field}\\s*=\\s*(-?\\d+)`).exec(text)?.[1];
  return digits === undefined ? undefined : Number(digits);
}
