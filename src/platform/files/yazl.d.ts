// yazl brings no types of its own: the part that is used here.
declare module 'yazl' {
  import type { EventEmitter } from 'node:events';
  import type { Readable } from 'node:stream';

  interface FolderOptions {
    mtime?: Date;
  }

  interface FileOptions extends FolderOptions {
    mode?: number;
    compressionLevel?: number;
  }

  export class ZipFile extends EventEmitter<{ error: [Error] }> {
    readonly outputStream: Readable;
    addBuffer(content: Buffer, name: string, options?: FileOptions): void;
    addEmptyDirectory(name: string, options?: FolderOptions): void;
    /**
     * Calls open only when the archive gets to this entry, which then hands its stream to take. So
     * files needn't all be open at once.
     */
    addReadStreamLazy(
      name: string,
      options: FileOptions,
      open: (take: (error: Error | null, stream: Readable) => void) => void,
    ): void;
    /**
     * Comes after the last entry: without it outputStream never ends, and whoever reads it waits
     * for good.
     */
    end(): void;
  }
}
