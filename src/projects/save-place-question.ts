/*
 * Asks the user what to do when a project would not be the same at its new place, and tells
 * afterwards which files were not copied. Both dialogs take their words from one table by the
 * current language and list the paths as lines of detail. The first turns the index of the pressed
 * button into a decision; the second only informs, so its answer is dropped.
 */
import type { UiLanguage } from '../bridge/app-operations.ts';
import type { ProjectContext } from './project-context.ts';
import type { SavePlaceDecision, SavePlaceTrouble } from './save-place.ts';

type QuestionContext = Pick<ProjectContext, 'dialogs' | 'uiLanguage'>;

/** Whoever opens a project must be able to do so again. All else the user may accept. */
export async function askAboutSavePlace(
  { dialogs, uiLanguage }: QuestionContext,
  { kind, paths }: SavePlaceTrouble,
): Promise<SavePlaceDecision> {
  // The remaining texts include one for each kind of trouble, under the same key as the kind, so
  // `messages[kind]` finds the right one. A new kind needs a text in both languages.
  const { title, chooseAnother, saveAnyway, ...messages } = texts[uiLanguage()];
  // An unreadable path leaves only the button at index 0. For the other kinds, "Save anyway"
  // follows at index 1.
  const decisions = kind === 'unreadable-path' ? [] : (['save'] as const);
  const button = await dialogs.ask({
    title,
    message: messages[kind],
    detail: listOf(paths),
    buttons: [chooseAnother, ...decisions.map(() => saveAnyway)],
    defaultButton: 0,
    cancelButton: closed,
  });
  // The value -1 has to be caught first, or closing the dialog would fall through to `save`.
  if (button === closed) return 'cancel';
  return button === 0 ? 'choose-another' : 'save';
}

/** Tells what is missing beside a project that has been saved elsewhere. */
export async function tellNotCopied(
  { dialogs, uiLanguage }: QuestionContext,
  paths: readonly string[],
): Promise<void> {
  const { title, notCopied, close } = texts[uiLanguage()];
  const detail = listOf(paths);
  const buttons = [close];
  await dialogs.ask({
    title,
    message: notCopied,
    detail,
    buttons,
    defaultButton: 0,
    cancelButton: 0,
  });
}

/**
 * The paths `a` and `b` become two lines, `  - a` and `  - b`.
 */
const listOf = (paths: readonly string[]) => paths.map((path) => `  - ${path}`).join('\n');

/** The answer when the question was closed by none of its buttons. */
const closed = -1;

/**
 * `satisfies` demands an entry for each UI language, yet keeps the exact keys that the lookups
 * above rely on.
 */
const texts = {
  'en-US': {
    title: 'Save Project As',
    'unreadable-path':
      'A project can only be opened from a path of English characters. Nothing has been saved yet.',
    'other-files':
      'The folder holds other files under these names. They stay as they are, and the saved project would use them:',
    'missing-files':
      'The folder of this project is gone, so the saved project would lack these files. If the folder was moved, save into it where it is now, and nothing is missing:',
    notCopied: 'The project was saved, but these links and special files were not copied:',
    chooseAnother: 'Choose another folder',
    saveAnyway: 'Save anyway',
    close: 'Close',
  },
  'zh-CN': {
    title: '工程另存为',
    'unreadable-path': '只有路径仅包含英文字符的工程才能再次打开。目前尚未保存任何内容。',
    'other-files': '该文件夹中已有以下同名但内容不同的文件。它们会保持原样，另存的工程将使用它们：',
    'missing-files':
      '此工程的文件夹已不存在，另存的工程将缺少以下文件。如果文件夹被移动过，请保存到它现在的位置，这样就不会缺少任何文件：',
    notCopied: '工程已保存，但未复制以下链接和特殊文件：',
    chooseAnother: '选择其他文件夹',
    saveAnyway: '仍然保存',
    close: '关闭',
  },
} satisfies Record<UiLanguage, unknown>;
