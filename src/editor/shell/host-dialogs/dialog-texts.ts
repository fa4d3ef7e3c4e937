import type { UiLanguage } from '../../../bridge/app-operations.ts';
import type { DialogQuestion } from '../../../bridge/dialog-questions.ts';
import type { KnownPlace } from '../../../bridge/window-operations.ts';
import { useUiLanguage } from '../../i18n/texts.ts';
import { otherFileType } from './use-file-browser.ts';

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
  /** The host's own titles and file types, by their English words. */
  readonly fromHost: Readonly<Record<string, string>>;
  /** Why a path can't be shown or chosen, by the code that the error begins with. */
  readonly failures: Readonly<Record<string, string>>;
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
    fromHost: {
      'All Files': '所有文件',
      Fonts: '字体',
      Images: '图片',
      'KZ54 Component Package': 'KZ54 组件包',
      Text: '文本文件',
      Videos: '视频',
      'Zip Archive': 'ZIP 压缩包',
      'Download Firmware Project': '下载固件工程',
      'Export character set': '导出字符集',
      'Export components': '导出组件包',
      'Export subset font': '导出字体子集',
      'Export translations': '导出翻译',
      'Import character set': '导入字符集',
      'Import components': '导入组件包',
      'Import translations': '导入翻译',
    },
    failures: {
      ENOENT: '此路径不存在',
      ENOTDIR: '这不是文件夹',
      EACCES: '没有权限打开此文件夹',
      EPERM: '没有权限打开此文件夹',
      [otherFileType]: '此文件不属于下方所选的文件类型',
    },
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
    fromHost: {},
    failures: {
      ENOENT: 'This path does not exist',
      ENOTDIR: 'This is not a folder',
      EACCES: 'You have no permission to open this folder',
      EPERM: 'You have no permission to open this folder',
      [otherFileType]: 'This file is not of the type chosen below',
    },
  },
};

export function useDialogTexts(): DialogTexts {
  return dialogTexts[useUiLanguage()];
}
