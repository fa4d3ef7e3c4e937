/*
 * Answers the interface's requests about shipped examples: list them, show a picture, unpack one,
 * delete the unpacked folder, save a firmware archive. Every request that names an example looks
 * it up in the manifest, which is read anew each time. Archives are checked against their checksum
 * before they are used. An unpacked folder belongs to the caller after success, until
 * exampleCleanup is called with its projectPath. Failures come back as answers with an error text.
 */
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { errorText } from '../base/error-text.ts';
import type { ExampleManifestEntry, ExampleOperations } from '../bridge/example-operations.ts';
import type { Handlers } from '../bridge/operation.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import { copyFileWhole } from '../platform/files/copy-file.ts';
import { imageDataUrl } from '../platform/files/image-data-url.ts';
import { isForeign } from '../platform/files/is-foreign.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { sha256Of } from '../platform/files/sha256.ts';
import type { Folders } from '../platform/folders/folders.ts';
import {
  examplesDir,
  findProjectFileIn,
  isExampleTempDir,
  newExampleTempDir,
} from './example-folders.ts';
import { isArchiveEntry, readManifest } from './read-manifest.ts';
import { unpackArchive } from './unpack-archive.ts';
import { assertWritablePath } from './writable-path.ts';

export interface ExampleContext {
  readonly folders: Pick<Folders, 'shipped'>;
  readonly dialogs: Dialogs;
}

/** The examples that ship with the application, each an archive with a whole project. */
export function exampleHandlers({ folders, dialogs }: ExampleContext): Handlers<ExampleOperations> {
  const root = examplesDir(folders);
  // Gives undefined for an unknown id. The screenshot needs no more, while requireExample turns it
  // into an error.
  const findExample = async (id: string) =>
    (await readManifest(root, isExample)).find((example) => example.id === id);
  const requireExample = async (id: string) => {
    const example = await findExample(id);
    if (!example) throw new Error(`unknown example id: ${id}`);
    return example;
  };

  return {
    // Does not go through orFailure, because a failed answer must still carry an empty list.
    // Without a filter, or without a version in it, every example is listed.
    async exampleList({ lvglVersion } = {}) {
      try {
        const all = await readManifest(root, isExample);
        const examples = all.filter((each) => !lvglVersion || each.lvglVersion === lvglVersion);
        return { success: true, examples };
      } catch (error) {
        return { success: false, error: errorText(error), examples: [] };
      }
    },

    exampleExtract: ({ id }) =>
      orFailure(async () => {
        const { zip, sha256 } = await requireExample(id);
        // Comes before a folder is named, so a missing or damaged archive leaves nothing to
        // remove.
        const archive = await readArchiveFile(join(root, zip), 'zip', 'example zip', sha256);
        const projectPath = newExampleTempDir();
        // Stands outside the try block: a path that is refused here must not reach the removal
        // below.
        assertWritablePath(projectPath, [root]);
        try {
          await unpackArchive(archive, projectPath);
          const projectFilePath = await findProjectFileIn(projectPath);
          if (projectFilePath) return { success: true, projectPath, projectFilePath };
          throw new Error(`no .kzlvgl file found in extracted example: ${id}`);
        } catch (error) {
          // Unpacking may have stopped halfway, or found no project. The folder goes first, then
          // the error travels on to orFailure.
          await removeWhenFree(projectPath);
          throw error;
        }
      }),

    exampleGetScreenshot: ({ id }) =>
      orFailure(async () => {
        // An unknown id falls back to an empty object and so ends in the same error as an example
        // without a picture.
        const { screenshot } = (await findExample(id)) ?? {};
        if (!screenshot) throw new Error('no screenshot');
        const dataUrl = await imageDataUrl(join(root, screenshot));
        if (!dataUrl) throw new Error('screenshot file missing');
        return { success: true, dataUrl };
      }),

    exampleCleanup: ({ projectPath }) =>
      orFailure(async () => {
        // The path comes from the caller and is deleted with all it holds, so both tests must pass
        // first: an example's name right inside the temporary folder, and an owner who is not
        // someone else.
        if (!isExampleTempDir(projectPath) || (await isForeign(projectPath))) {
          throw new Error('refusing to clean up a path outside example temp dirs');
        }
        await removeWhenFree(projectPath);
        return { success: true };
      }),

    exampleDownloadFirmware: ({ id }) =>
      orFailure(async () => {
        const { firmwareZip, firmwareSha256 } = await requireExample(id);
        if (!firmwareZip) throw new Error(`example has no downloadable firmware: ${id}`);
        const path = join(root, firmwareZip);
        // Only the check matters here, and the bytes are dropped. It comes before the dialog, so
        // nobody picks a place for an archive that cannot be saved.
        await readArchiveFile(path, 'firmware zip', 'firmware zip', firmwareSha256);
        const savedPath = await dialogs.saveFile({
          title: 'Download Firmware Project',
          defaultPath: basename(path),
          filters: [{ name: 'Zip Archive', extensions: ['zip'] }],
        });
        // A cancelled dialog is no failure, so the answer has no error text.
        if (!savedPath) return { success: false, canceled: true };
        await copyFileWhole(path, savedPath, { overwrite: true });
        return { success: true, savedPath };
      }),
  };
}

/**
 * Screenshot and firmware are not among the required fields, which is why the handlers test for
 * them.
 */
const isExample = (value: unknown): value is ExampleManifestEntry =>
  isArchiveEntry(value, ['id', 'lvglVersion', 'nameKey', 'descKey', 'zip', 'sha256']);

/**
 * Reads the whole archive into memory. The short name goes into the message for a missing file,
 * the long one into that for a mismatch. Without a checksum nothing is compared, as for firmware
 * whose entry has none. With one, the hex digits must match exactly, capitals included.
 */
async function readArchiveFile(
  path: string,
  name: string,
  longName: string,
  sha256?: string,
): Promise<Buffer> {
  if (!existsSync(path)) throw new Error(`${name} not found: ${path}`);
  const bytes = await readFile(path);
  if (sha256 !== undefined && (await sha256Of(bytes)) !== sha256) {
    throw new Error(`sha256 mismatch: ${longName} may be corrupted`);
  }
  return bytes;
}
