import type { FileMaker } from '../lvgl-target.ts';
import { notBuilt } from '../not-built.ts';

/** The global timers, which belong to no screen. */
export const uiTimersFiles: FileMaker = ({ created }) =>
  created.timers?.length ? notBuilt('global timers') : [];
