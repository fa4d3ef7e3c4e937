// yazl brings no types of its own: the part that is used here.
declare module 'yazl' {
  import type { EventEmitter } from 'node:events';
  import type { Readable } from 'node:stream';

  export class ZipFile extends EventEmitter<{ error: [Error] }> {
    readonly outputStream: Readable;
    addBuffer(content: Buffer, name: string): void;
    addReadStreamLazy(
      name: string,
      options: { compressionLevel?: number },
      open: (take: (error: Error | null, stream: Readable) => void) => void,
    ): void;
    end(): void;
  }
}
