/*
 * Asks whether missing build files should be made, in the language of the interface, and has them
 * made if the user agrees. The caller brings the inspection's result and says whether a project is
 * being opened or built, which picks the wording. What was restored, or why that failed, goes to
 * the log and not back to the caller.
 */
import { errorText } from '../base/error-text.ts';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { pushLog } from '../platform/log/push-log.ts';
import type { BuildFileInspection } from './build-files.ts';
import type { ProjectContext } from './project-context.ts';

/** Offers to create the missing build files. Whatever comes of it, the caller goes on. */
export async function promptRestoreBuildFiles(
  { projects, dialogs, window, uiLanguage }: ProjectContext,
  { filePath, data, missing }: BuildFileInspection,
  variant: 'open' | 'build',
): Promise<void> {
  if (missing.length === 0) return;
  // The rest, variants, holds the open and build texts, so the variant's name serves as its key.
  const { title, list, promise, ...variants } = missingBuildFilesTexts[uiLanguage()];
  const { message, warning, buttons } = variants[variant];
  // The files stand one to a line, then a blank line and the promise. An empty warning adds no
  // line.
  const button = await dialogs.ask({
    title,
    message,
    detail: [list, ...missing.map((file) => `  - ${file}`), '', promise, ...warning].join('\n'),
    buttons,
    defaultButton: 0,
    cancelButton: 1,
  });
  // Closing the dialog counts as button 1, so it creates nothing.
  if (button !== 0) return;
  try {
    // An empty text means that nothing had to be restored, and then nothing is logged.
    const files = (await projects.restoreMissingBuildFiles(filePath, data)).join(', ');
    const message = { messageKey: 'logs.project.buildFilesRestored', messageParams: { files } };
    if (files) pushLog(window, 'info', 'project', message);
  } catch (error) {
    pushLog(window, 'error', 'project', { message: errorText(error) });
  }
}

/**
 * The order of the buttons matters: the first must be the one that generates, since the code above
 * compares positions. A language left out here fails the type check.
 */
const missingBuildFilesTexts = {
  'en-US': {
    title: 'Missing build files',
    list: 'Files to be created:',
    promise: 'Existing files will not be overwritten.',
    open: {
      message: 'This project is missing CMake build files. Generate them from the template?',
      warning: [],
      buttons: ['Generate', 'Skip'],
    },
    build: {
      message: 'CMake build files are missing. Generate them from the template before building?',
      warning: ['If you do not generate them, the build will fail.'],
      buttons: ['Generate', 'Do not generate'],
    },
  },
  'zh-CN': {
    title: '缺少构建文件',
    list: '将创建以下文件：',
    promise: '已存在的文件不会被覆盖。',
    open: {
      message: '该工程缺少 CMake 构建文件，是否按模板自动补齐？',
      warning: [],
      buttons: ['补齐', '跳过'],
    },
    build: {
      message: '缺少 CMake 构建文件，是否在编译前按模板补齐？',
      warning: ['如果不补齐，编译将会失败。'],
      buttons: ['补齐', '不补齐'],
    },
  },
} satisfies Record<UiLanguage, unknown>;
