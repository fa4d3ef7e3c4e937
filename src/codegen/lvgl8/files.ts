/*
 * Lists what makes up the generated code for LVGL 8. The makers from core are joined by those of
 * this version: its RLE decoder, its preview files, its settings for lv_conf and its C source for
 * ui_util. The latter two are handed to makers from core, which keeps the version's differences
 * out of them.
 */
import { componentFiles } from '../core/components/component-files.ts';
import { uiVectorFontFiles } from '../core/fonts/vector/vector-font-code.ts';
import { uiImagesFile } from '../core/images/ui_images.ts';
import { orvLangFiles } from '../core/languages/orv_lang.ts';
import type { FileMaker } from '../core/lvgl-target.ts';
import { eventHookFiles } from '../core/project/event.ts';
import { fontListFiles, uiUtilFiles } from '../core/project/fixed-files.ts';
import { customFiles } from '../core/project/gui_app.ts';
import { lvConfFile } from '../core/project/lv_conf.ts';
import { screenFiles } from '../core/project/screen-files.ts';
import { themeFiles } from '../core/project/theme.ts';
import { uiConfigFile } from '../core/project/ui_config.ts';
import { uiFontsFile } from '../core/project/ui_fonts.ts';
import { uiIdsFile } from '../core/project/ui_ids.ts';
import { uiInitFiles } from '../core/project/ui_init.ts';
import { uiObjectsFile } from '../core/project/ui_objects.ts';
import { uiTypographyFiles } from '../core/project/ui_typography.ts';
import { uiTimersFiles } from '../core/timers/ui_timers.ts';
import { rleDecoderFiles } from './images/rle-decoder.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';
import { lvgl8PreviewFiles } from './preview/host-files.ts';
import uiUtilC from './project/ui_util.c.hbs?raw';

/**
 * Each entry has to be a maker itself. Some names are makers already, such as screenFiles, while
 * lvConfFile, uiUtilFiles and themeFiles must be called with their argument to give one. The entry
 * for images makes nothing new: it passes on the files that the images already hold.
 */
export const lvgl8Files: readonly FileMaker[] = [
  lvConfFile(collectLvConfSettings),
  uiObjectsFile,
  uiIdsFile,
  ({ images }) => images.files,
  rleDecoderFiles,
  uiImagesFile,
  uiFontsFile,
  uiVectorFontFiles,
  uiInitFiles,
  uiTimersFiles,
  uiUtilFiles(uiUtilC),
  uiTypographyFiles,
  uiConfigFile,
  orvLangFiles,
  fontListFiles,
  themeFiles('extension points'),
  eventHookFiles,
  componentFiles,
  screenFiles,
  customFiles,
  lvgl8PreviewFiles,
];
