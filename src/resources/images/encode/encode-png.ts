/*
 * Writes a PNG file of three chunks, header, compressed rows and end, with 8 bits a channel and
 * always with alpha.
 */
import { crc32, deflateSync } from 'node:zlib';
import { type DecodedImage, swapRedBlue } from '../decoded-image.ts';

export function encodePng({ width, height, pixels }: DecodedImage): Uint8Array {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([bitsPerChannel, redGreenBlueAlpha], 8);

  // Each row begins with its filter: none.
  const rows = Buffer.alloc((width * 4 + 1) * height);
  const colors = swapRedBlue(pixels);
  for (let y = 0; y < height; y++) {
    // A row is one byte longer than its pixels: at width 2, rows start at 0 and 9 and their
    // colours at 1 and 10.
    rows.set(colors.subarray(y * width * 4, (y + 1) * width * 4), y * (width * 4 + 1) + 1);
  }
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    buildPngChunk('IHDR', header),
    buildPngChunk('IDAT', deflateSync(rows)),
    buildPngChunk('IEND', Buffer.alloc(0)),
  ]);
}

const bitsPerChannel = 8;
const redGreenBlueAlpha = 6;

function buildPngChunk(type: string, data: Uint8Array): Uint8Array {
  const chunk = Buffer.alloc(12 + data.length);
  chunk.writeUInt32BE(data.length, 0);
  chunk.write(type, 4, 'latin1');
  chunk.set(data, 8);
  // The checksum covers type and data, but not the length before them.
  chunk.writeUInt32BE(crc32(chunk.subarray(4, 8 + data.length)), 8 + data.length);
  return chunk;
}
