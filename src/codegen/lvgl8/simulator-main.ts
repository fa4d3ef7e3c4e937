/*
 * Fills the template of the simulator's main program with the screen size and the C sources of its
 * window and PPM writer.
 */
import type { LvglProfile } from '../core/lvgl-profile.ts';
import ppmWriterSource from '../core/simulator/ppm_writer.c?raw';
import windowSource from '../core/simulator/window.c?raw';
import { renderTemplate } from '../core/templates/template-renderer.ts';
import mainC from './simulator/main.c.hbs?raw';

export const buildSimulatorMainC: LvglProfile['buildSimulatorMainC'] = (width, height) =>
  renderTemplate(mainC, { width, height, windowSource, ppmWriterSource });
