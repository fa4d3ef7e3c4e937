import { realpath, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { UiLanguage } from '../../bridge/app-operations.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { uiParts } from '../boards/tools/sync-ui.ts';
import { findExportSource, isExportablePath } from './export-source.ts';

export interface FirmwareLinksContext {
  readonly dialogs: Dialogs;
  /** Asked again for every question. */
  readonly uiLanguage: () => UiLanguage;
}

/**
 * What of a project's user interface stays out of a firmware. A link may lead to sources that
 * several projects share, which the firmware needs, or to a private file: only the user knows.
 * Absent when the user closes the question.
 */
export async function chooseLeftOut(
  { dialogs, uiLanguage }: FirmwareLinksContext,
  projectDir: string,
): Promise<readonly string[] | undefined> {
  const { skipped } = await findExportSource(projectDir, isExportablePath);
  const paths = skipped.filter((path) => holdsPart(path) || isInPart(path));
  const places = await Promise.all(
    paths.map(async (path) => {
      const place = join(projectDir, path);
      // Of folders only those are copied that stand for a whole part.
      return holdsPart(path) || (await stat(place)).isFile() ? realpath(place) : undefined;
    }),
  );
  if (places.every((place) => place === undefined)) return paths;

  const { detail, ...question } = texts[uiLanguage()];
  const links = paths.flatMap((path, index) => (places[index] ? `${path} → ${places[index]}` : []));
  const button = await dialogs.ask({
    ...question,
    detail: [detail, ...links.map((link) => `  - ${link}`)].join('\n'),
    defaultButton: leaveOut,
    cancelButton: closed,
  });
  if (button === closed) return undefined;
  return button === leaveOut ? paths : paths.filter((_, index) => places[index] === undefined);
}

const isInPart = (path: string) => uiParts.some((part) => path.startsWith(`${part}/`));
const holdsPart = (path: string) => uiParts.some((part) => `${part}/`.startsWith(`${path}/`));

const leaveOut = 1;
const closed = -1;

const texts = {
  'en-US': {
    title: 'Files outside the project',
    message: 'Should these files become part of the firmware?',
    detail:
      'They lie outside the project, which only has links to them. Whoever gets the firmware can read them:',
    buttons: ['Include', 'Leave out'],
  },
  'zh-CN': {
    title: '工程外的文件',
    message: '是否将这些文件加入固件工程？',
    detail: '它们位于工程之外，工程中只有指向它们的链接。拿到固件工程的人都能读取这些文件：',
    buttons: ['加入', '不加入'],
  },
} satisfies Record<UiLanguage, unknown>;
