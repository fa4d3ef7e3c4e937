/** An emWin bitmap font. */
export interface XbfFont {
  /** Height of a character, in pixels like everything here. */
  readonly ySize: number;
  /** From one line to the next. */
  readonly yDist: number;
  /** From the top to the base line. */
  readonly baseline: number;
  /** Height of small letters, and of capitals. */
  readonly lHeight: number;
  readonly cHeight: number;
  /** In the order of their code points. */
  readonly glyphs: readonly XbfGlyph[];
}

export interface XbfGlyph {
  readonly code: number;
  /** How far the next character stands. */
  readonly xDist: number;
  readonly xSize: number;
  readonly ySize: number;
  readonly xPos: number;
  readonly yPos: number;
  /** 0 to 15 for each pixel, row by row. */
  readonly alpha: Uint8Array;
}

/** The file is no font that can be used. The message is for the user. */
export class XbfFormatError extends Error {
  override readonly name = 'XbfFormatError';
}

const xbfHeaderSize = 18;
const tableEntrySize = 6;
const glyphHeaderSize = 12;

export function parseXbf(bytes: Buffer): XbfFont {
  checkXbf(
    bytes.length >= xbfHeaderSize && bytes.toString('latin1', 0, 4) === 'GUIX',
    '不是有效的 emWin xbf 文件（缺少 GUIX 文件头）',
  );
  const [firstChar, lastChar] = [bytes.readUInt16LE(14), bytes.readUInt16LE(16)];
  const yDist = bytes.readUInt16LE(6);
  const tableEnd = xbfHeaderSize + tableEntrySize * (lastChar - firstChar + 1);
  checkXbf(lastChar >= firstChar, 'xbf 字符范围无效（LastChar < FirstChar）');
  checkXbf(yDist > 0, 'xbf 行高为 0');
  checkXbf(tableEnd <= bytes.length, 'xbf 文件被截断（字符表超出文件长度）');

  const glyphs: XbfGlyph[] = [];
  let totalSize = 0;
  for (let code = firstChar; code <= lastChar; code++) {
    const entry = xbfHeaderSize + tableEntrySize * (code - firstChar);
    const [start, size] = [bytes.readUInt32LE(entry), bytes.readUInt16LE(entry + 4)];
    if (size === 0) continue;
    const isInFile = size >= glyphHeaderSize && start >= tableEnd && start + size <= bytes.length;
    checkXbf(isInFile, `xbf 字形 ${fontCodePointLabel(code)} 的数据范围无效`);
    totalSize += size;
    // Characters may share a record. If all did, a small file would fill the memory.
    checkXbf(totalSize <= 4 * bytes.length, 'xbf 字形数据重叠过多');
    glyphs.push(parseGlyph(code, bytes.subarray(start, start + size)));
  }
  checkXbf(glyphs.length > 0, 'xbf 不含任何字形');
  return {
    ySize: bytes.readUInt16LE(4),
    yDist,
    baseline: bytes.readUInt16LE(8),
    lHeight: bytes.readUInt16LE(10),
    cHeight: bytes.readUInt16LE(12),
    glyphs,
  };
}

function parseGlyph(code: number, record: Buffer): XbfGlyph {
  const label = fontCodePointLabel(code);
  const [xSize, ySize] = [record.readUInt16LE(2), record.readUInt16LE(4)];
  const bytesPerLine = record.readUInt16LE(10);
  checkXbf(
    bytesPerLine === Math.ceil(xSize / 2),
    `xbf 字形 ${label} 不是 4bpp 抗锯齿格式，仅支持 AA4`,
  );
  checkXbf(
    record.length >= glyphHeaderSize + ySize * bytesPerLine,
    `xbf 字形 ${label} 的记录长度不足`,
  );
  const alpha = Uint8Array.from({ length: xSize * ySize }, (_, pixel) => {
    const [x, y] = [pixel % xSize, Math.floor(pixel / xSize)];
    const pair = record.readUInt8(glyphHeaderSize + y * bytesPerLine + (x >> 1));
    return x % 2 === 0 ? pair >> 4 : pair & 15;
  });
  return {
    code,
    xDist: record.readUInt16LE(0),
    xSize,
    ySize,
    xPos: record.readInt16LE(6),
    yPos: record.readInt16LE(8),
    alpha,
  };
}

/** A character's number as Unicode writes it: U+0041. */
export function fontCodePointLabel(code: number): string {
  return `U+${code.toString(16).toUpperCase().padStart(4, '0')}`;
}

export function checkXbf(isValid: boolean, message: string): asserts isValid {
  if (!isValid) throw new XbfFormatError(message);
}
