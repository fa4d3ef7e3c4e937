/**
 * Holds the English wording for the log panel's own controls, under `log`, and for the messages
 * about editor activity, under `logs`, as one nested object of plain strings with no logic. Names
 * in double braces are slots for run-time values, so renaming one here without changing the code
 * that supplies it breaks the message. Some entries are fragments worded to fit inside others:
 * `kindImage` reads as the `kind` of `assetImported`, and the `missingSource` entries read as the
 * `sources` of `missingFileEntry`. Without `as const`, the inferred type fixes the key structure
 * but leaves each value a plain `string`, so the compiler checks neither wording nor slot names.
 */
export const logsTexts = {
  log: {
    title: 'Log',
    clear: 'Clear',
    empty: 'No logs',
    popOut: 'Pop Out',
    dockBack: 'Dock Back',
    poppedOutHint: 'Log panel popped out',
    contextMenu: {
      copy: 'Copy',
      selectAll: 'Select All',
      copyAll: 'Copy All',
      clear: 'Clear Log',
    },
  },
  logs: {
    add: '[Add]',
    delete: '[Delete]',
    copy: '[Copy]',
    paste: '[Paste]',
    rename: '[Rename]',
    renamedWithScreen:
      'Widgets named after screen {{screen}} have followed its new name: {{names}}',
    renamedInCode: 'Your own code still says {{name}}, which is gone. Change it here: {{places}}',
    renameDuplicate: '[Rename Failed] Variable name already in use',
    varNameInComponent:
      'Variable name {{name}} is also used by a widget in custom component(s) {{docs}}. Consider renaming to avoid confusion',
    varNameInScreen:
      'Variable name {{name}} is also used by a widget in screen(s) {{docs}}. Consider renaming to avoid confusion',
    renameInvalid:
      '[Rename Failed] Variable name must be a valid C identifier (cannot be purely numeric or start with a digit)',
    openProject: '[Open Project]',
    newProject: '[New Project]',
    undo: '[Undo]',
    redo: '[Redo]',
    save: '[Save]',
    error: '[Error]',
    codePreview: '[Code Preview]',
    projectSaved: 'Project saved',
    autoSaved: 'Project auto-saved',
    autosaveRecovered:
      'Unsaved changes restored from the crash-recovery backup. Review and save them.',
    projectMerged:
      'Git has merged two versions of this project, and only the time of the last save was left to settle. Save the project to finish the merge',
    projectNotReady: 'Please create or open a project first',
    openProjectFailed: 'Failed to open project: {{detail}}',
    openProjectFolderFailed: 'Failed to open project folder: {{detail}}',
    openRecentProjectFailed: 'Failed to open recent project: {{detail}}',
    openRepoFailed: 'Failed to open GitHub repository: {{detail}}',
    openForumFailed: 'Failed to open the developer forum: {{detail}}',
    openEmailFailed: 'Failed to open the email client: {{detail}}',
    openManualFailed: 'Failed to open the user manual: {{detail}}',
    manualNotReady:
      'The user manual is not there yet. It is made in the first minutes after the installation.',
    saveFailed: 'Save failed: {{detail}}',
    exportProjectFailed: 'Failed to export project: {{detail}}',
    exportLogsFailed: 'Failed to export runtime logs: {{detail}}',
    exportSuccessTitle: 'Export Successful',
    exportSuccessMessage: 'Runtime logs have been exported successfully.',
    exportedFilePath: 'File Path',
    openExportFolder: 'Open Containing Folder',
    codePreviewPhase10: 'Code preview is not available yet',
    simulationPhase12: 'Simulation is not available yet',
    codePreviewPlaceholder: 'Code preview is not available yet',
    simulationPlaceholder: 'Simulation is not available yet',
    createNewProject: 'Create a new project',
    openProjectDialog: 'Choose the project to open',
    importProjectDialog: 'Choose the project to import',
    openProjectDialogAction: '[Open Project] Choosing a project',
    importProjectDialogAction: '[Import Project] Choosing a project',
    importProjectPending: 'Importing projects is not available yet',
    openRecentProject: '[Open Recent Project]',
    openRecentProjectPath: '[Open Recent Project] {{path}}',
    openProjectNamed: '[Open Project] {{name}}',
    newProjectCreated: '[New Project] {{name}}',
    addScreen: '[Add Screen]',
    switchScreen: '[Switch Screen]',
    deleteScreen: '[Delete Screen] {{id}}',
    reorderScreen: '[Reorder Screen]',
    setInitialScreen: '[Set Initial Screen]',
    deleteWidget: '[Delete] Widget {{id}}',
    deleteWidgets: '[Delete] {{count}} widgets',
    bringForward: '[Bring Forward]',
    sendBackward: '[Send Backward]',
    bringToFront: '[Bring to Front]',
    sendToBack: '[Send to Back]',
    cut: '[Cut]',
    copyWidgets: '[Copy] {{count}} widgets',
    pasteWidgets: '[Paste] {{count}} widgets',
    pasteSkippedUnsupported:
      '[Paste] Skipped widgets not supported by this LVGL version: {{types}}',
    clearWidgetEvents: '[Delete Events]',
    generateCode: '[Generate Code]',
    compile: '[Compile]',
    run: '[Run]',
    simulation: {
      start: 'Starting simulation',
      started: 'Simulation started: {{path}}',
      stopped: 'Simulation stopped',
      exited: 'Simulation process exited with code: {{code}}',
      noDisplay:
        'The simulator opens a window, and this machine has no display. Device Preview, above the canvas, works without one',
      crashedPerformance:
        "The simulation process crashed (exception code {{code}}). Performance First creates every screen at startup, and the usual cause is an exhausted LVGL memory pool (LV_MEM_SIZE). Suggestions: switch to Resource First in Preferences > Code Generation (only the first screen is created, the rest on demand), or raise 'Allocated Memory Size' in System Settings, then regenerate and rebuild",
      crashedResource:
        "The simulation process crashed (exception code {{code}}). The usual causes are an exhausted LVGL memory pool (LV_MEM_SIZE) or access to widgets of a screen that has not been created. Suggestions: raise 'Allocated Memory Size' in System Settings or slim down the screens; call ui_ensure_<screen>() in custom code before touching widgets of other screens; if still unclear, run simulator.exe from a command line to see its error output",
      hungPerformance:
        "The simulation window has not responded for a while. The usual causes are an exhausted LVGL memory pool (LV_MEM_SIZE), where a failed allocation hits an assertion that spins forever, or an infinite loop in the program. Performance First creates every screen at startup. Suggestions: switch to Resource First in Preferences > Code Generation, or raise 'Allocated Memory Size' in System Settings, then regenerate and rebuild. Please close the simulation window first",
      hungResource:
        "The simulation window has not responded for a while. The usual causes are an exhausted LVGL memory pool (LV_MEM_SIZE), where a failed allocation hits an assertion that spins forever, or an infinite loop in the program. Suggestions: raise 'Allocated Memory Size' in System Settings or slim down the screens, then regenerate and rebuild. Please close the simulation window first",
      failed: 'Failed to start simulation',
      failedWithDetail: 'Simulation failed: {{detail}}',
      cancelled: 'Simulation cancelled',
      notBuilt: 'simulator.exe was not found. Please build the project first',
      notRunning: 'No simulation is currently running',
      alreadyRunning: 'A simulation is already running',
      projectNotReady: 'Please create and save a project first',
      dllModeUnsupported: 'DLL hot reload simulation is not implemented yet',
    },
    component: {
      forbiddenWidget: '[Component] {{type}} cannot be placed inside a custom component',
      pasteSkipped:
        '[Component] Skipped pasted widgets that cannot be placed inside a custom component',
      reservedScreenName:
        '[Screen] "{{name}}" starts with ui_comp_, a prefix reserved for custom component code; pick another name',
      pasteMissing:
        '[Component] Skipped {{count}} pasted component instance(s) whose component does not exist in this project',
      created: '[Component] Created component {{name}}',
      renamed: '[Component] Renamed component {{from}} to {{to}}',
      invalidName:
        '[Component] "{{name}}" is not a valid C identifier (letters, digits and underscores; must not start with a digit)',
      duplicateName: '[Component] A component named "{{name}}" already exists',
      duplicated: '[Component] Duplicated component as {{name}}',
      exported: '[Component] Exported {{count}} component(s) to {{path}}',
      exportMissingImages:
        '[Component] {{count}} referenced image(s) have no file in the project and were not included in the package: {{paths}}',
      exportFailed: '[Component] Failed to export component package: {{error}}',
      imported: '[Component] Imported {{count}} component(s): {{names}}',
      deleted: '[Component] Deleted component {{name}}',
      opened: '[Component] Editing component {{name}}',
      closed: '[Component] Finished editing component {{name}}',
      interfaceBindingsDropped:
        '[Component] Removed stale component interface references: {{events}} trigger event binding(s), {{actions}} action call(s)',
      converted: '[Component] Converted {{count}} widget(s) into component {{name}}',
      convertedCode:
        '[Component] These are out of reach across the border of {{name}}, where actions do nothing and C code does not compile: {{names}}. Use triggers and actions of the component for it',
      convertEmpty: '[Component] Select at least one widget first',
      convertSameParent:
        '[Component] Selected widgets must share the same parent to become a component',
      convertForbidden: '[Component] These widgets cannot be placed inside a component: {{types}}',
      instanceAdded: '[Component] Added instance {{varName}} of {{name}}',
      detached: '[Component] Detached instance {{varName}} into regular widgets',
    },
    image: {
      imported: '[Image] Imported {{name}}',
      converted: '[Image] Converted {{name}}',
      deleted: '[Image] Deleted {{name}}',
      deletedUnused: '[Image] Deleted {{count}} unused image file(s)',
      settingsFailed: '[Image] The settings of {{names}} could not be saved: {{detail}}',
    },
    video: {
      imported: '[Video] Imported {{name}}',
      deleted: '[Video] Deleted {{name}}',
    },
    font: {
      imported: '[Font] Imported {{name}}',
      generated: '[Font] Generated {{name}}',
      deleted: '[Font] Deleted {{name}}',
      missingReferenced:
        "[Font] Project references missing font file(s): {{names}}. Re-import them or update the affected widgets' font settings",
      missingFileEntry: '{{file}} (referenced by: {{sources}})',
      missingSourceWidget: 'widget {{varName}}',
      missingSourceTypography: 'typography "{{typography}}" variant "{{language}}"',
      missingSourceDefaultVariant: 'Default',
      deletedButStillUsed:
        '[Font] Deleted {{name}}, but it is still referenced by widgets in this project. Please update their font settings',
      deletedUnused: '[Font] Deleted {{count}} unused font file(s)',
    },
    app: {
      dllWorkerCrashed: 'The LVGL engine process exited unexpectedly',
      dllWorkerFailed:
        'The LVGL engine failed to restart repeatedly, so canvas preview is unavailable. You can keep editing; restart the app to restore it',
      dllWorkerRecovered: 'The LVGL engine has recovered',
    },
    project: {
      scaffoldSuccess: 'Project {{name}} created',
      openSuccess: 'Project {{name}} opened',
      unknownLvglVersion:
        'The project file names LVGL {{version}}, which is not supported; {{used}} is used instead. Supported: {{known}}',
      otherColorDepth:
        'Designs for LVGL {{version}} have a colour depth of {{offered}} bits; this project has {{depth}}, and its colours may look different on the device',
      replacedColorDepth:
        'LVGL {{version}} has no colour depth of {{depth}} bits, which this project asks for; its code is made for {{built}} bits',
      buildFilesRestored: 'Project was missing build files; restored from template: {{files}}',
      saveSuccess: 'Project {{name}} saved',
      recoveryCopyKept:
        'A recovery copy that is older than the project file, or damaged, is kept as {{file}}',
      otherFilesKept:
        'The folder had other files under these names. They were kept, so the saved project uses them: {{files}}',
      linksNotCopied: 'Links, special files and code made from them were not copied: {{files}}',
      exportSuccess: 'Project archive exported',
      exportFailed: 'Failed to export project archive: {{detail}}',
      exportFolderSuccess: 'Project exported as a folder',
      codeEditorOpened: 'Opened the exported project in {{editor}}: {{path}}',
      codeEditorNotFound: 'VS Code was not found. Open the exported project manually: {{path}}',
      codeEditorLaunchFailed:
        'Failed to start {{editor}}. Open the exported project manually: {{path}}',
      exportPropertiesSuccess: 'Project {{name}} properties config exported',
      exportPropertiesFailed: 'Failed to export project properties config: {{detail}}',
      repaired:
        'The project file had {{count}} missing or invalid item(s); they were repaired automatically and the project was loaded. Review it and save to write the fixes back to the file',
      repair: {
        version:
          'File version or LVGL version was missing or invalid; defaults applied ({{count}})',
        projectInfo:
          'Project info (name / timestamps) was missing or invalid; defaults applied ({{count}})',
        display:
          'Display resolution or colour depth was missing or invalid; defaults applied, please verify ({{count}})',
        screens:
          'Screen data was missing or invalid; filled in or dropped invalid entries ({{count}})',
        assets:
          'Resource lists were missing or invalid; reset to empty or invalid entries removed ({{count}})',
        settings: 'Project settings were missing or invalid; defaults used ({{count}})',
        i18n: 'The translation table was missing or invalid; repaired ({{count}})',
        typographies: 'The typography table was missing or invalid; repaired ({{count}})',
        components: 'Custom component data was missing or invalid; repaired ({{count}})',
        widgetFields:
          '{{count}} widget(s) had missing or invalid fields (id / type / position / size / variable name); defaults applied',
        widgetsDropped: '{{count}} unrecognisable widget entries were discarded',
        otherFields:
          'Other optional settings (timers / macros / storage media, etc.) were malformed; repaired ({{count}})',
        sharedIds:
          '{{count}} screen(s), component(s) or widget(s) had the same ID as another one; each now has its own',
      },
    },
    codeNav: {
      notFound:
        'Widget {{name}} was not found in the generated code. Make sure the project is saved and code generation succeeded',
    },
    codegen: {
      generateSuccess: 'Code generation complete: {{count}} file(s) generated',
      regenSummary:
        'Regeneration impact: {{created}} created, {{updated}} overwritten, {{unchanged}} unchanged, {{removed}} cleaned up; {{preserved}} user file(s) under custom/ were left untouched',
      regenUpdated: 'Overwritten files (+added / -removed lines): {{files}}',
      regenRemoved: 'Cleaned up unused outputs: {{files}}',
      regenCustomCreated: 'Missing user files recreated from the template: {{files}}',
      regenBackupFailed:
        '{{count}} generated file(s) that had changed since the last generation on this computer were kept, as they could not be backed up: {{files}}. Check write permission of the project folder; put your own code under custom/ from now on',
      regenBackup:
        '{{count}} file(s) that somebody had changed since the last generation on this computer, by hand or with another copy of the project, were backed up to {{dir}} before being replaced: {{files}}. Generated files are replaced on every generation — put your own code under custom/',
      generateFailed: 'Code generation failed: {{detail}}',
      previewFailed: 'Code preview failed: {{detail}}',
      projectNotReady: 'Please create and save a project first',
      saveCustomFileSuccess: 'Saved custom code: {{path}}',
      customFileChanged:
        '{{path}} was changed outside this window, so your text is not in it yet. Save again to decide.',
      draftsRestored:
        'Unsaved text in {{files}} was restored after the unexpected end. Review and save it.',
      saveCustomFileFailed: 'Failed to save custom code ({{path}}): {{detail}}',
      imagesUnreadable:
        '{{count}} image(s) were left out because they are missing, cannot be read or are links out of the project: {{images}}. Save them as PNG and import them again',
      imagesTooLarge:
        '{{count}} image(s) were left out because LVGL shows at most {{maxSide}} px per side: {{images}}. Make them smaller',
      charsMissing:
        '{{count}} character(s) are missing from the fonts of their texts: {{widgets}}. Choose other fonts or change the texts',
      textsUnshaped:
        'LVGL shows the letters of {{count}} widget(s) separately, in reverse order or on top of each other: {{widgets}}. Check in the simulator whether they can be read',
      fontsWithoutChars:
        '{{count}} font(s) have none of the characters needed from them: {{fonts}}. Choose another font for these texts',
      typographiesMissing:
        'The project lacks font styles that its texts are set in, so they get the default font: {{names}}. Choose other font styles, or add these',
      systemTypeName:
        'The struct of screen {{screen}} is called {{type}}, like a system type: own code that includes <time.h>, or on some boards <stdio.h>, will not compile. Give the screen another name',
      gifMemoryWarning:
        "GIF widgets need about {{required}}KB of runtime decode memory, close to or over the configured memory size {{budget}}KB, which may prevent the animation from showing. Affected widgets: {{widgets}}. Consider shrinking the GIF resolution or raising 'Allocated Memory Size'",
      heapMemoryWarning:
        "Estimated LVGL heap usage is about {{required}}KB, reaching 80% of the configured memory size {{budget}}KB; the app may hang or crash at runtime. Per screen: {{screens}}. Consider raising 'Allocated Memory Size' or slimming down the screens",
      heapMemoryWarningResource:
        "Estimated LVGL heap peak when switching screens is about {{required}}KB (Resource First, old and new screens coexist), reaching 80% of the configured memory size {{budget}}KB; the app may hang or crash when switching screens. Screens involved: {{screens}}. Consider raising 'Allocated Memory Size' or slimming down these screens",
      macrosLeftOut: 'Left out macros whose names C does not allow: {{names}}',
      idleActions:
        'Some actions do nothing in the product, for instance because their target is gone. The event and timer panels mark them: {{places}}',
      compat: {
        unsupportedWidget:
          'The current LVGL version does not support widget {{items}}; code was not generated for {{count}} place(s): {{locations}}',
        droppedStyle:
          'The current LVGL version removed style property {{items}}; ignored in {{count}} place(s): {{locations}}',
        unsupportedEvent:
          'The current LVGL version does not support event {{items}}; no callback generated for {{count}} place(s): {{locations}}',
        chartTickZoom:
          'Charts in the current LVGL version have no axis tick or zoom API; tick/zoom settings ignored for {{count}} chart(s): {{locations}}',
        canvasPolygon:
          'Canvas in the current LVGL version has no polygon fill API; polygons are drawn as a triangle fan for {{count}} canvas(es) (exact for convex polygons only): {{locations}}',
        eventSend:
          'Own code calls lv_event_send as in LVGL 8, which crashes with the current LVGL version; use lv_obj_send_event in {{count}} place(s): {{locations}}',
        pinyinNineKeys:
          'Pinyin input with nine keys damages memory in the current LVGL version; {{count}} keyboard(s) use 26 keys: {{locations}}',
      },
    },
    lvgl: {
      fetching: 'Fetching the sources of LVGL {{version}}, which the simulator needs',
      fetched: 'The sources of LVGL {{version}} are ready',
      failed:
        "LVGL's sources could not be fetched, and no simulator can be built without them: {{detail}}. The next start tries again. To fetch them by hand, type:",
      tooEarly: "LVGL's sources are still being fetched. Build again when they are ready",
    },
    compiler: {
      start: 'Build started',
      cacheStale: 'A stale build cache was detected. Reconfiguring automatically',
      cacheRefreshed: 'The project build cache has been refreshed',
      success: 'Build completed',
      failed: 'Build failed',
      failedWithDetail: 'Build failed: {{detail}}',
      cancelled: 'Build cancelled',
      fileUpdated: '{{file}} was brought up to date. The former one is kept as {{backup}}',
      generatedFileUpdated: '{{file}} was brought up to date',
      fileMoved: '{{from}} was moved to {{to}}',
      fileRemoved: '{{file}}, left by an earlier version, was removed',
      simulationStopped: 'A simulation was running and has been stopped before building',
      lockedExeMoved:
        'The old simulator.exe is in use (possibly by a leftover simulator process). It was renamed to simulator.exe.old and the build continues; it will be cleaned up on a later build once released',
      outputLocked:
        'Cannot write {{file}}: the file is in use. Close the running simulator window (or any other program holding it, such as antivirus scanning) and build again',
      toolsUnreachable:
        'The compiler could not find its own files in {{folder}}: some of its tools stumble over blanks and special letters in a path. Move it to a folder such as C:\\tarnwick\\mingw64, set the environment variable TARNWICK_EXTERNAL to C:\\tarnwick, and start Tarnwick again',
      withoutOpenEntries:
        'What was entered in open windows and not confirmed yet is not part of this build',
      alreadyRunning: 'A build task is already running',
      cleaned:
        'Build cache cleaned: {{dirs}}. The next build will reconfigure and recompile the project sources',
      cleanNothing: 'There is no build cache to clean',
      cleanFailed: 'Failed to clean the build cache (files may be in use): {{dirs}}',
      cleanBlockedByBuild: 'A build is in progress; the build cache cannot be cleaned now',
      cleanBlockedBySimulation: 'A simulation is running; stop it before cleaning the build cache',
      cleanInvokeFailed: 'Failed to clean the build cache: {{detail}}',
      projectNotReady: 'Please create and save a project first',
    },
    mcp: {
      started: 'MCP server started: {{url}}',
      stopped: 'MCP server stopped',
      portInUse:
        'MCP port {{port}} is already in use. Close the program using it or change the port in Settings',
      startFailed: 'MCP server failed to start: {{reason}}',
      requestFailed: 'MCP request failed: {{reason}}',
      tokenRotated: 'MCP access token has been rotated',
      enabledByLaunch:
        'MCP was turned on by an external launcher (--enable-mcp). You can turn it off in Settings',
      refused: 'An AI edit was refused ({{tool}}): {{message}}',
      undoCleared:
        'The AI switched or deleted a screen, the undo history was cleared ({{count}} step(s) discarded)',
      undoClearedByComponent:
        'The AI opened, closed, made, changed or deleted a component, the undo history was cleared ({{count}} step(s) discarded)',
      projectCreatePrompt:
        'The AI wants to create project "{{name}}". Choose where to save it in the dialog',
      kindImage: 'an image',
      kindFont: 'a font',
      assetImported: 'The AI imported {{kind}}: {{path}}',
    },
  },
};
