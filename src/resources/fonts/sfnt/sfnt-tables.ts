// TrueType and OpenType files. They come from anywhere, so nothing here trusts an offset or a
// count: a number outside the file is 0, and every loop ends with the file.

export interface SfntTable {
  readonly offset: number;
  readonly length: number;
}

/** Where each table of a font lies, by its four-letter tag. */
export function readSfntTables(bytes: Buffer): ReadonlyMap<string, SfntTable> {
  const tables = new Map<string, SfntTable>();
  for (const record of readRecords(bytes, 12, readU16BE(bytes, 4), 16)) {
    const tag = bytes.toString('latin1', record, record + 4);
    const offset = readU32BE(bytes, record + 8);
    tables.set(tag, { offset, length: readU32BE(bytes, record + 12) });
  }
  return tables;
}

/** The offsets of the records of a list, up to the first one that leaves the file. */
export function* readRecords(
  bytes: Buffer,
  start: number,
  count: number,
  size: number,
): Generator<number> {
  if (size === 0) return;
  const end = Math.min(start + count * size, bytes.length);
  for (let record = start; record + size <= end; record += size) yield record;
}

export function readU16BE(bytes: Buffer, offset: number): number {
  return offset + 2 <= bytes.length ? bytes.readUInt16BE(offset) : 0;
}

export function readU32BE(bytes: Buffer, offset: number): number {
  return offset + 4 <= bytes.length ? bytes.readUInt32BE(offset) : 0;
}
