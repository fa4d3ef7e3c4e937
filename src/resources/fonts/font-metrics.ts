import { readFile } from 'node:fs/promises';

/** In pixels, as LVGL counts them: the base line from the bottom of the line. */
export interface FontMetrics {
  readonly lineHeight: number;
  readonly baseLine: number;
}

/** Absent when the file is no C font. */
export async function readFontMetrics(path: string): Promise<FontMetrics | undefined> {
  const text = await readFile(path, 'utf8').catch(() => '');
  const lineHeight = numberOf('line_height', text);
  const baseLine = numberOf('base_line', text);
  return lineHeight === undefined || baseLine === undefined ? undefined : { lineHeight, baseLine };
}

function numberOf(field: string, text: string): number | undefined {
  const digits = new RegExp(`\\.${field}\\s*=\\s*(-?\\d+)`).exec(text)?.[1];
  return digits === undefined ? undefined : Number(digits);
}
