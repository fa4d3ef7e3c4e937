import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import fontListC from './font_list.c.hbs?raw';
import fontListH from './font_list.h.hbs?raw';
import uiUtilH from './ui_util.h.hbs?raw';

// Files that are the same in all projects for one LVGL version.

/** Helpers for the user's code. */
export const uiUtilFiles =
  (uiUtilC: string): FileMaker =>
  () => [textFile('generated/ui_util.h', uiUtilH), textFile('generated/ui_util.c', uiUtilC)];

/** Finds the font of a language. */
export const fontListFiles: FileMaker = ({ target }) => [
  textFile('generated/lang/font_list.h', fontListH),
  textFile('generated/lang/font_list.c', target.lvText(fontListC)),
];
