import { once } from 'node:events';
import { createReadStream, type ReadStream, type Stats } from 'node:fs';
import { stat } from 'node:fs/promises';
import { ZipFile } from 'yazl';
import { replaceFile } from './replace-file.ts';

/** A file or folder of the disk, or what the file is to hold. Of a folder only the name goes in. */
export type ArchiveContent =
  | { readonly name: string; readonly path: string }
  | { readonly name: string; readonly bytes: Buffer };

/** Called as each file begins, and when the archive stands in its place. */
export type OnPacked = (packed: number, total: number) => void;

/**
 * Writes a zip archive. One that stands there already stays until the new one is complete. Names
 * have slashes.
 */
export async function writeArchive(
  target: string,
  contents: readonly ArchiveContent[],
  onPacked: OnPacked = () => {},
): Promise<void> {
  const infos = await Promise.all(
    contents.map((content) => ('path' in content ? stat(content.path) : undefined)),
  );
  await replaceFile(target, packed(contents, infos, onPacked));
  onPacked(contents.length, contents.length);
}

/** Opens the files one after the other, and none before somebody reads. */
async function* packed(
  contents: readonly ArchiveContent[],
  infos: readonly (Stats | undefined)[],
  onPacked: OnPacked,
): AsyncGenerator<Uint8Array> {
  const archive = new ZipFile();
  const output = archive.outputStream;
  const fail = (error: Error) => output.destroy(error);
  let reading: ReadStream | undefined;

  archive.on('error', fail);
  contents.forEach((content, index) => {
    const { name } = content;
    const { mode, mtime } = infos[index] ?? {};
    if ('bytes' in content) archive.addBuffer(content.bytes, name);
    // Windows has rights for folders with which Linux couldn't open them.
    else if (infos[index]?.isDirectory()) archive.addEmptyDirectory(name, { mtime });
    else {
      // Read to its end, wherever that is by then: a log goes on while it is packed.
      archive.addReadStreamLazy(name, { mode, mtime, compressionLevel: 9 }, (take) => {
        onPacked(index, contents.length);
        reading = createReadStream(content.path).on('error', fail);
        take(null, reading);
      });
    }
  });
  archive.end();
  try {
    yield* output;
  } finally {
    // Windows deletes no file that is still open.
    reading?.destroy();
    if (reading?.closed === false) await once(reading, 'close');
  }
}
