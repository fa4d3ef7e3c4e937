import type { FileMaker } from '../lvgl-target.ts';

/** LVGL's configuration for the simulator and the preview. */
export const lvConfFile: FileMaker = ({ lvConfTemplate }) => [
  {
    relativePath: 'simulator/lv_conf_custom.h',
    content: lvConfTemplate.replace('#if 0 /*Set it to "1"', '#if 1 /*Set it to "1"'),
  },
];
