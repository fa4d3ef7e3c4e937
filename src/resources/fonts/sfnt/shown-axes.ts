import { readRecords, readSfntTables, readU16BE, readU32BE } from './sfnt-tables.ts';

/** Where each axis of a variable font stands when it is shown. Absent for other fonts. */
export type ShownAxes = Readonly<Record<string, number>>;

/**
 * LVGL knows no axes, and draws the default of a variable font, which is a hairline for many. Its
 * regular weight is what the canvas shows.
 */
export function shownAxes(bytes: Buffer): ShownAxes | undefined {
  const table = readSfntTables(bytes).get('fvar')?.offset;
  if (table === undefined) return undefined;
  const [first, count, size] = [4, 8, 10].map((field) => readU16BE(bytes, table + field));
  const axes = [...readRecords(bytes, table + first!, count!, size!)].map((axis) => {
    const tag = bytes.toString('latin1', axis, axis + 4);
    // In 65536ths, and signed.
    const usual = (readU32BE(bytes, axis + 8) | 0) / 65536;
    return [tag, tag === 'wght' ? regularWeight : usual] as const;
  });
  return Object.fromEntries(axes);
}

const regularWeight = 400;
