/*
 * Answers the page's video operations with the shared resource file operations, set up for the
 * videos folder, and with dialogs for choosing source files.
 */
import type { Handlers } from '../../bridge/operation.ts';
import type { VideoOperations } from '../../bridge/video-operations.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import type { System } from '../../platform/system/system.ts';
import { resourceFiles } from '../folders/resource-files.ts';
import { sourceDialogs } from '../folders/source-dialogs.ts';

/**
 * Both the stored files and the source dialogs go by this list, so a new format has to be added
 * only here.
 */
const extensions = ['mp4', 'avi', 'gif'];
const videos = resourceFiles({ name: 'video', folder: 'videos', extensions });

export interface VideoContext {
  readonly dialogs: Dialogs;
  readonly system: System;
}

export function videoHandlers({ dialogs, system }: VideoContext): Handlers<VideoOperations> {
  const { selectSource, selectSources } = sourceDialogs(dialogs, 'Videos', extensions);
  return {
    videoList: videos.list,
    videoCount: videos.count,
    videoCreateFolder: videos.createFolder,
    videoImport: videos.import,
    videoDelete: videos.deleteFile,
    videoDeleteFolder: videos.deleteFolder,
    // Opening a folder needs the system, which is known only once the context is given, so it
    // can't be passed on as it is.
    videoOpenFolder: (request) => videos.openFolder(request, system),
    videoSelectSource: selectSource,
    videoMultiSelectSource: selectSources,
  };
}
