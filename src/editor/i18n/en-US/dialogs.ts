export const dialogsTexts = {
  unsaved: {
    title: 'Unsaved Project',
    description: 'Save changes to {{name}} before exiting?',
    switchDescription: 'Save changes to {{name}} first?',
    save: 'Save and Exit',
    discard: "Don't Save",
    openAction:
      'The actions in the open window "Configure Event Action" are saved too, if their event is on the screen that is being edited.',
    openEntry: 'What you have typed or chosen but not yet confirmed with OK or Apply is saved too.',
    unnamedProject: 'current project',
  },
  changedFile: {
    title: 'The project file has changed',
    description:
      'Somebody else has written to it since you opened it here. Save your version elsewhere to keep both, or overwrite theirs. To go on with theirs, cancel and open the project again.',
    overwrite: 'Overwrite',
    customTitle: 'A file with your own code has changed',
    customDescription:
      'Another program has written to it since you began to type here. Overwriting it loses what that program wrote.',
  },
  saveTrouble: {
    notSaved: 'Not saved: {{reason}}',
    notSavedHelp:
      'Your changes could not be saved: {{reason}}. They are still here. Try again, or save them elsewhere.',
    diskFull: 'the disk is full',
    noPermission: 'writing is not allowed there',
    folderGone: 'the folder is gone',
    fileInUse: 'another program is using the file',
    tryAgain: 'Save Again',
    changedOnDisk: 'Changed on disk',
    changedOnDiskSaved:
      'The project file was changed outside this window. Open the project again to go on with what it holds now.',
    changedOnDiskHelp:
      'The project file was changed outside this window, so your changes are not in it yet. Save them elsewhere, or overwrite the file.',
    decide: 'Choose...',
    hostLost: 'Connection lost',
    hostLostSaved: 'Tarnwick has ended. To go on, close this page and start it again.',
    hostLostCopied:
      'Tarnwick has ended. Your work until {{time}} is safe: start Tarnwick again and open the project to get it back. Later changes are lost.',
    hostLostUnsaved:
      'Tarnwick has ended. Changes since the last save are lost. To go on, close this page and start it again.',
    replaced: 'Open elsewhere',
    replacedSaved: 'Tarnwick is now open in another window. Go on there.',
    replacedCopied:
      'Tarnwick is now open in another window. Your work until {{time}} is safe: open the project there to get it back. Later changes are lost.',
    replacedUnsaved:
      'Tarnwick is now open in another window. Changes since the last save are lost. Go on there.',
  },
  garbledTextDialog: {
    title: 'Encoding may be incorrect',
    description:
      'The file is not in UTF-8, so letters would be lost. Save it as "CSV UTF-8" or as UTF-8 text and import it again. This is what it would bring:',
    importAnyway: 'Import Anyway',
  },
  openProjectPathCheck: {
    title: 'Unsupported project path',
    description:
      'The project path contains unresolvable characters. Please move the project to a path that only contains English characters and try again, or select another project instead.',
    reselect: 'Choose another project',
  },
  languageSelectDialog: {
    title: 'Select Default Language',
    description:
      'Choose the default language of the interface. You can change it at any time from the language option in the menu bar.',
    confirm: 'OK',
  },
  compilerOverlay: {
    generatingCode: 'Generating code...',
    buildingSimulator: 'Building...',
    launchingSimulation: 'Launching simulation...',
    cancel: 'Cancel Build',
    cancelling: 'Cancelling...',
  },
  compilerDialog: {
    failureTitle: 'Build Failed',
    failureDescription: 'The build has finished. Check the log panel for details.',
    codegenFailure: 'Code generation failed. Build stopped.',
    unknownFailure: 'Build failed without a detailed error.',
  },
  gifMemoryDialog: {
    title: 'GIF Memory Warning',
    titleHeap: 'LVGL Heap Usage Warning',
    titleBoth: 'Memory Warning',
    description:
      "GIF widgets need about {{required}}KB of runtime decode memory, close to or over the configured memory size {{budget}}KB, which may prevent the animation from showing. Consider shrinking the GIF resolution or raising 'Allocated Memory Size' in System Settings.",
    heapDescription:
      "All screens are created at startup. Estimated LVGL heap usage is about {{required}}KB, reaching 80% of the configured memory size {{budget}}KB, so the app may hang or crash when memory runs out (the figure is an estimate). Consider raising 'Allocated Memory Size' in System Settings or slimming down the screens.",
    heapDescriptionResource:
      "Resource First is selected: only the first screen is created at startup, and the old and new screens coexist while switching. The estimated LVGL heap peak is about {{required}}KB (based on the two largest screens), reaching 80% of the configured memory size {{budget}}KB, so the app may hang or crash when switching screens (the figure is an estimate). Consider raising 'Allocated Memory Size' in System Settings or slimming down these screens.",
    gifWidgetsTitle: 'Affected GIF widgets',
    heapScreensTitle: 'Estimated usage per screen',
    heapScreensTitleResource: 'Screens involved in the peak (estimated usage)',
    confirm: 'Continue anyway?',
  },
  widgetCountDialog: {
    title: 'Too many widgets',
    description:
      'This screen has {{count}} widgets (over {{threshold}}). Too many widgets may reduce editing smoothness and increase device memory usage and refresh time. Consider moving some widgets to other screens.',
  },
  customCodeReferenceDialog: {
    title: 'Deleting Will Leave a Dangling Custom Code Reference. Delete Anyway?',
    description:
      "The custom code below hard-codes a reference to the variable name of the widget you're about to delete. This can't be cleaned up automatically, and regenerating code afterward will fail to compile. You can cancel and edit the code below first, or confirm the deletion:",
    item: '{{ownerLabel}} ({{eventCode}}) → {{deletedVarName}}',
    deleteAnyway: 'Delete Anyway',
    convertTitle: 'The Component Will Cut Off Actions or Custom Code. Convert Anyway?',
    convertDescription:
      "The events and timers below reach across the new component's border. Their actions there will stop working, custom code will fail to compile, and the conversion can't be undone. You can cancel and change them first, or confirm the conversion:",
    convertAnyway: 'Convert Anyway',
    renameTitle: 'Your Own Code Still Has the Former Name',
    renameDescription:
      'The name has changed, but the custom code below is yours and stays as it is, so the next build will fail. Change the name there too, or take it back here:',
    keepName: 'Keep New Name',
    unknownEvent: 'unnamed event',
  },
  projectOpenErrorDialog: {
    title: 'Failed to Open Project',
    description:
      'The project file may be corrupted or missing. Details have been written to the runtime log.',
    invalidJson: 'The file is not valid JSON (it may be corrupted or truncated).',
    mergeConflict:
      'Two people have changed the same part of the project, and Git could not merge it. Settle the conflict in line {{line}} with a text editor or a merge tool.',
    notObject: 'The file content is not project data (the root is not an object).',
    notProject: 'The file is not a Tarnwick project (no screens, display or project info).',
  },
  projectRepairDialog: {
    title: 'Project File Repaired Automatically',
    description:
      'The project file had missing or invalid content, which was repaired automatically and loaded. The fixes have not been written back to the file yet. Review the project and save it; details are also in the runtime log.',
  },
  exportProjectErrorDialog: {
    title: 'Failed to Export Project',
    description:
      'The project export did not complete. Details have been written to the runtime log.',
  },
  exportProjectOptions: {
    title: 'Export Project',
    description: 'Choose what to export.',
    mode: 'Export content',
    modeFirmware: 'Project code',
    modeFirmwareHint: 'Includes hardware drivers, the LVGL library, GUI application code, etc.',
    modeGui: 'GUI code',
    modeGuiHint: 'Export the GUI application code',
    board: 'Evaluation board',
    boardPlaceholder: 'Select a board',
    boardLoadFailed: 'Failed to load the board list. You can export the GUI code only instead.',
    boardNoTemplates:
      'No board templates are available for this LVGL version. You can export the GUI code only instead.',
    moreSeriesTesting: 'More series are being tested…',
    boardSpec: 'Board spec: {{spec}}',
    mismatchWarning:
      'The selected board ({{board}}) does not match the current project ({{project}}). You can still export, but the UI may not display correctly on this board.',
    includeSimulatorExe: 'Include the compiled simulator.exe',
    exportToVscode: 'Export to VS Code',
    vscodeMissing:
      'VS Code was not found (Cursor, Trae and other compatible editors are supported as well). "Export to VS Code" still exports the project as a folder, which you then open by hand.',
  },
  projectExport: {
    exporting: 'Exporting project',
    elapsed: 'Elapsed {{time}}',
    successTitle: 'Export Successful',
    successMessage: 'The project archive has been exported successfully.',
    successMessageFolder: 'The project was exported as a folder.',
    exportedFolderPath: 'Exported folder path',
    editorOpened: 'Opened the folder in {{editor}}.',
    editorNotFound: 'VS Code was not found. Please open the folder manually.',
    editorLaunchFailed: 'Failed to start {{editor}}. Please open the folder manually.',
    exportedFilePath: 'Exported file path',
    openExportFolder: 'Open Export Folder',
    stage: {
      verify: 'Verifying board package',
      codegen: 'Generating code',
      extract: 'Extracting board package',
      sync: 'Syncing UI code',
      lvgl: 'Copying LVGL source',
      convert: 'Converting project',
      compress: 'Compressing archive',
      copy: 'Copying project files',
    },
  },
  simulationConfirm: {
    warningTitle: 'Warning',
    overwriteGeneratedCode: 'Auto-generated code will be overwritten. Continue?',
    scopeOverwritten:
      'Overwritten: all generated code under generated/ and simulator/lv_conf_custom.h; outputs that are no longer used are cleaned up',
    scopePreserved:
      'Untouched: all user code under custom/ (a missing gui_app.c/.h is only recreated from the template)',
    scopeBackup:
      'Generated files that somebody has changed are backed up to .kz54/backup/ before being overwritten (latest 5 kept); see the log panel for the per-file details after generation',
  },
  simulationLock: {
    message: 'Simulation is running. Close the simulator window to continue.',
    stop: 'Stop',
  },
  crashRecovery: {
    message: 'Detected an abnormal exit last time, logs have been saved',
    openLogDir: 'Open Log Folder',
  },
};
