import { cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BoardTemplateEntry } from '../src/bridge/board-template-operations.ts';
import { packFolder } from './pack-folder.ts';

const source = 'boards';

/** Makes an archive of each board's firmware, and the list of boards that the host reads. */
export async function packBoards(target = join('shipped', 'deviceTemplates')): Promise<void> {
  rmSync(target, { recursive: true, force: true });
  mkdirSync(target, { recursive: true });
  const boards: readonly BoardSource[] = JSON.parse(
    readFileSync(join(source, 'boards.json'), 'utf8'),
  );
  const entries = await Promise.all(boards.map((board) => packBoard(board, target)));
  writeFileSync(join(target, 'manifest.json'), JSON.stringify(entries, null, 2));
}

/** What the list says of a board before it is packed. */
type BoardSource = Omit<BoardTemplateEntry, 'zip' | 'sha256' | 'sizeBytes' | 'screenshot'> & {
  /** Beside its picture, a PNG of the same name. */
  readonly folder: string;
};

async function packBoard(
  { folder, ...board }: BoardSource,
  target: string,
): Promise<BoardTemplateEntry> {
  const [zip, screenshot] = [`${board.id}.zip`, `${folder}.png`];
  const archive = await packFolder(join(source, folder), join(target, zip));
  cpSync(join(source, screenshot), join(target, screenshot));
  return { ...board, zip, ...archive, screenshot };
}
