import type { CSSProperties } from 'react';
import type { Box } from '../../model/geometry/box.ts';
import type { Insets } from '../../model/geometry/insets.ts';
import { profilePropDefaults, profileThemeMetrics } from '../../model/lvgl/profiles.ts';
import { resolveThemeDefaultStyle, scaleFontMetrics } from '../../model/lvgl/theme-styles.ts';
import { defaultLvglVersion, profileIdOf } from '../../model/lvgl/versions.ts';
import type { ImageSettings } from '../../model/resources/image-settings.ts';
import { partFillMode } from '../../model/resources/image-variants.ts';
import { keepsImageSize } from '../../model/resources/part-image-size.ts';
import { isBorderSide } from '../../model/styles/border-sides.ts';
import { readColor } from '../../model/styles/read-color.ts';
import type { StyleChange, StyleValue } from '../../model/styles/style-change.ts';
import { directionOf } from '../../model/texts/right-to-left.ts';
import { lineRules } from '../../model/texts/text-lines.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { Lookup } from '../i18n/texts.ts';
import { type DrawingTraits, drawingTraitsOf } from './drawing-traits.ts';
import { withFontStack } from './fonts/canvas-font-stack.ts';
import { defaultFontName, type PartFont, type PartFonts } from './fonts/part-fonts.ts';
import { backgroundImageCss } from './images/image-fill.ts';
import type { ProjectImage } from './images/project-images.ts';
import { imagePath } from './images/shown-images.ts';
import { tintedImageUrl } from './images/tinted-image.ts';
import { opaToUnit } from './styles/css-colors.ts';
import { letterOpacity } from './styles/letter-opacity.ts';
import { toNumber } from './styles/numbers.ts';
import { partStyleCss } from './styles/part-css.ts';
import { partState } from './styles/part-states.ts';
import { partThemeOfState, shownStyleValue } from './styles/part-theme.ts';
import { filterColor, filterColors, stateFilter } from './styles/state-filters.ts';
import { styleChangesToCss } from './styles/style-css.ts';
import { styleValueForState } from './styles/style-values.ts';
import { type SvgStroke, svgStrokeFromStyle } from './styles/svg-stroke.ts';
import { themeStyleCss } from './styles/theme-css.ts';
import { lineHeightCss } from './text-css.ts';

/** What every preview gets. */
export interface PreviewProps {
  /** With its texts in the preview language. */
  readonly widget: WidgetNode;
  readonly look: WidgetLook;
}

/** What a preview depends on beside its widget. */
export interface LookContext {
  readonly versionId: string | undefined;
  /** The display measure that the theme's sizes depend on. */
  readonly resolution: number;
  /** The style state and part that the user is looking at. */
  readonly state: string;
  readonly part: string;
  /** Which of its pages a tab view, tile view or menu shows. */
  readonly page: number;
  /** The widget's own style, with what is being tried out. */
  readonly changes: readonly StyleChange[];
  readonly fonts: PartFonts;
  /** By path. */
  readonly images: ReadonlyMap<string, ProjectImage>;
  readonly imageSettings: ReadonlyMap<string, ImageSettings | undefined>;
  /** The interface's texts, for what stands in for missing content. */
  readonly t: Lookup;
}

export interface PartCssOptions {
  readonly state?: string;
  /** What the widget type sets for the part before anybody changes it. */
  readonly base?: readonly StyleChange[];
}

/**
 * Answers what a drawing asks about its widget: style values and CSS of any part in the state that
 * is shown, fonts, images, texts. It loads nothing.
 */
export class WidgetLook {
  private readonly partStyles = new Map<string, CSSProperties>();

  constructor(
    readonly widget: WidgetNode,
    readonly context: LookContext,
  ) {}

  /** The look of this widget under other circumstances. */
  with(context: Partial<LookContext>): WidgetLook {
    return new WidgetLook(this.widget, { ...this.context, ...context });
  }

  /** How the LVGL of the project draws. */
  get traits(): DrawingTraits {
    return drawingTraitsOf(this.context.versionId);
  }

  stateOf(part: string): string {
    return partState(this.widget.type, part, this.context);
  }

  /** The widget's own value or the theme's. What the state changes goes before the default. */
  value(property: string, part = 'main', state = this.stateOf(part)): StyleValue | undefined {
    const place = { type: this.widget.type, part, state };
    return shownStyleValue(property, this.context.changes, place, this.context);
  }

  /** 0 where there is no number. */
  number(property: string, part?: string, state?: string): number {
    return toNumber(this.value(property, part, state), 0);
  }

  color(property: string, part?: string, state?: string): string | undefined {
    return readColor(this.value(property, part, state));
  }

  pads(part?: string, state?: string): Insets {
    return {
      left: this.number('pad_left', part, state),
      right: this.number('pad_right', part, state),
      top: this.number('pad_top', part, state),
      bottom: this.number('pad_bottom', part, state),
    };
  }

  /** How far a part that is pressed grows over its place. */
  growth(part?: string, state?: string): Insets {
    const across = this.number('transform_width', part, state);
    const down = this.number('transform_height', part, state);
    return { left: across, right: across, top: down, bottom: down };
  }

  /** The theme's measures for this display. */
  get sizes(): { padDef: number; padSmall: number; padTiny: number; dpx: (n: number) => number } {
    const { resolution, versionId } = this.context;
    const { padDef, padSmall, padTiny, dpx } = profileThemeMetrics(versionId);
    return {
      padDef: padDef(resolution),
      padSmall: padSmall(resolution),
      padTiny: padTiny(resolution),
      dpx,
    };
  }

  stroke(prefix: 'line' | 'arc', part?: string, state?: string): SvgStroke {
    const stroke = svgStrokeFromStyle(prefix, (property) => this.value(property, part, state));
    // That of the whole widget lies over all its parts.
    const opacity = part && part !== 'main' ? opaToUnit(this.value('opa', part, state)) : 1;
    return { ...stroke, strokeOpacity: stroke.strokeOpacity * opacity };
  }

  /** The CSS of any part but main, which `PreviewBox` draws. */
  partCss(part: string, { state = this.stateOf(part), base }: PartCssOptions = {}): CSSProperties {
    // All cells of a table and all numbers of a scale ask for the same.
    const question = JSON.stringify([part, state, base]);
    const css = this.partStyles.get(question) ?? this.findPartCss(part, state, base);
    this.partStyles.set(question, css);
    return css;
  }

  private findPartCss(part: string, state: string, base: PartCssOptions['base']): CSSProperties {
    const { changes, resolution, versionId, fonts } = this.context;
    const { type } = this.widget;
    const style = partStyleCss({ type, part, state, changes, base, resolution, versionId });
    return {
      ...this.filtered(style, part, state),
      ...(part in fonts && this.fontCss(part, state)),
      ...this.backgroundImageCss(part, state),
      ...this.letterOpacity(part, state),
    };
  }

  /** Darkened while it is pressed, greyed out when it is disabled, as far as the theme does so. */
  filtered(css: CSSProperties, part: string, state = this.stateOf(part)): CSSProperties {
    const filter = stateFilter(this.widget.type, part, state, this.traits);
    if (!filter) return css;
    const isForColors = !this.traits.filtersImages && this.backgroundImageCss(part, state);
    return isForColors ? filterColors(css, filter) : { ...css, filter: filter.css };
  }

  /** For a part whose texts have an opacity of their own. */
  letterOpacity(part: string, state = this.stateOf(part)): CSSProperties | undefined {
    const own = styleValueForState(this.context.changes, 'text_opa', part, state);
    if (own === undefined) return undefined;
    const shares = [own, this.value('opa', part, state), this.value('opa')].map(opaToUnit);
    return letterOpacity(
      this.traits,
      shares.reduce((all, share) => all * share),
    );
  }

  /** The theme's CSS of any object, such as `lv_tabview@tab_btns`. */
  themeCss(type: string, part = 'main', state = this.context.state): CSSProperties {
    return themeStyleCss({ type, part, state }, this.context);
  }

  /** What the widget's own style adds to the theme's in its main part. */
  ownCss(): CSSProperties {
    const { changes, state, versionId } = this.context;
    const place = { type: this.widget.type, part: 'main', state };
    const theme = {
      ...profilePropDefaults(versionId),
      ...resolveThemeDefaultStyle(place, this.context),
    };
    const ofState = partThemeOfState(place, this.context);
    const shown = changes.filter(
      (change) => change.state === state || !(change.property in ofState),
    );
    return styleChangesToCss(shown, state, theme, versionId);
  }

  /** None where no image is set, or while it is being loaded. */
  backgroundImageCss(part: string, state = this.stateOf(part)): CSSProperties | undefined {
    const { changes } = this.context;
    const sources = changes.filter(
      (change) => change.property === 'bg_img_src' && change.part === part,
    );
    const source =
      sources.find((change) => change.state === state) ??
      sources.find((change) => change.state === 'default');
    const image = this.image(source?.value);
    if (!source || !image) return undefined;
    const mode = partFillMode(changes, source);
    const isCentred = mode === 'STRETCH' && keepsImageSize(this.widget.type, part);
    const url = tintedImageUrl(image, {
      color: this.imageTint(part, state),
      share: this.recolorShare(part, state),
      opacity: opaToUnit(this.value('bg_img_opa', part, state)),
    });
    return backgroundImageCss(url, isCentred ? 'CENTER' : mode);
  }

  /**
   * The radius of a background image. Only one in its own colours is rounded, and not in every
   * LVGL.
   */
  imageRadius(part = 'main', state = this.stateOf(part)): number {
    const isFiltered = (some: string, inState: string) =>
      stateFilter(this.widget.type, some, inState, this.traits) !== undefined;
    const isRecolored =
      this.recolorShare(part, state) > 0 ||
      isFiltered(part, state) ||
      isFiltered('main', this.context.state);
    return this.traits.centersImages && !isRecolored ? this.number('radius', part, state) : 0;
  }

  /** The colour that is mixed into a background image, which a state may grey out. */
  private imageTint(part: string, state: string): string {
    const color = this.color('bg_img_recolor', part, state) ?? '#000000';
    // Elsewhere the filter is for the image as a whole.
    const filter = this.traits.filtersImages
      ? undefined
      : stateFilter(this.widget.type, part, state, this.traits);
    return filter ? filterColor(color, filter) : color;
  }

  /** How much of its colour a background image is given, from 0 to 1. */
  private recolorShare(part: string, state: string): number {
    return opaToUnit(this.value('bg_img_recolor_opa', part, state) ?? 0);
  }

  /** A part without a font of its own has the widget's. */
  font(part = 'main', state?: string): PartFont {
    const { fonts } = this.context;
    const usual = state === 'default' ? fonts[defaultFontName(part)] : undefined;
    return usual ?? fonts[part] ?? fonts.main ?? builtinFont;
  }

  fontCss(part = 'main', state?: string): CSSProperties {
    const { size, face, ...line } = this.font(part, state);
    return { fontFamily: withFontStack(face), fontSize: size, ...lineHeightCss(line) };
  }

  /** An image of the project by its path, once the page has loaded it. */
  image(path: unknown): ProjectImage | undefined {
    return this.context.images.get(imagePath(path));
  }

  /** The place of something inside the widget, measured from the widget's own corner. */
  placed({ x, y, w, h }: Box): CSSProperties {
    const border = this.number('border_width');
    const side = this.value('border_side');
    const { left, top } = this.growth();
    return {
      position: 'absolute',
      left: x + left - (isBorderSide(side, 'LEFT') ? border : 0),
      top: y + top - (isBorderSide(side, 'TOP') ? border : 0),
      width: w,
      height: h,
      boxSizing: 'border-box',
    };
  }

  /** Where LVGL begins to read a text. */
  directionOf(text: string): 'ltr' | 'rtl' {
    return directionOf(text, lineRules[profileIdOf(this.context.versionId)]);
  }
}

const builtinFont: PartFont = { size: 14, ...scaleFontMetrics(14, defaultLvglVersion.id) };
