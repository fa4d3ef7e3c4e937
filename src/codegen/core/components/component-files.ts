import type { FileMaker } from '../lvgl-target.ts';
import { notBuilt } from '../not-built.ts';

/** A pair of files for each component. */
export const componentFiles: FileMaker = ({ created }) =>
  created.components?.length ? notBuilt('components') : [];
