/*
 * Builds the table of the image operations, from listing and importing to settings, thumbnails and
 * export. Work on files and folders goes to projectImages, and work on pixels to the runImageTask
 * of the context. Deletion and settings are tied together: settings are dropped only once their
 * images are gone. An export packs its images side by side, joins the results in the order of the
 * request and compares them with the disk before it writes.
 */
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import type { HostResult } from '../../bridge/host-result.ts';
import type {
  ImageConvertRequest,
  ImageOperations,
  ResourceDeletion,
  ResourcePathRequest,
  TakenNames,
} from '../../bridge/image-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { freeName } from '../../model/naming/free-name.ts';
import { toImageSymbolName } from '../../model/naming/image-names.ts';
import { imageExtensions } from '../../model/resources/import-extensions.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { compareWithDisk } from '../../platform/files/compare-with-disk.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import type { System } from '../../platform/system/system.ts';
import { fileExtensionOf, findInside, notFound } from '../folders/resource-paths.ts';
import { sourceDialogs } from '../folders/source-dialogs.ts';
import { mergedImageCHead } from './encode/merged-image-c.ts';
import {
  changeImageSettings,
  forgetImageSettings,
  readImageSettings,
  withoutMissingImages,
} from './image-settings-file.ts';
import type { RunImageTask } from './image-tasks.ts';
import { importGifFrames } from './import-gif-frames.ts';
import { projectImages } from './project-images.ts';

export interface ImageContext extends ConvertImageContext {
  readonly dialogs: Dialogs;
  readonly system: System;
}

export function imageHandlers(context: ImageContext): Handlers<ImageOperations> {
  const { dialogs, system, runImageTask } = context;
  const { selectSource, selectSources } = sourceDialogs(dialogs, 'Images', imageExtensions);
  return {
    imageList: projectImages.list,
    imageCount: projectImages.count,
    imageCreateFolder: projectImages.createFolder,
    async imageImport(request) {
      // Files with other extensions skip the trial and go straight to projectImages.import.
      if (imageExtensions.includes(fileExtensionOf(request.sourcePath))) {
        // Of a broken picture nobody would learn before the product shows a gap.
        const tried = await runImageTask('buildThumbnail', request.sourcePath, { longestSide: 1 });
        if (!tried.success) return tried;
      }
      return projectImages.import(request);
    },
    imageImportGifFrames: (request) => orFailure(() => importGifFrames(runImageTask, request)),
    imageDelete: deleteWithSettings(projectImages.deleteFile),
    imageDeleteFolder: deleteWithSettings(projectImages.deleteFolder),
    imageOpenFolder: (request) => projectImages.openFolder(request, system),
    imageConvert: (request) => orFailure(() => convertImage(context, request)),
    imageGetSettings: ({ projectDir }) =>
      orFailure(async () => ({
        success: true,
        settings: await withoutMissingImages(projectDir, await readImageSettings(projectDir)),
      })),
    imageSetSettings: (request) =>
      orFailure(async () => {
        const { projectDir } = request;
        // A request holds one change or a list of them. Either becomes one map by path, written in
        // a single change of the file; of two changes to the same path the last counts.
        const changes = 'changes' in request ? request.changes : [request];
        const byPath = Object.fromEntries(
          changes.map(({ relativePath, settings }) => [relativePath, settings]),
        );
        const changed = await changeImageSettings(projectDir, byPath);
        return { success: true, settings: await withoutMissingImages(projectDir, changed) };
      }),
    imageGetThumbnailInfo: (filePath, longestSide) =>
      orFailure(() => runImageTask('buildThumbnail', filePath, { longestSide })),
    imageSelectSource: selectSource,
    imageMultiSelectSource: selectSources,
  };
}

const deleteWithSettings =
  <Answer extends ResourceDeletion>(
    deleteResource: (request: ResourcePathRequest) => Promise<Answer>,
  ) =>
  async (request: ResourcePathRequest): Promise<Answer> => {
    // Comes first, so that an image that could not be deleted keeps its settings.
    const answer = await deleteResource(request);
    // The images have gone all the same.
    if (answer.success) {
      // An entry that stays behind after a failure is left out of the answers by
      // withoutMissingImages while its image is missing.
      await forgetImageSettings(request.projectDir, request.relativePath).catch(() => {});
    }
    return answer;
  };

interface ConvertImageContext {
  readonly runImageTask: RunImageTask;
  /** The comment that every generated C file begins with. */
  readonly buildFileHeader: (fileName: string) => string;
}

/** Writes an image for use outside the project: its pixels, or a C file that may hold several. */
async function convertImage(
  { runImageTask, buildFileHeader }: ConvertImageContext,
  request: ImageConvertRequest,
): Promise<HostResult<{ readonly fileName: string; readonly filePath: string }> | TakenNames> {
  const { projectDir, relativePath, exportDir, exportFormat, mergeWith = [] } = request;
  if (exportFormat === 'BIN' && mergeWith.length > 0) {
    return { success: false, error: 'BIN export does not support merging multiple images' };
  }
  const { binaryFormat, imageColorFormat } = request;
  const format = { exportFormat, binaryFormat, imageColorFormat };
  // All images are packed at once. A path that findInside turns down puts a failure in the list in
  // place of a task.
  const packing = [...distinctSymbols([relativePath, ...mergeWith])].map(([symbol, path]) => {
    const file = findInside(projectImages.rootOf(projectDir), path);
    return file ? runImageTask('packImage', file, { ...format, symbol }) : notFound('file', path);
  });
  const contents: Uint8Array[] = [];
  // Promise.all keeps the order of the request, whichever task ends first. The first failure in
  // that order is the answer, and nothing has been written by then.
  for (const image of await Promise.all(packing)) {
    if (!image.success) return image;
    contents.push(image.content);
  }

  // Only the first image names the file: a.png merged with a.gif gives img_a_merged.c.
  const name = toImageSymbolName(relativePath);
  const ending = exportFormat === 'BIN' ? '.bin' : mergeWith.length > 0 ? '_merged.c' : '.c';
  const fileName = `${name}${ending}`;
  if (exportFormat === 'C') {
    contents.unshift(Buffer.from(mergedImageCHead(buildFileHeader(fileName))));
  }
  const filePath = join(exportDir, fileName);
  const present = await compareWithDisk(filePath, ...contents);
  // The same content needs no overwrite and is not written again, so the file keeps its time.
  // Other content is replaced only with overwrite; without it the caller learns which name is
  // taken.
  if (present === 'something else' && !request.overwrite) {
    return { success: false, conflict: true, names: [fileName] };
  }
  if (present !== 'the same') {
    await mkdir(exportDir, { recursive: true });
    // One after the other: joined, large images would hold up the host.
    await replaceFile(filePath, Readable.from(contents));
  }
  return { success: true, fileName, filePath };
}

/**
 * The images by C symbol. Those whose names differ only in their folder or extension could share
 * one.
 */
function distinctSymbols(paths: readonly string[]): ReadonlyMap<string, string> {
  const bySymbol = new Map<string, string>();
  // The Set drops a path that is named twice. Of a.png and a.gif the first takes img_a, and the
  // second finds it taken and becomes img_a_2. The map keeps this order, and the blocks of the C
  // file follow it.
  for (const path of new Set(paths)) {
    const symbol = freeName(toImageSymbolName(path), (name) => bySymbol.has(name));
    bySymbol.set(symbol, path);
  }
  return bySymbol;
}
