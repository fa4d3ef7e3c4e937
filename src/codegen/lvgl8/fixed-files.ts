import type { FileMaker } from '../core/lvgl-target.ts';
import fontListH from '../core/project/font_list.h.hbs?raw';
import uiUtilH from '../core/project/ui_util.h.hbs?raw';
import { textFile } from '../core/templates/generated-files.ts';
import fontListC from './project/font_list.c.hbs?raw';
import uiUtilC from './project/ui_util.c.hbs?raw';

/** Helpers for the user's code. */
export const uiUtilFiles: FileMaker = () => [
  textFile('generated/ui_util.h', uiUtilH),
  textFile('generated/ui_util.c', uiUtilC),
];

/** Finds the font of a language. */
export const fontListFiles: FileMaker = () => [
  textFile('generated/lang/font_list.h', fontListH),
  textFile('generated/lang/font_list.c', fontListC),
];
