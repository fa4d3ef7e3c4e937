import { addEccAndInterleave, dataCodewordCount, type EccLevel } from './qr-codewords.ts';
import { applyMask, drawFormatBits, maskCount } from './qr-masks.ts';
import { QrMatrix } from './qr-matrix.ts';
import { drawFunctionPatterns, placeDataCodewords } from './qr-patterns.ts';
import { computeMaskPenalty } from './qr-penalty.ts';

/**
 * The QR code of a text as rows of modules, true for dark, without a margin. Nothing when the text
 * is too long for any. With a room to fill, in px, it has as many modules as leave none of it empty.
 */
export function encodeQrCode(text: string, room = 0): readonly (readonly boolean[])[] | undefined {
  const bytes = new TextEncoder().encode(text);
  const smallest = smallestVersion(bytes.length);
  if (smallest === undefined) return undefined;
  const version = fillingVersion(smallest, room);
  const level = highestLevel(version, bytes.length);
  const matrix = new QrMatrix(sideOf(version));
  drawFunctionPatterns(matrix, version);
  // Any mask: the data has to stay out of these modules.
  drawFormatBits(matrix, level, 0);
  const data = dataCodewords(bytes, version, level);
  placeDataCodewords(matrix, addEccAndInterleave(data, version, level));
  drawBestMask(matrix, level);
  return matrix.toBoolMatrix();
}

const largestVersion = 40;

function smallestVersion(byteCount: number): number | undefined {
  for (let version = 1; version <= largestVersion; version++) {
    if (fits(byteCount, version, 'M')) return version;
  }
  return undefined;
}

/** A larger code whose modules are as large as those of the smallest one. */
function fillingVersion(smallest: number, room: number): number {
  const side = sideOf(smallest);
  const scale = Math.trunc(room / side);
  if (scale === 0) return smallest;
  return Math.min(largestVersion, smallest + Math.trunc((room % side) / (4 * scale)));
}

function sideOf(version: number): number {
  return 4 * version + 17;
}

/** The version may have room for more error correction than was asked for. */
function highestLevel(version: number, byteCount: number): EccLevel {
  if (fits(byteCount, version, 'H')) return 'H';
  return fits(byteCount, version, 'Q') ? 'Q' : 'M';
}

function fits(byteCount: number, version: number, level: EccLevel): boolean {
  const bitCount = modeBitCount + lengthBitCount(version) + 8 * byteCount;
  return bitCount <= 8 * dataCodewordCount(version, level);
}

const modeBitCount = 4;
const byteMode = 0b0100;

function lengthBitCount(version: number): number {
  return version <= 9 ? 8 : 16;
}

function dataCodewords(bytes: Uint8Array, version: number, level: EccLevel): readonly number[] {
  const capacity = 8 * dataCodewordCount(version, level);
  const content = [...bytes].map((byte) => bits(byte, 8)).join('');
  const used = bits(byteMode, modeBitCount) + bits(bytes.length, lengthBitCount(version)) + content;
  const ended = used + '0'.repeat(Math.min(4, capacity - used.length));
  const codewords = ended.match(/.{1,8}/g) ?? [];
  const padding = Array.from({ length: capacity / 8 - codewords.length }, (_, i) =>
    i % 2 === 0 ? 0xec : 0x11,
  );
  return [...codewords.map((word) => Number.parseInt(word.padEnd(8, '0'), 2)), ...padding];
}

function bits(value: number, count: number): string {
  return value.toString(2).padStart(count, '0');
}

/** The mask that leaves the fewest patterns that could confuse a reader. */
function drawBestMask(matrix: QrMatrix, level: EccLevel): void {
  const penalties = Array.from({ length: maskCount }, (_, mask) => {
    applyMask(matrix, mask);
    drawFormatBits(matrix, level, mask);
    const penalty = computeMaskPenalty(matrix);
    // A second time takes it off again.
    applyMask(matrix, mask);
    return penalty;
  });
  const best = penalties.indexOf(Math.min(...penalties));
  applyMask(matrix, best);
  drawFormatBits(matrix, level, best);
}
