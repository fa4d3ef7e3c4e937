interface TestGlyph {
  readonly width: number;
  readonly rows: readonly (readonly number[])[];
  readonly bytesPerLine?: number;
}

/** An emWin font with these characters, of which each row is given as bytes of two pixels. */
export function anXbf(
  glyphs: Readonly<Record<string, TestGlyph>>,
  header: readonly number[] = [],
): Buffer {
  const codes = Object.keys(glyphs).map((char) => char.charCodeAt(0));
  const [first, last] = [Math.min(...codes), Math.max(...codes)];
  const [ySize = 8, yDist = 10, baseline = 7, lHeight = 4, cHeight = 6] = header;
  const head = [ySize, yDist, baseline, lHeight, cHeight, first, last];
  const table: Buffer[] = [];
  const records: Buffer[] = [];
  let offset = 18 + 6 * (last - first + 1);
  for (let code = first; code <= last; code++) {
    const glyph = glyphs[String.fromCharCode(code)];
    const record = glyph ? glyphRecord(glyph) : Buffer.alloc(0);
    const entry = Buffer.alloc(6);
    entry.writeUInt32LE(offset);
    entry.writeUInt16LE(record.length, 4);
    table.push(entry);
    records.push(record);
    offset += record.length;
  }
  return Buffer.concat([Buffer.from('GUIX'), words(head), ...table, ...records]);
}

function glyphRecord({ width, rows, bytesPerLine = Math.ceil(width / 2) }: TestGlyph): Buffer {
  const head = [width + 1, width, rows.length, 0, 2, bytesPerLine];
  return Buffer.concat([words(head), Buffer.from(rows.flat())]);
}

function words(values: readonly number[]): Buffer {
  return Buffer.from(Uint16Array.from(values).buffer);
}

/** A character of a single pixel. */
export const dot: TestGlyph = { width: 1, rows: [[0xf0]] };
