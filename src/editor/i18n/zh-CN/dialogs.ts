/*
 * Holds the Chinese texts for dialogs and progress or status messages about saving, opening,
 * exporting, compiling and simulating. Its groups are spread straight into the Chinese dictionary,
 * so a key starts with the group, as in `unsaved.title`, without a prefix for this module. The
 * English object is imported for its type alone and gives the shape that these groups must have.
 * It is renamed to `english` because the constant below has the same name.
 */
import type { dialogsTexts as english } from '../en-US/dialogs.ts';

/**
 * Both missing and surplus keys fail to compile, but the type says nothing about placeholders:
 * their names must match the English ones, while their place in the sentence is free. With line =
 * 12, `projectOpenErrorDialog.mergeConflict` reads "第 12 行的冲突". Some numbers are part of the
 * wording, such as the 80% in both heap descriptions and the 5 kept backups, and must be edited
 * here if the behaviour changes, whereas `widgetCountDialog` receives its limit as
 * `{{threshold}}`. `vscodeMissing` quotes the label in `exportToVscode`, so the two change
 * together.
 */
export const dialogsTexts: typeof english = {
  unsaved: {
    title: '工程未保存',
    description: '退出前是否保存对 {{name}} 的更改？',
    switchDescription: '是否先保存对 {{name}} 的更改？',
    save: '保存并退出',
    discard: '不保存',
    openAction: '若事件位于当前编辑的屏幕上，已打开的“配置事件动作”窗口中的动作也会一并保存。',
    openEntry: '已输入或选择但尚未点击“确定”或“应用”的内容也会一并保存。',
    unnamedProject: '当前工程',
  },
  changedFile: {
    title: '工程文件已被修改',
    description:
      '在您打开工程之后，其他程序或其他人修改了该文件。可将您的版本另存到别处以保留两者，也可覆盖对方的版本。如需使用对方的版本，请取消并重新打开工程。',
    overwrite: '覆盖',
    customTitle: '自定义代码文件已被修改',
    customDescription: '在您开始输入之后，其他程序修改了该文件。覆盖后，对方写入的内容将会丢失。',
  },
  saveTrouble: {
    notSaved: '未保存：{{reason}}',
    notSavedHelp: '更改未能保存：{{reason}}。更改仍保留在此处，请重试或另存到别处。',
    diskFull: '磁盘已满',
    noPermission: '没有写入权限',
    folderGone: '文件夹已不存在',
    fileInUse: '文件正被其他程序使用',
    tryAgain: '重新保存',
    changedOnDisk: '磁盘上的文件已被修改',
    changedOnDiskSaved: '工程文件已在此窗口之外被修改。重新打开工程即可使用文件中的最新内容。',
    changedOnDiskHelp:
      '工程文件已在此窗口之外被修改，您的更改尚未写入。请另存到别处，或覆盖该文件。',
    decide: '选择…',
    hostLost: '连接已断开',
    hostLostSaved: 'Tarnwick 已退出。如需继续，请关闭此页面并重新启动 Tarnwick。',
    hostLostCopied:
      'Tarnwick 已退出。{{time}} 之前的更改是安全的：重新启动 Tarnwick 并打开该工程即可恢复。之后的更改将会丢失。',
    hostLostUnsaved:
      'Tarnwick 已退出，上次保存之后的更改将会丢失。如需继续，请关闭此页面并重新启动 Tarnwick。',
    replaced: '已在别处打开',
    replacedSaved: 'Tarnwick 已在另一个窗口中打开，请在那里继续。',
    replacedCopied:
      'Tarnwick 已在另一个窗口中打开。{{time}} 之前的更改是安全的：在那里打开该工程即可恢复。之后的更改将会丢失。',
    replacedUnsaved: 'Tarnwick 已在另一个窗口中打开，上次保存之后的更改将会丢失。请在那里继续。',
  },
  garbledTextDialog: {
    title: '编码可能不正确',
    description:
      '该文件不是 UTF-8 编码，导入后部分文字会变成乱码。请将其另存为“CSV UTF-8”或 UTF-8 文本后重新导入。导入后的内容如下：',
    importAnyway: '仍然导入',
  },
  openProjectPathCheck: {
    title: '工程路径不受支持',
    description:
      '工程路径中含有无法识别的字符。请将工程移动到仅包含英文字符的路径后重试，或选择其他工程。',
    reselect: '选择其他工程',
  },
  languageSelectDialog: {
    title: '选择默认语言',
    description: '请选择界面的默认语言，之后可随时通过菜单栏的语言选项更改。',
    confirm: '确定',
  },
  compilerOverlay: {
    generatingCode: '正在生成代码…',
    buildingSimulator: '正在编译…',
    launchingSimulation: '正在启动仿真…',
    cancel: '取消编译',
    cancelling: '正在取消…',
  },
  compilerDialog: {
    failureTitle: '编译失败',
    failureDescription: '编译已结束，详细信息请查看日志面板。',
    codegenFailure: '生成代码失败，编译已停止。',
    unknownFailure: '编译失败，未返回详细错误信息。',
  },
  gifMemoryDialog: {
    title: 'GIF 内存警告',
    titleHeap: 'LVGL 堆内存警告',
    titleBoth: '内存警告',
    description:
      'GIF 控件运行时解码约需 {{required}}KB 内存，已接近或超过所配置的内存大小 {{budget}}KB，动画可能无法显示。建议减小 GIF 分辨率，或在系统设置中调大“分配内存大小”。',
    heapDescription:
      '所有屏幕都在启动时创建，预计 LVGL 堆内存占用约 {{required}}KB，已达到所配置内存大小 {{budget}}KB 的 80%，内存耗尽时程序可能卡死或崩溃（数值为估算）。建议在系统设置中调大“分配内存大小”，或精简屏幕内容。',
    heapDescriptionResource:
      '当前为“资源优先”：启动时只创建第一个屏幕，切换时新旧屏幕同时存在。预计 LVGL 堆内存峰值约 {{required}}KB（按占用最大的两个屏幕计算），已达到所配置内存大小 {{budget}}KB 的 80%，切换屏幕时程序可能卡死或崩溃（数值为估算）。建议在系统设置中调大“分配内存大小”，或精简这些屏幕。',
    gifWidgetsTitle: '涉及的 GIF 控件',
    heapScreensTitle: '各屏幕预计占用',
    heapScreensTitleResource: '峰值涉及的屏幕（预计占用）',
    confirm: '是否仍要继续？',
  },
  widgetCountDialog: {
    title: '控件数量过多',
    description:
      '当前屏幕已有 {{count}} 个控件（超过 {{threshold}} 个）。控件过多会影响编辑流畅度，并增加设备的内存占用和刷新时间。建议将部分控件移到其他屏幕。',
  },
  customCodeReferenceDialog: {
    title: '删除后自定义代码中将留下失效引用，是否仍要删除？',
    description:
      '以下自定义代码直接引用了即将删除的控件变量名。这些引用无法自动清理，之后重新生成的代码将编译失败。可先取消并修改下列代码，或确认删除：',
    item: '{{ownerLabel}}（{{eventCode}}）→ {{deletedVarName}}',
    deleteAnyway: '仍然删除',
    convertTitle: '转换为组件后部分动作或自定义代码将失效，是否仍要转换？',
    convertDescription:
      '以下事件和定时器中有跨越新组件边界的引用。转换后，相关动作将失效，自定义代码将编译失败，且转换无法撤销。可先取消并修改，或确认转换：',
    convertAnyway: '仍然转换',
    renameTitle: '自定义代码中仍在使用原名称',
    renameDescription:
      '控件已重命名，但以下自定义代码不会自动修改，下次编译将会失败。请在代码中同步修改名称，或在此撤销重命名：',
    keepName: '保留新名称',
    unknownEvent: '未命名事件',
  },
  projectOpenErrorDialog: {
    title: '打开工程失败',
    description: '工程文件可能已损坏或丢失，详细信息已写入运行日志。',
    invalidJson: '文件不是有效的 JSON（可能已损坏或不完整）。',
    mergeConflict:
      '两人修改了工程的同一部分，Git 无法自动合并。请用文本编辑器或合并工具解决第 {{line}} 行的冲突。',
    notObject: '文件内容不是工程数据（根节点不是对象）。',
    notProject: '该文件不是 Tarnwick 工程（缺少屏幕、显示或工程信息）。',
  },
  projectRepairDialog: {
    title: '工程文件已自动修复',
    description:
      '工程文件存在缺失或无效的内容，已自动修复并加载。修复结果尚未写回文件，请检查工程后保存；详细信息也可在运行日志中查看。',
  },
  exportProjectErrorDialog: {
    title: '导出工程失败',
    description: '工程导出未完成，详细信息已写入运行日志。',
  },
  exportProjectOptions: {
    title: '导出工程',
    description: '请选择要导出的内容。',
    mode: '导出内容',
    modeFirmware: '工程代码',
    modeFirmwareHint: '包含硬件驱动、LVGL 库、GUI 应用代码等',
    modeGui: 'GUI 代码',
    modeGuiHint: '导出 GUI 应用代码',
    board: '评估板',
    boardPlaceholder: '选择评估板',
    boardLoadFailed: '评估板列表加载失败，可改为仅导出 GUI 代码。',
    boardNoTemplates: '当前 LVGL 版本没有可用的评估板模板，可改为仅导出 GUI 代码。',
    moreSeriesTesting: '更多系列正在测试中…',
    boardSpec: '评估板规格：{{spec}}',
    mismatchWarning:
      '所选评估板（{{board}}）与当前工程（{{project}}）不匹配。仍可导出，但界面在该评估板上可能显示异常。',
    includeSimulatorExe: '包含已编译的 simulator.exe',
    exportToVscode: '导出到 VS Code',
    vscodeMissing:
      '未找到 VS Code（也支持 Cursor、Trae 等兼容编辑器）。选择“导出到 VS Code”仍会将工程导出为文件夹，之后需手动打开。',
  },
  projectExport: {
    exporting: '正在导出工程',
    elapsed: '已用时 {{time}}',
    successTitle: '导出成功',
    successMessage: '工程压缩包已成功导出。',
    successMessageFolder: '工程已导出为文件夹。',
    exportedFolderPath: '导出文件夹路径',
    editorOpened: '已在 {{editor}} 中打开该文件夹。',
    editorNotFound: '未找到 VS Code，请手动打开该文件夹。',
    editorLaunchFailed: '启动 {{editor}} 失败，请手动打开该文件夹。',
    exportedFilePath: '导出文件路径',
    openExportFolder: '打开导出文件夹',
    stage: {
      verify: '正在校验评估板资源包',
      codegen: '正在生成代码',
      extract: '正在解压评估板资源包',
      sync: '正在同步 UI 代码',
      lvgl: '正在复制 LVGL 源码',
      convert: '正在转换工程',
      compress: '正在压缩',
      copy: '正在复制工程文件',
    },
  },
  simulationConfirm: {
    warningTitle: '警告',
    overwriteGeneratedCode: '自动生成的代码将被覆盖，是否继续？',
    scopeOverwritten:
      '覆盖：generated/ 下的全部生成代码和 simulator/lv_conf_custom.h，不再使用的输出文件会被清理',
    scopePreserved: '保留：custom/ 下的全部用户代码（仅在缺少 gui_app.c/.h 时按模板补齐）',
    scopeBackup:
      '被改动过的生成文件会先备份到 .kz54/backup/（保留最近 5 份）再覆盖；生成后可在日志面板查看每个文件的详细信息',
  },
  simulationLock: {
    message: '仿真正在运行，关闭仿真窗口后可继续编辑。',
    stop: '停止',
  },
  crashRecovery: {
    message: '检测到上次异常退出，日志已保存',
    openLogDir: '打开日志文件夹',
  },
};
