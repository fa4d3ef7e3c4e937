import { groupBy } from '../../base/lists.ts';
import { isFound } from '../../base/search.ts';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { type NewProjectForm, type Resolution, resolutionFields } from './new-project-form.ts';

/** What becomes of the form when a board is chosen, or the simulator, which has no entry. */
export function applyDeviceTemplate(
  deviceTemplate: string,
  entry: BoardTemplateEntry | undefined,
  keepResolution: boolean,
): Partial<NewProjectForm> {
  if (!entry) return { deviceTemplate, board: undefined, boardLvglMemKb: undefined };
  const { id, deviceId, deviceName, resolution = '' } = entry;
  const size = keepResolution ? undefined : parseResolution(resolution);
  return {
    deviceTemplate,
    board: { id, deviceId, deviceName },
    boardLvglMemKb: boardLvMemSizeKb(entry),
    ...(size && resolutionFields(size)),
  };
}

/** LVGL gets three quarters of the RAM, unless the board says how much. */
function boardLvMemSizeKb({ lvMemSizeKb = 0, sram = '' }: BoardTemplateEntry): number | undefined {
  if (Number.isInteger(lvMemSizeKb) && lvMemSizeKb > 0) return lvMemSizeKb;
  const ramKb = Number(/^(\d+)\s*KB?$/i.exec(sram.trim())?.[1] ?? 0);
  return ramKb > 0 ? Math.max(1, Math.floor((ramKb * 3) / 4)) : undefined;
}

export function parseResolution(text: string): Resolution | undefined {
  const [, width, height] = /^(\d+)\s*[x×*]\s*(\d+)$/i.exec(text) ?? [];
  return width && height ? { width: Number(width), height: Number(height) } : undefined;
}

export interface BoardSeries {
  readonly name: string;
  readonly boards: readonly BoardTemplateEntry[];
}

/** The boards that a search finds by name, identifier or series, in the order of the list. */
export function findBoards(
  boards: readonly BoardTemplateEntry[],
  search: string,
): readonly BoardSeries[] {
  const found = boards.filter(({ deviceName, deviceId, series }) =>
    isFound(search, [deviceName, deviceId, series]),
  );
  const bySeries = groupBy(found, ({ series }) => series);
  return [...bySeries].map(([name, boards]) => ({ name, boards }));
}
