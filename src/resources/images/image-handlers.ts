import type { ImageOperations } from '../../bridge/image-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { imageExtensions } from '../../model/resources/import-extensions.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import type { System } from '../../platform/system/system.ts';
import { fileExtensionOf } from '../folders/resource-paths.ts';
import { sourceDialogs } from '../folders/source-dialogs.ts';
import { convertImage, type ConvertImageContext } from './convert-image.ts';
import {
  forgetImageSettings,
  pruneMissingImageSettings,
  changeImageSettings,
} from './image-settings-file.ts';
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
        settings: await pruneMissingImageSettings(projectDir),
      })),
    imageSetSettings: (request) =>
      orFailure(async () => {
        const changes = 'changes' in request ? request.changes : [request];
        const byPath = Object.fromEntries(
          changes.map(({ relativePath, settings }) => [relativePath, settings]),
        );
        return { success: true, settings: await changeImageSettings(request.projectDir, byPath) };
      }),
    imageGetThumbnailInfo: (filePath, longestSide) =>
      orFailure(() => runImageTask('buildThumbnail', filePath, { longestSide })),
    imageSelectSource: selectSource,
    imageMultiSelectSource: selectSources,
  };
}

type DeleteResource = typeof projectImages.deleteFile;

const deleteWithSettings =
  (deleteResource: DeleteResource): DeleteResource =>
  async (request) => {
    const answer = await deleteResource(request);
    // Settings that can't be written now are dropped when they are read the next time.
    if (answer.success) {
      await forgetImageSettings(request.projectDir, request.relativePath).catch(() => {});
    }
    return answer;
  };
