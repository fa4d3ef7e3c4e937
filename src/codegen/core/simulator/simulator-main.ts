import type { LvglProfile } from '../lvgl-profile.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import focusGroup from './focus_group.c?raw';
import mainC from './main.c.hbs?raw';
import ppmWriterSource from './ppm_writer.c?raw';
import windowSource from './window.c?raw';

interface SimulatorParts {
  /** How the display, the mouse and the keyboard are made known to LVGL. */
  readonly devicesSource: string;
  /** LVGL asks for the time, instead of being told it. */
  readonly hasTickCallback: boolean;
  /** The template as this LVGL takes it. */
  readonly translate: (text: string) => string;
}

export const simulatorMain =
  ({ translate, ...parts }: SimulatorParts): LvglProfile['buildSimulatorMainC'] =>
  (width, height) =>
    renderTemplate(translate(mainC), {
      width,
      height,
      windowSource,
      focusGroup: translate(focusGroup),
      ppmWriterSource,
      ...parts,
    });
