import { readdir, readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { FontMetricsRequest } from '../../bridge/font-operations.ts';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';
import { fontTarget } from './font-c-names.ts';

/** In pixels, as LVGL counts them: the base line from the bottom of the line. */
export interface FontMetrics {
  readonly lineHeight: number;
  readonly baseLine: number;
}

/**
 * Those of a converted font. Without a variant tag any variant of that size will do: the characters
 * in it make little difference.
 */
export async function findFontMetrics(
  request: FontMetricsRequest,
): Promise<FontMetrics | undefined> {
  const { projectDir, fontValue, size, variantTag } = request;
  const { cName, path } = await fontTarget(projectDir, fontValue, size, variantTag);
  const metrics = await readFontMetrics(path);
  if (metrics || variantTag) return metrics;
  const names = await readdir(dirname(path)).catch(() => []);
  const variant = names.find((name) => name.startsWith(`${cName}_b`));
  return variant === undefined ? undefined : readFontMetrics(join(dirname(path), variant));
}

/** Whether a C font needs LV_FONT_FMT_TXT_LARGE. Its converter then made it check that. */
export async function isLargeFont(path: string): Promise<boolean> {
  return (await readFile(path, 'utf8')).includes('LV_FONT_FMT_TXT_LARGE == 0');
}

/** Absent when the file is no C font. */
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
