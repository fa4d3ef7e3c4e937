import { existsSync } from 'node:fs';
import { realpath, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { UiLanguage } from '../../bridge/app-operations.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { collectFontUsage } from '../../model/resources/font-usage.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';
import { projectFonts } from '../../resources/fonts/project/font-folder.ts';
import { uiParts } from '../boards/tools/sync-ui.ts';
import { findExportSource, isExportablePath, simulatorExe } from './export-source.ts';

export interface OutsideFilesContext {
  readonly dialogs: Dialogs;
  /** Asked again for every question. */
  readonly uiLanguage: () => UiLanguage;
}

export interface LinkedProject {
  readonly projectDir: string;
  readonly project: ProjectDocument;
  /** Otherwise its sources are exported. */
  readonly isFirmware: boolean;
  /** The simulator goes along. */
  readonly includeExe: boolean;
}

/**
 * What of a project stays out of an export: files and folders, by their paths in the project. A link
 * may lead to sources, pictures and fonts that several projects share, or to a private file: only
 * the user knows. Absent when the user closes the question.
 */
export async function chooseLeftOut(
  { dialogs, uiLanguage }: OutsideFilesContext,
  linked: LinkedProject,
): Promise<readonly string[] | undefined> {
  const links = linked.isFirmware ? await findPartLinks(linked.projectDir) : [];
  const all = [...links, ...(await findSharedResources(linked))];
  const toAskAbout = all.filter(({ place }) => place !== undefined);
  if (toAskAbout.length === 0) return partsOf(all);

  const { title, buttons, firmware, sources } = questions[uiLanguage()];
  const { message, detail } = linked.isFirmware ? firmware : sources;
  const button = await dialogs.ask({
    title,
    message,
    detail: [detail, ...toAskAbout.map(({ link, place }) => `  - ${link} → ${place}`)].join('\n'),
    buttons,
    defaultButton: leaveOut,
    cancelButton: closed,
  });
  if (button === closed) return undefined;
  return partsOf(button === leaveOut ? all : all.filter(({ place }) => place === undefined));
}

interface OutsideLink {
  readonly link: string;
  /** Where it leads. Absent for a link that is never followed. */
  readonly place?: string;
  /** What an export holds of it. */
  readonly parts: readonly string[];
}

const partsOf = (links: readonly OutsideLink[]) => [
  ...new Set(links.flatMap(({ parts }) => parts)),
];

/** The links among the code that becomes part of a firmware. */
async function findPartLinks(projectDir: string): Promise<readonly OutsideLink[]> {
  const { skipped } = await findExportSource(projectDir, isExportablePath);
  const paths = skipped.filter((path) => holdsPart(path) || isInPart(path));
  return Promise.all(
    paths.map(async (link) => {
      const place = join(projectDir, link);
      // Of folders only those are copied that stand for a whole part.
      const isCopied = holdsPart(link) || (await stat(place)).isFile();
      return { link, place: isCopied ? await realpath(place) : undefined, parts: [link] };
    }),
  );
}

const isInPart = (path: string) => uiParts.some((part) => path.startsWith(`${part}/`));
const holdsPart = (path: string) => uiParts.some((part) => `${part}/`.startsWith(`${path}/`));

/** The folders of pictures and fonts that the project shares, if code was made from them. */
async function findSharedResources({
  projectDir,
  project,
  includeExe,
}: LinkedProject): Promise<readonly OutsideLink[]> {
  const findShared = async (link: string, kind: 'image' | 'font') => {
    const place = await realpath(join(projectDir, link)).catch(() => undefined);
    if (place === undefined || !isOutsideDir(await realpath(projectDir), place)) return [];
    const isPresent = (path: string) => existsSync(join(projectDir, path));
    // Files for storage media lie there as they will on the medium, those of both kinds together.
    if (![`generated/${kind}`, `generated/storage_export/${kind}`].some(isPresent)) return [];
    const parts = [`generated/${kind}`, `simulator/host/${kind}`, 'generated/storage_export'];
    if (includeExe) parts.push(simulatorExe);
    return [{ link, place, parts: parts.filter(isPresent) }];
  };
  const isOwnFont = (path: string) => isPlainFile(join(projectFonts.rootOf(projectDir), path));
  // Code is made from the fonts of the tool as well.
  const usesOwnFonts = [...collectFontUsage(project).keys()].some(isOwnFont);
  return [
    ...(await findShared('assets/images', 'image')),
    ...(usesOwnFonts ? await findShared('assets/fonts', 'font') : []),
  ];
}

const leaveOut = 1;
const closed = -1;

const questions = {
  'en-US': {
    title: 'Files outside the project',
    buttons: ['Include', 'Leave out'],
    firmware: {
      message: 'Should these files become part of the firmware?',
      detail:
        'They lie outside the project, which only has links to them. Whoever gets the firmware can read them:',
    },
    sources: {
      message: 'Should the code made from these files be exported?',
      detail:
        'They lie outside the project, which only has links to them. Whoever gets the code can see what is in them:',
    },
  },
  'zh-CN': {
    title: '工程外的文件',
    buttons: ['加入', '不加入'],
    firmware: {
      message: '是否将这些文件加入固件工程？',
      detail: '它们位于工程之外，工程中只有指向它们的链接。拿到固件工程的人都能读取这些文件：',
    },
    sources: {
      message: '是否导出由这些文件生成的代码？',
      detail: '它们位于工程之外，工程中只有指向它们的链接。拿到代码的人都能看到其中的内容：',
    },
  },
} satisfies Record<UiLanguage, unknown>;
