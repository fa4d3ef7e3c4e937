/*
 * Prepares image folders for tests and converts their images without worker threads.
 * `anImageFolder` writes pictures and settings where the project keeps them, and `convertedImages`
 * runs the conversion on such a folder and gathers what the simulator needs: the converted images,
 * the custom files made from them and the exported storage files.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hostFsFiles } from '../codegen/core/simulator/host-fs-files.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { listFiles } from '../codegen/service/files/list-files.ts';
import { convertImages } from '../codegen/service/images/convert-images.ts';
import { designImageTasks } from '../codegen/service/images/design-image-tasks.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { ImageSettings } from '../model/resources/image-settings.ts';
import { fileTaskRunner } from '../resources/workers/file-task-runner.ts';
import type { FileTask } from '../resources/workers/file-tasks.ts';
import type { PictureOptions } from './run-simulator.ts';
import { aTempFolder } from './temp-folder.ts';
import { writeFiles } from './write-files.ts';

/** A project folder with images, by path, and with what is set for some of them. */
export function anImageFolder(
  images: Readonly<Record<string, Uint8Array>>,
  settings: Readonly<Record<string, Partial<ImageSettings>>> = {},
): string {
  // The settings are written even when there are none, as an empty object. They come after the
  // images, so an image under that same name would be replaced.
  const projectDir = aTempFolder();
  writeFiles(join(projectDir, 'assets/images'), {
    ...images,
    '.kz54-image-settings.json': JSON.stringify(settings),
  });
  return projectDir;
}

/**
 * The wider type allows a lookup by any task name. A name that isn't there gives undefined instead
 * of throwing.
 */
const tasks: Readonly<Record<string, FileTask>> = designImageTasks;

/** As the host converts them, but in this thread. */
export const convertImagesHere = convertImages(
  fileTaskRunner<typeof designImageTasks>(async ({ task, file, request }) =>
    tasks[task]?.(file, request as never),
  ),
);

/** The images of a design, for the simulator to show. */
export async function convertedImages(
  project: ProjectDocument,
  projectDir: string,
): Promise<Pick<PictureOptions, 'inputs' | 'storageFiles'>> {
  // Not a dry run, and awaited before the export folder is listed, since the files in it are read
  // from the disk.
  const { images, hostImages } = await convertImagesHere({ project, projectDir, isDryRun: false });
  const profileId = resolveLvglProfile(project.lvglVersion).profile.id;
  // The paths are relative to the project folder. They serve as keys as they are and are joined
  // with the folder only for reading, as bytes.
  const exported = await listFiles(projectDir, 'generated/storage_export');
  return {
    inputs: { images, customFiles: hostFsFiles(profileId, [], hostImages) },
    storageFiles: Object.fromEntries(
      exported.map((path) => [path, readFileSync(join(projectDir, path))]),
    ),
  };
}
