/*
 * Builds the host's services and gathers their handlers into one object that answers the page.
 * Shared pieces come first: dialogs, the user's context, the threads for images and the project
 * service. Each group of handlers gets those it needs, and the groups are then spread into one
 * table. Where groups depend on each other they are joined by callbacks: a running simulation
 * locks the preview, and the MCP hosting asks the builds whether one is running. Work in the
 * background begins only when the page asks for the launch file.
 */
import { join } from 'node:path';
import { type McpHosting, mcpHosting } from '../assistant/mcp-hosting.ts';
import type { HostHandlers } from '../bridge/api.ts';
import type { UiLanguage } from '../bridge/app-operations.ts';
import type { AboutInfo, Addresses } from '../bridge/help-operations.ts';
import { buildFileHeader } from '../codegen/core/templates/file-header.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { logHandEdits } from '../codegen/service/advice/log-regen-report.ts';
import { codegenHandlers } from '../codegen/service/codegen-handlers.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import { generate } from '../codegen/service/generate.ts';
import { convertImages } from '../codegen/service/images/convert-images.ts';
import type { designImageTasks } from '../codegen/service/images/design-image-tasks.ts';
import { simulatorTexts } from '../codegen/simulator-texts.ts';
import { profileEventTypes } from '../model/lvgl/profiles.ts';
import { canvasHandlers } from '../native/canvas/canvas-handlers.ts';
import type { DllWorkerManager } from '../native/canvas/dll-worker-manager.ts';
import { previewRoot } from '../native/preview/preview-dll-builder.ts';
import { createPreviewService, previewHandlers } from '../native/preview/preview-handlers.ts';
import { buildHandlers } from '../native/simulator/build-handlers.ts';
import { thisBuildMachine } from '../native/simulator/build-machine.ts';
import { forkWorker } from '../native/workers/fork-worker.ts';
import { pageDialogs } from '../platform/dialogs/page-dialogs.ts';
import { RecentFolders } from '../platform/dialogs/recent-folders.ts';
import { bringLvglSources } from '../platform/folders/bring-lvgl-sources.ts';
import type { Folders } from '../platform/folders/folders.ts';
import { helpHandlers } from '../platform/help/help-handlers.ts';
import type { AppLogService } from '../platform/log/app-log-service.ts';
import { logHandlers } from '../platform/log/log-handlers.ts';
import { type LogWindow, pushLog } from '../platform/log/push-log.ts';
import type { Processes } from '../platform/processes/processes.ts';
import type { HostBridge } from '../platform/server/host-bridge.ts';
import type { ShellWindow } from '../platform/shell/shell.ts';
import type { System } from '../platform/system/system.ts';
import { appHandlers } from '../platform/window/app-handlers.ts';
import type { LaunchFiles } from '../platform/window/launch-files.ts';
import type { PageStorage } from '../platform/window/page-storage.ts';
import { windowHandlers } from '../platform/window/window-handlers.ts';
import { type PluginHosting, pluginHosting } from '../plugins/plugin-hosting.ts';
import { boardTemplateHandlers } from '../projects/boards/board-template-handlers.ts';
import { stageFirmwareProject } from '../projects/boards/stage-firmware-project.ts';
import { inspectBuildFiles } from '../projects/build-files.ts';
import { promptRestoreBuildFiles } from '../projects/build-files-question.ts';
import { exampleHandlers } from '../projects/example-handlers.ts';
import { thisEditorProbe } from '../projects/export/code-editors.ts';
import { exportHandlers } from '../projects/export/export-handlers.ts';
import { packageHandlers } from '../projects/packages/package-handlers.ts';
import { projectHandlers } from '../projects/project-handlers.ts';
import type { ScaffoldOptions } from '../projects/project-scaffold.ts';
import { ProjectService } from '../projects/project-service.ts';
import { removeStaleFolders } from '../projects/stale-folders.ts';
import { stylePresetHandlers } from '../projects/style-preset-handlers.ts';
import { translationHandlers } from '../projects/translation-handlers.ts';
import { fontHandlers } from '../resources/fonts/font-handlers.ts';
import { imageHandlers } from '../resources/images/image-handlers.ts';
import type { imageTasks } from '../resources/images/image-tasks.ts';
import { videoHandlers } from '../resources/videos/video-handlers.ts';
import { fileTaskRunner } from '../resources/workers/file-task-runner.ts';
import { taskThreads } from '../resources/workers/task-threads.ts';

/** What the services have in common. */
export interface HostContext {
  /**
   * A function, because the name and version of the shell are undefined until its window has
   * opened.
   */
  readonly about: () => AboutInfo;
  readonly addresses: Addresses;
  readonly folders: Folders;
  readonly appLog: AppLogService;
  readonly processes: Processes;
  readonly system: System;
  readonly bridge: HostBridge;
  readonly window: ShellWindow;
  readonly logWindow: LogWindow;
  readonly launchFiles: LaunchFiles;
  readonly pageStorage: PageStorage;
  /**
   * An object, so that all who hold it see a change of language. A plain string would be fixed at
   * the time it was handed over.
   */
  readonly language: { current: UiLanguage };
  readonly canvasWorker: DllWorkerManager;
  /** Another program has started this one to work with it. */
  readonly isMcpAsked: boolean;
}

/**
 * The handlers are for the bridge. The other two are handed out whole, because the host also has
 * to switch on the MCP service on a second start, and to shut both down at its end.
 */
export interface HostServices {
  /** Everything that the page may ask for. */
  readonly handlers: HostHandlers;
  readonly mcp: McpHosting;
  readonly plugins: PluginHosting;
}

/**
 * Needs a context whose window is already open. The order of the constants matters where one is
 * used as a value: images and plugins have to exist before mcp takes them, as reading a constant
 * above its declaration throws. Uses inside callbacks, such as that of preview in builds, are only
 * looked up when they are called.
 */
export function hostServices(context: HostContext): HostServices {
  const { folders, processes, system, bridge, logWindow, language } = context;
  const recentFolders = new RecentFolders(folders.userData);
  const dialogs = pageDialogs(bridge, recentFolders);
  // The language is looked up at each call, so a service made now still speaks the language chosen
  // later.
  const user = { window: logWindow, dialogs, uiLanguage: () => language.current };
  // For example, "image-worker" becomes dist/host/image-worker.js in the application's folder.
  const program = (name: string) => join(folders.application, 'dist', 'host', `${name}.js`);
  // Both runners below use these threads, so that imports and code generation don't each start
  // their own. The runners differ only in the types of the tasks they accept.
  const performImageTask = taskThreads(program('image-worker'));
  const runImageTask = fileTaskRunner<typeof imageTasks>(performImageTask);
  const runDesignImageTask = fileTaskRunner<typeof designImageTasks>(performImageTask);
  const app = appHandlers({ ...context, dialogs });
  // buildScaffold is declared at the end of this function, and can be used here because function
  // declarations are hoisted.
  const projects = new ProjectService({ ...user, folders, buildScaffold });
  const projectContext = { ...user, projects, system };
  // Shared by the preview and the page's own code generation, so that both convert images and
  // fonts in the same way.
  const codegen = {
    folders,
    convertImages: convertImages(runDesignImageTask),
    convertFonts: convertFonts({ folders, processes }),
  };
  const preview = createPreviewService({
    folders,
    processes,
    bridge,
    window: logWindow,
    fork: forkWorker(program('preview-worker')),
    profileOf: (lvglVersion) => resolveLvglProfile(lvglVersion).profile.preview,
    // The language here is the one the preview asks for. It hides the language object of the outer
    // function, which holds that of the user interface.
    async generate({ projectDir, project, language }) {
      const generation = await generate(codegen, {
        projectDir,
        outputDir: previewRoot(projectDir),
        project,
        emitPreviewHost: true,
        initialLanguage: language,
      });
      // Edits by hand only lead to an entry in the log; the generation goes back to the preview
      // all the same.
      if (generation.handEdits) logHandEdits(logWindow, generation.handEdits);
      return generation;
    },
  });
  // The callbacks tie the builds to their neighbours, so that the build handlers need to know
  // neither the project service nor the preview.
  const builds = buildHandlers({
    ...user,
    processes,
    folders,
    machine: thisBuildMachine,
    codegenTexts: simulatorTexts,
    inspectBuildFiles,
    // Adds the project context, which the builds don't have: they pass on only what they found and
    // the variant.
    promptRestoreBuildFiles: (inspection, variant) =>
      promptRestoreBuildFiles(projectContext, inspection, variant),
    // Called with true and with false, so the same callback both locks the preview and frees it
    // again.
    onSimulation: (isRunning) => preview.setSimulationLocked(isRunning),
    onCleanCache: () => preview.beginBuildAnew(),
  });
  const { version } = context.about();
  const plugins = pluginHosting({ ...context, dialogs, projects, version });
  // Made on its own and not in the table below, because the MCP hosting imports images with the
  // same handler as the page.
  const images = imageHandlers({ dialogs, system, runImageTask, buildFileHeader });
  const mcp = mcpHosting({
    ...context,
    importImage: images.imageImport,
    dialogs,
    version,
    plugins,
    // Asks the builds each time instead of keeping a flag, so the answer can't fall behind.
    isBuilding: async () => (await builds.compilerGetStatus()).isRunning,
  });

  // Of two handlers with the same name the later one wins. That is why takeLaunchFile stands below
  // the spread of app, whose own version it replaces and calls at its end.
  const handlers: HostHandlers = {
    ...app,
    // None of the three tasks is awaited, so the page gets its answer without waiting for sources
    // to be brought or old folders to be removed.
    takeLaunchFile() {
      // The page asks this when it has been drawn and shows the log.
      void bringLvglSources({
        folders,
        processes,
        repository: process.env.TARNWICK_LVGL_REPO,
        log: (level, message) => pushLog(logWindow, level, 'app', message),
      });
      void mcp.startWhenEnabled();
      void removeStaleFolders();
      return app.takeLaunchFile();
    },
    ...windowHandlers({ ...context, dialogs, recentFolders, projects }),
    ...helpHandlers(context),
    ...logHandlers({ ...context, dialogs }),
    ...canvasHandlers(context.canvasWorker),
    ...projectHandlers(projectContext),
    ...exportHandlers({
      ...user,
      processes,
      bridge,
      editorProbe: thisEditorProbe,
      // Fills in what the host knows, so that the export handlers pass nothing but the request.
      // The function program serves here to find the application's own tools.
      stageFirmwareProject: (request) =>
        stageFirmwareProject({ folders, processes, ownTool: program }, request),
    }),
    ...packageHandlers(dialogs),
    ...stylePresetHandlers(folders),
    ...exampleHandlers({ folders, dialogs }),
    ...boardTemplateHandlers(folders),
    ...translationHandlers(dialogs),
    ...builds,
    ...mcp.handlers,
    ...plugins.handlers,
    ...images,
    ...videoHandlers({ dialogs, system }),
    ...fontHandlers({ folders, processes, dialogs, system }),
    ...codegenHandlers({ ...codegen, bridge, window: logWindow }),
    ...previewHandlers(preview),
    getEventTypes: profileEventTypes,
  };
  return { handlers, mcp, plugins };

  // Finds the profile for the project's LVGL version, reads the lv_conf template that belongs to
  // it and lets the profile build the files. As the function is async, an error on the way reaches
  // the project service as a rejected promise and not as a throw.
  async function buildScaffold(project: ScaffoldOptions) {
    const { spec, profile } = resolveLvglProfile(project.lvglVersion);
    const lvConfTemplate = readLvConfTemplate(folders, spec.id);
    // The template stands last, so it wins over a field of the same name in the project's options.
    return profile.buildScaffold({ ...project, lvConfTemplate });
  }
}
