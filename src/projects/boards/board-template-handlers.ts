/*
 * Answers the page's requests for boards and their pictures. Each request reads the shipped
 * manifest afresh, so nothing is kept between calls and ids are looked up in what the disk holds
 * now. Failures come back as results with an error text.
 */
import { errorText } from '../../base/error-text.ts';
import type { BoardTemplateOperations } from '../../bridge/board-template-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { imageDataUrl } from '../../platform/files/image-data-url.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { findBoardFile, readBoardTemplates } from './board-templates.ts';

/** The boards that a project can be made for. */
export function boardTemplateHandlers(
  folders: Pick<Folders, 'shipped'>,
): Handlers<BoardTemplateOperations> {
  return {
    async deviceTemplateList({ lvglVersion } = {}) {
      try {
        const all = await readBoardTemplates(folders);
        // A missing or empty version lets each board through; otherwise the text must match
        // exactly, so 'v8.3.11' finds no '8.3.11'.
        const templates = all.filter((each) => !lvglVersion || each.lvglVersion === lvglVersion);
        return { success: true, templates };
      } catch (error) {
        // The empty list lets a caller read templates without looking at success first.
        return { success: false, error: errorText(error), templates: [] };
      }
    },

    deviceTemplateGetScreenshot: ({ id }) =>
      orFailure(async () => {
        const board = (await readBoardTemplates(folders)).find((each) => each.id === id);
        if (!board?.screenshot) throw new Error('no screenshot');
        const path = findBoardFile(folders, board.screenshot);
        const dataUrl = path && (await imageDataUrl(path));
        if (!dataUrl) throw new Error('screenshot file missing');
        return { success: true, dataUrl };
      }),
  };
}
