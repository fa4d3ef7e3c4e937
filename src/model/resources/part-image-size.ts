import { profileThemeMetrics } from '../lvgl/profiles.ts';
import { resolveThemeStyle } from '../lvgl/theme-styles.ts';
import { profileIdOf } from '../lvgl/versions.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { styleNumber } from '../styles/style-value.ts';
import { partLineHeight } from '../typographies/line-height.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

interface ImageSize {
  readonly width: number;
  readonly height: number;
}

/**
 * The size in px that a background image of a part is stretched to. None for parts that a widget has
 * in several sizes, such as keys: there the image keeps its own.
 */
export function partImageSize(
  widget: WidgetNode,
  { part, state }: Pick<StyleChange, 'part' | 'state'>,
  project: ProjectDocument,
): ImageSize | undefined {
  const { type, w: width, h: height } = widget;
  if (part === 'main') return { width, height };
  return sizes[`${type}:${part}`]?.(new PartMeasures(widget, part, state, project));
}

/** Whether a background image is centred where it should be stretched. */
export function keepsImageSize(type: string, part: string): boolean {
  // `estimateMenuHeaderSize` knows the sizes in a menu.
  return part !== 'main' && type !== 'lv_menu' && !(`${type}:${part}` in sizes);
}

/** The widget's own values, or the theme's. */
class PartMeasures {
  constructor(
    readonly widget: WidgetNode,
    readonly part: string,
    readonly state: string,
    readonly project: ProjectDocument,
  ) {}

  number(property: string, part = this.part): number {
    const { type, styleChanges } = this.widget;
    const { display, lvglVersion } = this.project;
    const resolution = profileThemeMetrics(lvglVersion).dispRes(display.width, display.height);
    const own =
      styleNumber(styleChanges, part, this.state, property) ??
      styleNumber(styleChanges, part, 'default', property);
    const place = { type, part, state: this.state };
    return Number(
      own ?? resolveThemeStyle(property, place, { resolution, versionId: lvglVersion }) ?? 0,
    );
  }

  lineHeight(part = 'main'): number {
    const { typographies, lvglVersion } = this.project;
    return partLineHeight(this.widget, part, { typographies }, lvglVersion);
  }

  /** A square that its padding makes larger. */
  square(side: number): ImageSize {
    return {
      width: side + this.number('pad_left') + this.number('pad_right'),
      height: side + this.number('pad_top') + this.number('pad_bottom'),
    };
  }
}

/** LVGL draws the image as large as the whole track, and shows the filled piece of it. */
const wholeTrack = ({ widget }: PartMeasures) => ({ width: widget.w, height: widget.h });

const sizes: Readonly<Record<string, (measures: PartMeasures) => ImageSize>> = {
  'lv_arc:knob': (knob) =>
    knob.square(2 * Math.trunc(knob.number('arc_width', 'indicator') / 2) + 1),
  'lv_bar:indicator': wholeTrack,
  'lv_checkbox:indicator': (box) => box.square(box.lineHeight()),
  'lv_roller:selected': (band) => ({
    width: band.widget.w,
    height:
      Math.trunc((band.lineHeight('selected') + band.lineHeight()) / 2) +
      band.number('text_line_space', 'main') +
      1,
  }),
  'lv_slider:indicator': wholeTrack,
  'lv_slider:knob': (knob) => knob.square(Math.min(knob.widget.w, knob.widget.h)),
  'lv_spinbox:button': ({ widget: { w, h } }) => ({
    width: Math.max(1, Math.floor(w / 3)),
    height: Math.max(1, h),
  }),
  'lv_switch:indicator': wholeTrack,
  'lv_switch:knob': (knob) => {
    const { w, h } = knob.widget;
    if (profileIdOf(knob.project.lvglVersion) === 'v9') return knob.square(Math.min(w, h));
    const { width, height } = knob.square(h);
    return { width: width + 1, height };
  },
};
