/*
 * Splits an animated GIF into numbered PNG files below the project's images folder. An image task
 * decodes the frames, their target paths are worked out, and each is compared with the disk before
 * anything is written. A conflict therefore ends the import with the project as it was, and the
 * caller can ask again with `overwrite`. After that the folder is made and the files that differ
 * are written.
 */
import { join, posix } from 'node:path';
import { fileStemOf } from '../../base/file-name.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { GifFramesImportRequest, TakenNames } from '../../bridge/image-operations.ts';
import { isGifPath } from '../../model/resources/image-settings.ts';
import { makeFolderInside, writeInside } from '../../platform/files/change-inside.ts';
import { compareWithDisk } from '../../platform/files/compare-with-disk.ts';
import { findInside, notFound, withSlashes } from '../folders/resource-paths.ts';
import type { RunImageTask } from './image-tasks.ts';
import { projectImages } from './project-images.ts';

/** Puts each picture of an animation into a folder that bears its name. */
export async function importGifFrames(
  runImageTask: RunImageTask,
  { projectDir, sourcePath, targetFolder = '', overwrite = false }: GifFramesImportRequest,
): Promise<HostResult<{ readonly relativePaths: readonly string[] }> | TakenNames> {
  if (!isGifPath(sourcePath)) return { success: false, error: `not a GIF file: ${sourcePath}` };
  const frames = await runImageTask('gifFramesAsPng', sourcePath, undefined);
  if (!frames) return { success: false, error: `failed to decode GIF frames: ${sourcePath}` };

  const relativeFolder = posix.join(withSlashes(targetFolder), frameFolderName(sourcePath));
  const root = projectImages.rootOf(projectDir);
  // A target folder such as `../..` survives the join and would climb above the root, so this
  // check comes before the disk is touched.
  if (!findInside(root, relativeFolder)) return notFound('folder', targetFolder);
  // At least two digits, and more when the count needs them, so names sort in frame order: 12
  // frames end at frame_12, 100 run from frame_001 to frame_100.
  const digits = Math.max(2, String(frames.length).length);
  const files = await Promise.all(
    frames.map(async (png, index) => {
      const path = `${relativeFolder}/frame_${String(index + 1).padStart(digits, '0')}.png`;
      return { path, png, present: await compareWithDisk(join(root, path), png) };
    }),
  );
  // A file that already holds the same picture is no conflict and isn't written again, so a
  // repeated import passes without a question.
  const taken = files.filter(({ present }) => present === 'something else');
  if (taken.length > 0 && !overwrite) {
    return { success: false, conflict: true, names: taken.map(({ path }) => path) };
  }
  await makeFolderInside(projectDir, root);
  const changed = files.filter(({ present }) => present !== 'the same');
  await Promise.all(changed.map(({ path, png }) => writeInside(root, path, png)));
  return { success: true, relativePaths: files.map(({ path }) => path) };
}

/**
 * The name of a GIF without what a folder's name can't have. A dot in front would hide the folder.
 */
function frameFolderName(sourcePath: string): string {
  const name = fileStemOf(sourcePath).replace(/[\\/:*?"<>|]/g, '_');
  // A stem of dots alone leaves nothing, and an empty name would put the frames straight into the
  // target folder.
  return name.replace(/^\.+/, '') || 'gif';
}
