/** What a GIF file holds, before any picture is made of it. */
export interface GifFile {
  readonly width: number;
  readonly height: number;
  readonly frames: readonly GifFrame[];
  /** 0 is endless; absent when the file doesn't say. */
  readonly loopCount?: number;
  /** The file ends as it should, and its extensions have the sizes that simple players expect. */
  readonly isWhole: boolean;
}

export interface GifFrame extends GifFrameControl {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
  /** Red, green, blue. */
  readonly colors: Uint8Array;
  readonly isInterlaced: boolean;
  readonly minimumCodeSize: number;
  /** Where its compressed data begins in the file. */
  readonly dataStart: number;
}

interface GifFrameControl {
  readonly transparentIndex?: number;
  /** 2: its place is cleared before the next frame. 3: what was there before comes back. */
  readonly disposal: number;
  /** In hundredths of a second. */
  readonly delay: number;
}

const extension = 0x21;
const frameControl = 0xf9;
const applicationExtension = 0xff;
const plainText = 0x01;
const comment = 0xfe;
const frameStart = 0x2c;
const endOfFile = 0x3b;

/** A file that breaks off, or goes on with something unknown, keeps the frames before that. */
export function readGif(bytes: Uint8Array): GifFile | undefined {
  const screen = readGifScreenSize(bytes);
  if (!screen) return undefined;
  const screenColors = readColors(bytes, 13, bytes[10]);
  const frames: GifFrame[] = [];
  let loopCount: number | undefined;
  let control = noControl;
  let position = 13 + (screenColors?.length ?? 0);
  let isRegular = true;

  for (;;) {
    const block = bytes[position];
    if (block === extension) {
      const label = bytes[position + 1];
      const start = position + 2;
      isRegular &&= hasUsualSize(bytes, start, label);
      if (label === frameControl) control = readControl(bytes, start) ?? control;
      if (label === applicationExtension) loopCount = readLoopCount(bytes, start) ?? loopCount;
      position = endOfBlocks(bytes, start);
    } else {
      const frame = block === frameStart && readFrame(bytes, position + 1, control, screenColors);
      if (!frame) {
        return { ...screen, frames, loopCount, isWhole: isRegular && block === endOfFile };
      }
      frames.push(frame);
      control = noControl;
      position = endOfBlocks(bytes, frame.dataStart);
    }
  }
}

/** The size of the whole picture; nothing for a file of another kind. */
export function readGifScreenSize(
  bytes: Uint8Array,
): { readonly width: number; readonly height: number } | undefined {
  if (!/^GIF8[79]a$/.test(readAscii(bytes, 0, 6))) return undefined;
  const width = readUint16(bytes, 6);
  const height = readUint16(bytes, 8);
  return width > 0 && height > 0 ? { width, height } : undefined;
}

const noControl: GifFrameControl = { disposal: 0, delay: 0 };

function readControl(bytes: Uint8Array, start: number): GifFrameControl | undefined {
  if (bytes[start] !== 4 || start + 5 > bytes.length) return undefined;
  const flags = bytes[start + 1] ?? 0;
  return {
    transparentIndex: flags & 1 ? bytes[start + 4] : undefined,
    disposal: (flags >> 2) & 7,
    delay: readUint16(bytes, start + 2),
  };
}

function readLoopCount(bytes: Uint8Array, start: number): number | undefined {
  const isLoop =
    readAscii(bytes, start, 12) === '\x0bNETSCAPE2.0' &&
    (bytes[start + 12] ?? 0) >= 3 &&
    bytes[start + 13] === 1;
  return isLoop ? readUint16(bytes, start + 14) : undefined;
}

function hasUsualSize(bytes: Uint8Array, start: number, label?: number): boolean {
  const size = bytes[start];
  if (label === frameControl) return size === 4 && bytes[start + 5] === 0;
  if (label === plainText) return size === 12;
  if (label !== applicationExtension) return label === comment;
  const isNetscape = readAscii(bytes, start + 1, 8) === 'NETSCAPE';
  return size === 11 && (!isNetscape || (bytes[start + 12] === 3 && bytes[start + 16] === 0));
}

function readFrame(
  bytes: Uint8Array,
  start: number,
  control: GifFrameControl,
  screenColors: Uint8Array | undefined,
): GifFrame | undefined {
  const ownColors = readColors(bytes, start + 9, bytes[start + 8]);
  const colors = ownColors ?? screenColors;
  const codeSizeAt = start + 9 + (ownColors?.length ?? 0);
  const minimumCodeSize = bytes[codeSizeAt];
  const width = readUint16(bytes, start + 4);
  const height = readUint16(bytes, start + 6);
  if (!colors || minimumCodeSize === undefined || width === 0 || height === 0) return undefined;
  return {
    ...control,
    left: readUint16(bytes, start),
    top: readUint16(bytes, start + 2),
    width,
    height,
    colors,
    isInterlaced: ((bytes[start + 8] ?? 0) & 0x40) !== 0,
    minimumCodeSize,
    dataStart: codeSizeAt + 1,
  };
}

function readColors(bytes: Uint8Array, start: number, flags = 0): Uint8Array | undefined {
  if (!(flags & 0x80)) return undefined;
  return bytes.subarray(start, start + 3 * 2 ** ((flags & 7) + 1));
}

/** Data lies in blocks of up to 255 bytes, each behind its length, until one is empty. */
export function joinBlocks(bytes: Uint8Array, start: number): Uint8Array {
  const blocks: Uint8Array[] = [];
  let position = start;
  for (let size = bytes[position]; size; size = bytes[position]) {
    blocks.push(bytes.subarray(position + 1, position + 1 + size));
    position += 1 + size;
  }
  return Buffer.concat(blocks);
}

function endOfBlocks(bytes: Uint8Array, start: number): number {
  let position = start;
  for (let size = bytes[position]; size; size = bytes[position]) position += 1 + size;
  return position + 1;
}

const readUint16 = (bytes: Uint8Array, at: number) =>
  (bytes[at] ?? 0) | ((bytes[at + 1] ?? 0) << 8);

const readAscii = (bytes: Uint8Array, start: number, length: number) =>
  String.fromCharCode(...bytes.subarray(start, start + length));
