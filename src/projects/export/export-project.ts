import { constants, existsSync, statSync } from 'node:fs';
import { copyFile, mkdir, readFile, realpath, writeFile } from 'node:fs/promises';
import { basename, dirname, join, posix } from 'node:path';
import { isRecord } from '../../base/is-record.ts';
import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import type {
  ExportedProject,
  ExportProgress,
  ExportRequest,
} from '../../bridge/project-export-operations.ts';
import { normalizeProject } from '../../model/project/normalize-project.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { isProjectFilePath } from '../../model/project/project-file-name.ts';
import { asText, isFilledText } from '../../model/project/repair-fields.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { parseJson } from '../../platform/files/json-file.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import {
  removeUnfinished,
  renameWhenFree,
  unfinishedPath,
} from '../../platform/files/replace-file.ts';
import { writeArchive } from '../../platform/files/write-archive.ts';
import { formatFileList } from '../../platform/log/format-file-list.ts';
import { type LogWindow, pushLog } from '../../platform/log/push-log.ts';
import type { Processes } from '../../platform/processes/processes.ts';
import type {
  FirmwareRequest,
  FirmwareStage,
  StagedFirmware,
} from '../boards/stage-firmware-project.ts';
import { type EditorProbe, findCodeEditor, launchCodeEditor } from './code-editors.ts';
import {
  sanitizeFolderName,
  sanitizeZipFileName,
  uniqueFolderPath,
  withEnd,
} from './export-names.ts';
import {
  type ExportSource,
  findExportSource,
  isExportablePath,
  simulatorExe,
} from './export-source.ts';
import { chooseLeftOut, type OutsideFilesContext } from './outside-files.ts';
import { createProgressReporter, type ReportProgress } from './progress-reporter.ts';

export interface ExportContext extends OutsideFilesContext {
  readonly window: LogWindow;
  readonly processes: Processes;
  readonly editorProbe: EditorProbe;
  readonly stageFirmwareProject: StageFirmwareProject;
}

export type StageFirmwareProject = (request: FirmwareRequest) => Promise<StagedFirmware>;

/** How much of an export is done when a step of the staging begins. Packing has the rest. */
const firmwarePercents: Readonly<Record<FirmwareStage, number>> = {
  verify: 0,
  extract: 5,
  sync: 20,
  lvgl: 30,
  convert: 45,
};
const stagedPercent = 60;

/** Hands on the project as it stands on the disk: the page saves and generates first. */
export function exportProject(
  context: ExportContext,
  request: ExportRequest,
  onProgress: (progress: ExportProgress) => void,
): Promise<HostResult<ExportedProject>> {
  return orFailure(async () => {
    const job: ExportJob = {
      ...context,
      request,
      project: await readSavedProject(request.projectFilePath),
      projectDir: dirname(request.projectFilePath),
      report: createProgressReporter(onProgress),
    };
    return request.target === 'vscode' ? exportToFolder(job) : exportToArchive(job);
  });
}

interface ExportJob extends ExportContext {
  readonly request: ExportRequest;
  readonly project: SavedProject;
  readonly projectDir: string;
  readonly report: ReportProgress;
}

interface SavedProject {
  readonly name: string;
  readonly lvglVersion?: string;
  readonly document: ProjectDocument;
}

async function readSavedProject(path: string): Promise<SavedProject> {
  if (!path || !existsSync(path)) throw new Error('Project file not found');
  if (!isProjectFilePath(path) || !statSync(path).isFile()) throw new Error('Invalid project file');
  const json = parseJson(await readFile(path, 'utf8'));
  const name = isRecord(json) && isRecord(json.projectInfo) && json.projectInfo.name;
  const repaired = normalizeProject(json);
  if (!isRecord(json) || !isFilledText(name) || !repaired.ok) {
    throw new Error('Invalid project data');
  }
  return { name, lvglVersion: asText(json.lvglVersion), document: repaired.project };
}

async function exportToArchive(job: ExportJob): Promise<HostResult<ExportedProject>> {
  const { dialogs, request, project, projectDir, report } = job;
  const chosen = await dialogs.saveFile({
    title: request.dialogTitle,
    // Beside the project: inside it the archive would be refused.
    defaultPath: join(dirname(projectDir), sanitizeZipFileName(project.name)),
    filters: [{ name: 'ZIP', extensions: ['zip'] }],
  });
  if (!chosen) return canceled;
  const filePath = withEnd(chosen, '.zip');
  if (!(await isOutside(projectDir, filePath))) {
    throw new Error('Export file must be outside the project directory');
  }
  // Firmware lies in a temporary folder, whose name says nothing.
  const ownName = request.mode === 'firmware' ? '' : basename(projectDir);
  const topFolder = ownName || sanitizeFolderName(project.name);
  return withSource(job, async ({ root, entries }, base) => {
    report('compress', base);
    const contents = entries.map(({ path }) => ({
      name: posix.join(topFolder, path),
      path: join(root, path),
    }));
    await writeArchive(filePath, contents, (packed, total) =>
      report('compress', base + (packed / total) * (100 - base)),
    );
    return { success: true, filePath };
  });
}

async function exportToFolder(job: ExportJob): Promise<HostResult<ExportedProject>> {
  const { dialogs, request, project, projectDir, report, processes, editorProbe } = job;
  const chosen = await dialogs.pickFolder({
    title: request.dialogTitle,
    defaultPath: dirname(projectDir),
  });
  if (!chosen) return canceled;
  const filePath = uniqueFolderPath(chosen, sanitizeFolderName(project.name));
  if (!(await isOutside(projectDir, filePath))) {
    throw new Error('Export folder must be outside the project directory');
  }
  return withSource(job, async (source, base) => {
    report('copy', base);
    await copySource(source, filePath, request.mode === 'firmware' ? firmwareEditorFiles : {});
    report('copy', 100);
    const editor = findCodeEditor(editorProbe);
    if (!editor) return { success: true, filePath, editorLaunched: false };
    const editorLaunched = await launchCodeEditor(processes, editor, filePath);
    return { success: true, filePath, editorName: editor.name, editorLaunched };
  });
}

/** A link may lead into the project. */
async function isOutside(projectDir: string, path: string): Promise<boolean> {
  const place = await realpath(path).catch(async () =>
    join(await realpath(dirname(path)), basename(path)),
  );
  return isOutsideDir(await realpath(projectDir), place);
}

/** The project's own folder, or that of the firmware around it for as long as the work takes. */
async function withSource(
  job: ExportJob,
  work: (source: ExportSource, percent: number) => Promise<HostResult<ExportedProject>>,
): Promise<HostResult<ExportedProject>> {
  const { request, project, projectDir, report, window, stageFirmwareProject } = job;
  const isFirmware = request.mode === 'firmware';
  const boardId = isFirmware ? request.boardId : undefined;
  if (isFirmware && !boardId) throw new Error('Board template is required');
  const includeExe = !isFirmware && request.includeSimulatorExe === true;
  const linked = { projectDir, project: project.document, isFirmware, includeExe };
  const leftOut = await chooseLeftOut(job, linked);
  if (!leftOut) return canceled;
  if (!boardId) {
    const isLeftOut = (path: string) => leftOut.some((part) => `${path}/`.startsWith(`${part}/`));
    const source = await findExportSource(
      projectDir,
      (path) => isExportablePath(path, includeExe) && !isLeftOut(path),
    );
    const skipped = [...leftOut, ...source.skipped];
    return withWarnings(window, await work(source, 0), { ...source, skipped }, includeExe);
  }
  const staged = await stageFirmwareProject({
    boardId,
    lvglVersion: project.lvglVersion,
    projectDir,
    leftOut,
    onStage: (stage) => report(stage, firmwarePercents[stage]),
  });
  if (!staged.success) return staged;
  try {
    const source = await findExportSource(staged.sdkRoot);
    const skipped = [...leftOut, ...source.skipped];
    return withWarnings(window, await work(source, stagedPercent), { ...source, skipped });
  } finally {
    await staged.cleanup();
  }
}

/** Tells in the log and in the answer what the export lacks. */
function withWarnings(
  window: LogWindow,
  answer: HostResult<ExportedProject>,
  { entries, skipped }: ExportSource,
  includeExe = false,
): HostResult<ExportedProject> {
  if (!answer.success) return answer;
  const messageParams = { files: formatFileList(skipped) };
  const isExe = (path: string) => path === simulatorExe;
  const lacksExe = includeExe && !entries.some(({ path }) => isExe(path)) && !skipped.some(isExe);
  const warnings: readonly LogMessage[] = [
    ...(skipped.length > 0 ? [{ messageKey: 'logs.project.linksNotCopied', messageParams }] : []),
    ...(lacksExe ? [{ messageKey: 'logs.simulation.notBuilt' }] : []),
  ];
  for (const warning of warnings) pushLog(window, 'warn', 'project', warning);
  return warnings.length > 0 ? { ...answer, warnings } : answer;
}

/** Tells the code editor where the CMake project lies. */
const firmwareEditorFiles = {
  '.vscode/settings.json': `${JSON.stringify(
    { 'cmake.sourceDirectory': '${workspaceFolder}/Template/Cmake_project' },
    null,
    2,
  )}\n`,
};

/** Into a new folder. Under its own name it appears only when it is complete. */
async function copySource(
  { root, entries }: ExportSource,
  target: string,
  ownFiles: Readonly<Record<string, string>>,
): Promise<void> {
  const unfinished = unfinishedPath(target);
  await mkdir(unfinished);
  try {
    for (const { path, kind } of entries) {
      const to = join(unfinished, path);
      await mkdir(kind === 'folder' ? to : dirname(to), { recursive: true });
      if (kind === 'file') await copyFile(join(root, path), to, constants.COPYFILE_EXCL);
    }
    for (const [path, text] of Object.entries(ownFiles)) {
      await mkdir(dirname(join(unfinished, path)), { recursive: true });
      await writeFile(join(unfinished, path), text);
    }
    await renameWhenFree(unfinished, target);
  } catch (error) {
    await removeWhenFree(unfinished).catch(() => {});
    throw error;
  }
  await removeUnfinished(target, longestExportMs);
}

const longestExportMs = 60 * 60 * 1000;
