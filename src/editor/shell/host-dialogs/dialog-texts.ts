import type { UiLanguage } from '../../../bridge/app-operations.ts';
import type { DialogQuestion } from '../../../bridge/dialog-questions.ts';
import type { KnownPlace } from '../../../bridge/window-operations.ts';
import { useUiLanguage } from '../../i18n/texts.ts';
import { normalizeUiLanguage } from '../ui-language.ts';

export interface DialogTexts {
  /** Where the host gives none. */
  readonly titles: Readonly<Record<Exclude<DialogQuestion['kind'], 'ask'>, string>>;
  readonly parentFolder: string;
  readonly path: string;
  readonly content: string;
  readonly fileName: string;
  readonly fileType: string;
  readonly empty: string;
  readonly places: Readonly<Record<Exclude<KnownPlace['kind'], 'drive' | 'recent'>, string>>;
  readonly choose: string;
}

const dialogTexts: Readonly<Record<UiLanguage, DialogTexts>> = {
  'zh-CN': {
    titles: { 'open-file': '打开文件', 'save-file': '保存文件', 'pick-folder': '选择文件夹' },
    parentFolder: '上一级文件夹',
    path: '路径',
    content: '文件夹内容',
    fileName: '文件名',
    fileType: '文件类型',
    empty: '没有子文件夹，也没有此类文件',
    places: { home: '主目录', desktop: '桌面', documents: '文档' },
    choose: '选择此文件夹',
  },
  'en-US': {
    titles: { 'open-file': 'Open File', 'save-file': 'Save File', 'pick-folder': 'Select Folder' },
    parentFolder: 'Parent folder',
    path: 'Path',
    content: 'Folder contents',
    fileName: 'File name',
    fileType: 'File type',
    empty: 'No folders or matching files here',
    places: { home: 'Home', desktop: 'Desktop', documents: 'Documents' },
    choose: 'Select This Folder',
  },
};

export function useDialogTexts(): DialogTexts {
  return dialogTexts[normalizeUiLanguage(useUiLanguage())];
}
