import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { number, record, text } from '../../model/project/record-kinds.ts';
import { findBelow } from '../../platform/files/resolve-inside.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { isArchiveEntry, readManifest } from '../read-manifest.ts';

type Shipped = Pick<Folders, 'shipped'>;

/** The boards that come with the application. */
const deviceTemplatesDir = ({ shipped }: Shipped): string => join(shipped, 'deviceTemplates');

export async function readBoardTemplates(folders: Shipped): Promise<readonly BoardTemplateEntry[]> {
  const boards = await readManifest(deviceTemplatesDir(folders), isBoardTemplateEntry);
  return boards.map((board) => withUsableDetails(board, { count: 0 }) as BoardTemplateEntry);
}

/** A board is of use without them: wrong ones are left out. */
const withUsableDetails = record({
  screenshot: text,
  resolution: text,
  busInterface: text,
  sram: text,
  lvMemSizeKb: number,
});

const isBoardTemplateEntry = (value: unknown): value is BoardTemplateEntry =>
  isArchiveEntry(value, requiredTexts);

const requiredTexts = [
  'id',
  'lvglVersion',
  'deviceId',
  'deviceName',
  'series',
  'templateVersion',
  'zip',
  'sha256',
] as const satisfies readonly (keyof BoardTemplateEntry)[];

/** The path of an archive or a picture. None when it is missing, or lies anywhere else. */
export function findBoardFile(folders: Shipped, relativePath: string): string | undefined {
  const path = findBelow(deviceTemplatesDir(folders), relativePath);
  return path && existsSync(path) ? path : undefined;
}
