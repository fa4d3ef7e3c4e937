/*
 * Holds one working call for each command of the host that deals with a project, and for each tool
 * that the host carries out for the assistant. An entry is either a function that gets a workplace
 * or a note on why there is none. The calls build on one another through the files in the project
 * folder: what one imports or exports, a later one reads or deletes, so they have to run from top
 * to bottom on the same workplace. Most paths lie in the project folder, and the files to import
 * come from `elsewhere`.
 */
import { readFileSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import type { Client } from '@modelcontextprotocol/sdk/client/index.js';
import type { HostToolHandlers } from '../assistant/calls/tool-runtime.ts';
import type { HostHandlers } from '../bridge/api.ts';
import type { AppOperations } from '../bridge/app-operations.ts';
import type { BoardTemplateOperations } from '../bridge/board-template-operations.ts';
import type { CanvasOperations } from '../bridge/canvas-operations.ts';
import type { EventTypeOperations } from '../bridge/event-type-operations.ts';
import type { HelpOperations } from '../bridge/help-operations.ts';
import type { LogOperations } from '../bridge/log-operations.ts';
import type { ProjectPropertiesDocument } from '../bridge/project-export-operations.ts';
import type { ScaffoldRequest } from '../bridge/project-operations.ts';
import type { StylePresetOperations } from '../bridge/style-preset-operations.ts';
import type { WindowOperations } from '../bridge/window-operations.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aComponentOf, packageOf } from '../testing/a-component-package.ts';
import { aScreen, aWidget } from '../testing/records.ts';
import { writeFiles } from '../testing/write-files.ts';

/** A project on the disk, and a whole host to work on it. */
export interface Workplace {
  /**
   * Carries out the entries of commandCalls directly.
   */
  readonly host: HostHandlers;
  /**
   * The entries of toolCalls go through this client, as an assistant's would.
   */
  readonly assistant: Client;
  /**
   * The document in memory. The calls pass it on without changing it, so later ones start from the
   * same content.
   */
  readonly project: ProjectDocument;
  readonly projectDir: string;
  /**
   * The project's own file, for the commands that want a file. Others want projectDir, the folder.
   */
  readonly filePath: string;
  /** A folder outside the project, with files to import. */
  readonly elsewhere: string;
  /** What the user chooses in the dialogs that follow. To questions he says yes. */
  readonly choose: (path: string) => void;
}

/**
 * The result may be a promise, so the caller has to await it. Some calls return nothing on
 * purpose, where a refusal is a fair answer.
 */
export type Call = (workplace: Workplace) => unknown;

/** The services that know of no project. */
type OtherOperations = AppOperations &
  BoardTemplateOperations &
  CanvasOperations &
  EventTypeOperations &
  HelpOperations &
  LogOperations &
  StylePresetOperations &
  WindowOperations;

/**
 * What is left of the host's commands once those of the listed services are taken away. A new
 * command that belongs to none of them ends up here and then needs an entry below.
 */
type ProjectCommand = Exclude<keyof HostHandlers, keyof OtherOperations>;

/** How each command of the host is called, in this order. */
export const commandCalls: {
  /**
   * No key is optional, so a command without an entry doesn't compile.
   */
  readonly [Command in ProjectCommand]: Call | 'changes no project' | 'left to a plug-in';
} = {
  // Comes first, because openProject below takes up the autosave that this writes.
  writeProjectAutosave: ({ host, project, filePath }) =>
    host.writeProjectAutosave(project, filePath),
  // Takes over the changes that the autosave holds.
  openProject({ host, choose, filePath }) {
    // The dialog opens while the command runs, so the choice has to be made before the call. The
    // same holds for the other calls that use `choose`.
    choose(filePath);
    return host.openProject();
  },
  async openProjectFromPath({ host, projectDir, elsewhere, filePath }) {
    const buildFile = join(projectDir, 'simulator/CMakeLists.txt');
    const away = join(elsewhere, 'CMakeLists.txt');
    // The project is opened while its build file is missing. Renaming it back replaces a file that
    // may have been written in its place, so later builds use the project's own.
    renameSync(buildFile, away);
    const answer = await host.openProjectFromPath(filePath);
    renameSync(away, buildFile);
    return answer;
  },
  saveProject: ({ host, project, filePath }) => host.saveProject(project, filePath),
  checkProjectFile: 'changes no project',
  clearProjectAutosave: ({ host, filePath }) => host.clearProjectAutosave(filePath),
  async saveAsProject({ host, choose, project, projectDir, filePath, elsewhere }) {
    // saveAsProject gets no path to save from, so the host is told first which project is open.
    host.setOpenProject(filePath);
    choose(join(projectDir, 'second.kzlvgl'));
    const answer = await host.saveAsProject(project);
    choose(join(elsewhere, 'moved.kzlvgl'));
    // Saves a second time, now outside the project folder, if the first went well. Otherwise the
    // first answer comes back, so its failure isn't hidden by the second.
    return answer.success ? host.saveAsProject(project) : answer;
  },
  // The existing project serves as the template, and the new one goes into `elsewhere` under the
  // name 'copy', apart from the files that the later calls need.
  scaffoldProject: ({ host, project, filePath, elsewhere }) =>
    host.scaffoldProject({
      ...newProject(project, elsewhere, 'copy'),
      templateProjectPath: filePath,
    }),
  findUnusedByOtherVersions: ({ host, filePath }) =>
    host.findUnusedByOtherVersions(filePath, ['assets/images/flag.png']),
  showProjectInFolder: 'changes no project',
  getRecentProjects: 'changes no project',
  clearRecentProjects: 'changes no project',
  removeRecentProject: 'changes no project',

  imageList: ({ host, projectDir }) => host.imageList({ projectDir, relativeFolder: '' }),
  imageCount: ({ host, projectDir }) => host.imageCount({ projectDir }),
  imageCreateFolder: ({ host, projectDir }) =>
    host.imageCreateFolder({ projectDir, relativeFolder: '', name: 'new' }),
  // Puts flag.png into 'icons', which imageDelete and imageDeleteFolder clear away further down.
  imageImport: ({ host, projectDir, elsewhere }) =>
    host.imageImport({
      projectDir,
      sourcePath: join(elsewhere, 'flag.png'),
      targetFolder: 'icons',
    }),
  // The answer is dropped, so a refusal isn't passed on.
  async imageImportGifFrames({ host, projectDir, elsewhere }) {
    // Where frames are there already, it may refuse to do anything.
    await host.imageImportGifFrames({ projectDir, sourcePath: join(elsewhere, 'turning.gif') });
  },
  imageGetSettings: ({ host, projectDir }) => host.imageGetSettings({ projectDir }),
  imageSetSettings: ({ host, projectDir }) =>
    host.imageSetSettings({
      projectDir,
      relativePath: 'flag.png',
      settings: { referenceName: 'flag' },
    }),
  async imageConvert({ host, projectDir }) {
    // The two formats are written one after the other into the same folder, and here too the
    // answers are dropped.
    for (const exportFormat of ['C', 'BIN'] as const) {
      // Where the files are there already, it may refuse to do anything.
      await host.imageConvert({
        projectDir,
        relativePath: 'flag.png',
        exportDir: join(projectDir, 'drivers'),
        exportFormat,
        binaryFormat: 'ARGB8888',
        imageColorFormat: 'TRUE_COLOR',
      });
    }
  },
  // Removes just the copy in 'icons'. The flag.png in the top folder stays, as the package
  // exported below refers to it.
  imageDelete: ({ host, projectDir }) =>
    host.imageDelete({ projectDir, relativePath: 'icons/flag.png' }),
  // Has to follow imageDelete, which needs a file in this folder.
  imageDeleteFolder: ({ host, projectDir }) =>
    host.imageDeleteFolder({ projectDir, relativePath: 'icons' }),
  imageOpenFolder: ({ host, projectDir }) =>
    host.imageOpenFolder({ projectDir, relativeFolder: '' }),
  imageGetThumbnailInfo: 'changes no project',
  imageSelectSource: 'changes no project',
  imageMultiSelectSource: 'changes no project',

  videoList: ({ host, projectDir }) => host.videoList({ projectDir, relativeFolder: '' }),
  videoCount: ({ host, projectDir }) => host.videoCount({ projectDir }),
  videoCreateFolder: ({ host, projectDir }) =>
    host.videoCreateFolder({ projectDir, relativeFolder: '', name: 'new' }),
  // The same path as for images: the clip goes into 'cut', and the two deletions below take away
  // first the file, then its folder.
  videoImport: ({ host, projectDir, elsewhere }) =>
    host.videoImport({ projectDir, sourcePath: join(elsewhere, 'clip.mp4'), targetFolder: 'cut' }),
  videoDelete: ({ host, projectDir }) =>
    host.videoDelete({ projectDir, relativePath: 'cut/clip.mp4' }),
  videoDeleteFolder: ({ host, projectDir }) =>
    host.videoDeleteFolder({ projectDir, relativePath: 'cut' }),
  videoOpenFolder: ({ host, projectDir }) =>
    host.videoOpenFolder({ projectDir, relativeFolder: '' }),
  videoSelectSource: 'changes no project',
  videoMultiSelectSource: 'changes no project',

  fontList: ({ host, projectDir }) => host.fontList({ projectDir }),
  fontCount: ({ host, projectDir }) => host.fontCount({ projectDir }),
  fontOpenFolder: ({ host, projectDir }) => host.fontOpenFolder({ projectDir }),
  // new.ttf is there just until fontDelete removes it.
  fontImport: ({ host, projectDir, elsewhere }) =>
    host.fontImport({ projectDir, sourcePath: join(elsewhere, 'new.ttf') }),
  fontImportSystem: ({ host, projectDir, elsewhere }) =>
    host.fontImportSystem({ projectDir, filePath: join(elsewhere, 'system.ttf') }),
  fontGetMeta: ({ host, projectDir }) => host.fontGetMeta({ projectDir }),
  // No call above imports small.ttf, so the project has to bring it along from the start.
  fontGenerate: ({ host, projectDir }) =>
    host.fontGenerate({ projectDir, relativePath: 'small.ttf', size: 24 }),
  fontDelete: ({ host, projectDir }) => host.fontDelete({ projectDir, relativePath: 'new.ttf' }),
  // No call here makes 'drafts', so this folder too has to be in the project beforehand.
  fontDeleteFolder: ({ host, projectDir }) =>
    host.fontDeleteFolder({ projectDir, relativePath: 'drafts' }),
  fontGetDataUrl: 'changes no project',
  fontGetMetrics: 'changes no project',
  fontListSystem: 'changes no project',
  fontSelectSource: 'changes no project',
  fontMultiSelectSource: 'changes no project',
  fontImportCharsetTxt: 'changes no project',
  fontExportCharsetTxt: 'changes no project',
  fontSubsetExport: 'changes no project',

  // With savePath given, the package lands in docs/card.kzcomp, where componentInspectPackage and
  // componentImport look for it.
  componentExport: ({ host, projectDir }) =>
    host.componentExport({
      projectDir,
      content: card,
      defaultFileName: '',
      savePath: join(projectDir, 'docs/card.kzcomp'),
    }),
  // Takes a folder instead of a path and makes the file's name from each item. The space in this
  // one is a case that card.kzcomp doesn't cover.
  componentExportMany: ({ host, projectDir }) =>
    host.componentExportMany({
      projectDir,
      items: [{ fileName: 'another card', content: card }],
      directory: join(projectDir, 'docs'),
    }),
  componentPickPackages: 'changes no project',
  componentInspectPackage: ({ host, projectDir }) =>
    host.componentInspectPackage({ projectDir, filePath: join(projectDir, 'docs/card.kzcomp') }),
  // Reads the package that componentExport wrote. Its image goes to 'cards/flag.png', so it
  // doesn't meet the flag.png that the project has.
  componentImport: ({ host, projectDir }) =>
    host.componentImport({
      projectDir,
      filePath: join(projectDir, 'docs/card.kzcomp'),
      imageFiles: [{ sourcePath: 'flag.png', targetPath: 'cards/flag.png' }],
      imageSettings: [],
    }),

  codegenCheckGifMemory: ({ host, project, projectDir }) =>
    host.codegenCheckGifMemory({ project, projectDir }),
  codegenPlanChanges: ({ host, project, projectDir }) =>
    host.codegenPlanChanges({ project, projectDir }),
  codegenPreview: ({ host, project, projectDir }) => host.codegenPreview({ project, projectDir }),
  // The added screen is in a copy of the project. The calls that follow get the document without
  // it.
  codegenGenerate: ({ host, project, projectDir }) =>
    host.codegenGenerate({
      project: { ...project, screens: [...project.screens, screenWithNewLetter] },
      projectDir,
    }),
  codegenReadGeneratedFile: 'changes no project',
  codegenReadCustomFiles: 'changes no project',
  codegenSaveCustomFile: ({ host, projectDir }) =>
    host.codegenSaveCustomFile({ projectDir, relativePath: 'custom/new.c', content: '' }),
  // Starts a watch that lasts beyond the call. codegenUnwatchCustom, which comes next, ends it, so
  // these two belong together.
  codegenWatchCustom: ({ host, projectDir }) => host.codegenWatchCustom(projectDir),
  codegenUnwatchCustom: ({ host }) => host.codegenUnwatchCustom(),

  async previewSync({ host, project, projectDir }) {
    // Generates its code, and then finds no compiler.
    await host.previewSync({ project, projectDir });
  },
  previewGetFrame: 'changes no project',
  previewGetRects: 'changes no project',
  previewSetGeometry: 'changes no project',
  previewSetStyle: 'changes no project',
  previewLoadScreen: 'changes no project',
  previewStop: ({ host }) => host.previewStop(),

  // Builds twice, with the project's main.c put back in between, and returns the second answer.
  // The file is read before the first build, since afterwards it may have other content. It is
  // kept as bytes, so it goes back exactly as it was.
  async compilerBuild({ host, project, projectDir }) {
    const request = { projectPath: projectDir, lvglVersion: project.lvglVersion };
    const main = 'simulator/main.c';
    const ownMain = readFileSync(join(projectDir, main));
    await host.compilerBuild(request);
    // The program's may have taken its place, but whoever puts his own back wants it.
    writeFiles(projectDir, { [main]: ownMain });
    return host.compilerBuild(request);
  },
  compilerGetStatus: 'changes no project',
  compilerCancel: 'changes no project',
  simulationStart: 'changes no project',
  simulationGetStatus: 'changes no project',
  simulationStop: 'changes no project',
  // Exports once as a zip and once as a firmware folder, for the first board that is offered for
  // this version of LVGL. The zip needs a file as the user's choice and the folder export a
  // folder, hence the two calls of `choose`. If the first export fails, its answer is returned and
  // the second isn't tried.
  async exportProject({ host, choose, project, filePath, elsewhere }) {
    const { lvglVersion } = project;
    const { templates } = await host.deviceTemplateList({ lvglVersion });
    // Without a template for this version, boardId is undefined.
    const request = { projectFilePath: filePath, dialogTitle: '', boardId: templates[0]?.id };
    choose(join(elsewhere, 'pump.zip'));
    const answer = await host.exportProject({ ...request, mode: 'gui', target: 'zip' });
    choose(elsewhere);
    return answer.success
      ? host.exportProject({ ...request, mode: 'firmware', target: 'vscode' })
      : answer;
  },
  detectCodeEditor: 'changes no project',
  exportProjectProperties({ host, choose, projectDir }) {
    choose(join(projectDir, 'docs/properties.json'));
    // An empty object stands in for the properties, since this call is about where the file goes
    // and not about what it says.
    const data = {} as ProjectPropertiesDocument;
    const request = { projectName: '', dialogTitle: '', defaultFileName: '', data };
    return host.exportProjectProperties(request);
  },
  compilerCleanCache: ({ host, projectDir }) =>
    host.compilerCleanCache({ projectPath: projectDir }),

  // One language and no entries are enough to have a file written into docs.
  i18nExportCsv({ host, choose, projectDir }) {
    choose(join(projectDir, 'docs/texts.csv'));
    return host.i18nExportCsv({ languages: ['en'], entries: [] });
  },
  i18nImportCsv: 'changes no project',

  exampleList: 'changes no project',
  exampleGetScreenshot: 'changes no project',
  async exampleExtract({ host }) {
    const answer = await host.exampleExtract({ id: 'thermostat' });
    // The answer of the extraction has the projectPath that exampleCleanup asks for, so it can be
    // handed on as it is. This way the extracted folder doesn't stay behind.
    return answer.success ? host.exampleCleanup(answer) : answer;
  },
  // The path is the project's own, so a refusal is what keeps the workplace usable for the calls
  // after this one. The answer isn't returned.
  async exampleCleanup({ host, projectDir }) {
    // Refuses what is no example.
    await host.exampleCleanup({ projectPath: projectDir });
  },
  exampleDownloadFirmware: 'changes no project',

  pluginsList: 'changes no project',
  appWizardSelectFolder: 'left to a plug-in',
  appWizardSelectFile: 'left to a plug-in',
  appWizardPrecheck: 'left to a plug-in',
  appWizardImport: 'left to a plug-in',
  appWizardReadReport: 'left to a plug-in',
  appWizardSaveReview: 'left to a plug-in',
  appWizardExportReview: 'left to a plug-in',

  mcpGetStatus: 'changes no project',
  mcpSetConfig: 'changes no project',
  mcpRotateToken: 'changes no project',
  // The workspace is the project folder, so the configuration is written among the project's
  // files.
  mcpWriteCopilotConfig: ({ host, projectDir }) =>
    host.mcpWriteCopilotConfig({ scope: 'workspace', dir: projectDir, transport: 'stdio' }),
  mcpPickWorkspaceDir: 'changes no project',
  mcpGetStdioLaunch: 'changes no project',
  mcpGetSchema: 'changes no project',
  mcpSaveSchema: 'changes no project',
  mcpSendCommandResult: 'changes no project',
  mcpReportState: 'changes no project',
};

type HostTool = keyof HostToolHandlers;

/**
 * Turns a tool into a Call. The arguments come from a function because the paths are known only
 * once there is a workplace.
 */
const calling = (name: HostTool, args: (workplace: Workplace) => Record<string, unknown>): Call =>
  async function call(workplace) {
    const call = { name, arguments: args(workplace) };
    const { isError, content } = await workplace.assistant.callTool(call);
    // Gives a tool's result the same `success` as the host's answers, so both tables can be judged
    // alike. If isError is absent, the call counts as a success.
    return { success: !isError, content };
  };

/** The same for the assistant's tools that the host carries out. */
export const toolCalls: {
  /**
   * The -? makes each key required even where the handler itself is optional, so a new tool needs
   * an entry as well.
   */
  readonly [Tool in HostTool]-?: Call | 'changes no project' | 'left to a plug-in';
} = {
  custom_code_write: calling('custom_code_write', () => ({
    path: 'custom/tool.c',
    operation: 'create',
    content: '',
  })),
  image_import: calling('image_import', ({ elsewhere }) => ({
    sourcePath: join(elsewhere, 'flag.png'),
    targetFolder: 'icons',
  })),
  font_import: calling('font_import', ({ elsewhere }) => ({
    sourcePath: join(elsewhere, 'tool.ttf'),
  })),
  image_settings_set: calling('image_settings_set', () => ({
    images: ['flag.png'],
    compression: 'RLE',
  })),
  canvas_screenshot: 'changes no project',
  file_read: 'changes no project',
  appwizard_inspect: 'left to a plug-in',
  appwizard_convert: 'left to a plug-in',
  appwizard_compare_screens: 'left to a plug-in',
};

/**
 * Takes version, colour depth and display size from the project, so these fields can't contradict
 * projectData. A project without a version gives an empty string, as the request wants a string.
 */
export const newProject = (
  project: ProjectDocument,
  projectPath: string,
  projectName: string,
): ScaffoldRequest => ({
  projectPath,
  projectName,
  projectData: project,
  lvglVersion: project.lvglVersion ?? '',
  colorDepth: project.display.colorDepth,
  displayWidth: project.display.width,
  displayHeight: project.display.height,
  useMultiLanguage: false,
});

/** Its font has to be converted anew. */
const screenWithNewLetter = aScreen({
  id: 'letter',
  name: 'letter',
  widgets: [aWidget('lv_label', { id: 'letter', properties: { text: 'Ä' } })],
});

/**
 * Gives the card a reason to carry an image: its source is the file that the package lists.
 */
const picture = aWidget('lv_img', { properties: { src: 'flag.png' } });
/**
 * The calls above read this when they run, and by then the module is loaded, so it may stand below
 * them. The name in `images` has to be the sourcePath that componentImport uses.
 */
const card = packageOf({
  components: [aComponentOf('card', { widgets: [picture] })],
  assets: { images: ['flag.png'], fonts: [], videos: [] },
});
