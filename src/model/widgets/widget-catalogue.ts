import { slider } from './lv_slider.ts';
import type { WidgetDef } from './widget-def.ts';

/** The types that both LVGL versions are drawn from, in the order of the palette. */
export const baseWidgetDefs = [slider] as const satisfies readonly WidgetDef[];
