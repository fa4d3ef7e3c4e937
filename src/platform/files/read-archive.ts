import { crc32 } from 'node:zlib';
import { type Entry, fromBufferPromise, type ZipFile } from 'yauzl';

export interface ArchiveEntry {
  /** As it stands in the archive: it may lead anywhere. A folder's ends with a slash. */
  readonly name: string;
  /** Links and devices are 'other'. */
  readonly kind: 'file' | 'folder' | 'other';
  /** What `read` gives at most. */
  readonly size: number;
  /** Fails unless size and checksum are what the archive says. */
  read(): Promise<Buffer>;
}

/** What a zip archive says that it holds. Nothing is unpacked yet. */
export async function* readArchive(bytes: Buffer): AsyncGenerator<ArchiveEntry> {
  const archive = await fromBufferPromise(bytes, { decodeStrings: false });
  for await (const entry of archive.eachEntry()) {
    const name = decodeZipEntryName(entry);
    yield {
      name,
      kind: name.endsWith('/') ? 'folder' : isPlainFile(entry) ? 'file' : 'other',
      size: entry.uncompressedSize,
      read: () => readEntry(archive, entry, name),
    };
  }
}

/** Older programs on Chinese Windows write names in its own encoding. */
function decodeZipEntryName({ fileNameRaw, generalPurposeBitFlag }: Entry): string {
  const isUtf8 = (generalPurposeBitFlag & 0x800) !== 0;
  return new TextDecoder(isUtf8 ? 'utf-8' : 'gbk').decode(fileNameRaw);
}

/** The upper half holds the mode that Unix has for the file; other systems leave it empty. */
function isPlainFile({ externalFileAttributes }: Entry): boolean {
  const type = (externalFileAttributes >>> 16) & 0o170000;
  return type === 0 || type === 0o100000;
}

async function readEntry(archive: ZipFile, entry: Entry, name: string): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let sum = 0;
  for await (const chunk of await archive.openReadStreamPromise(entry)) {
    chunks.push(chunk);
    sum = crc32(chunk, sum);
  }
  if (sum !== entry.crc32) throw new Error(`Wrong checksum in archive: ${name}`);
  return Buffer.concat(chunks);
}
