import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import uiConfigH from './ui_config.h.hbs?raw';

/** The display and the LVGL version, for the user's code. */
export const uiConfigFile: FileMaker = ({ project, version }) => [
  textFile('generated/config/ui_config.h', uiConfigH, {
    ...project.display,
    lvglVersion: version.id.replace(/^v/, ''),
  }),
];
