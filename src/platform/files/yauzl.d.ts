// yauzl brings no types of its own: the part that is used here.
declare module 'yauzl' {
  import type { Readable } from 'node:stream';

  export interface Entry {
    readonly fileNameRaw: Buffer;
    readonly generalPurposeBitFlag: number;
    readonly externalFileAttributes: number;
    readonly uncompressedSize: number;
    readonly crc32: number;
  }

  export interface ZipFile {
    eachEntry(): AsyncIterable<Entry>;
    /** The stream fails when it isn't as long as the entry says. */
    openReadStreamPromise(entry: Entry): Promise<Readable>;
  }

  export function fromBufferPromise(
    buffer: Buffer,
    options: { decodeStrings: false },
  ): Promise<ZipFile>;
}
