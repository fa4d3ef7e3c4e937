import type { Box, Size } from '../../../../model/geometry/box.ts';
import { projectDispRes } from '../../../../model/geometry/display-resolution.ts';
import type { ThemeDisplay } from '../../../../model/lvgl/theme-styles.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import type { StyleValue } from '../../../../model/styles/style-change.ts';
import type { I18nTable } from '../../../../model/texts/i18n-table.ts';
import {
  getActiveLanguageCodes,
  getStartupLanguage,
  readI18n,
} from '../../../../model/texts/languages.ts';
import { type FontSpec, resolveTextFontSpec } from '../../../../model/typographies/font-spec.ts';
import type { Typography } from '../../../../model/typographies/typography.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { findAppliedTheme } from '../../../applied-theme.ts';
import { type LayoutMetrics, layoutMetrics } from '../../../metrics.ts';
import type { DesignTheme } from '../../../themes.ts';
import { accentedCapitals } from '../../device/accented-capitals.ts';
import { type EventEffects, eventEffects } from '../../device/event-effects.ts';
import type { LintFix, LintProblem } from '../lint-finding.ts';

export interface PlacedWidget {
  readonly widget: WidgetNode;
  readonly place: WidgetPlace;
  /** All that are shown there, and where the widget stands among them. */
  readonly siblings: readonly WidgetNode[];
  readonly index: number;
}

/** What the children of a widget, or the widgets of a screen, have around them. */
export interface WidgetPlace {
  readonly isScreen: boolean;
  readonly room: Size;
  readonly color?: string;
  /** Nothing but a transparent screen lies there. */
  readonly isBare: boolean;
  /** The colour and the font of texts that set none themselves. */
  readonly textColor?: string;
  readonly textFont?: StyleValue;
}

export interface PlacedText extends PlacedWidget {
  /** As the languages of the product show it. */
  readonly versions: readonly [ShownText, ...ShownText[]];
}

export interface ShownText {
  readonly text: string;
  readonly font: FontSpec;
  /** Absent: it is the same in all languages. */
  readonly language?: string;
  /** The event or timer that puts it there. Absent: it is there from the start. */
  readonly setBy?: string;
}

export type WidgetRule = (placed: PlacedWidget, context: LintContext) => LintProblem | undefined;
export type TextRule = (placed: PlacedText, context: LintContext) => LintProblem | undefined;

/** What it takes to tell which texts are shown, and how large everything is drawn. */
export interface TextContext {
  readonly typographies?: readonly Typography[];
  /** What LVGL's own theme is made for. */
  readonly themeDisplay: Required<ThemeDisplay>;
  readonly i18n: I18nTable;
  /** The languages that the product can show: at least one, which may have no name. */
  readonly languages: readonly string[];
  readonly fontOf: (textFont: StyleValue | undefined, language: string) => FontSpec;
  readonly effects: EventEffects;
  /** All that the context depends on. With the same parts, checks find the same in the same widgets. */
  readonly madeOf: readonly unknown[];
}

/** What the rules know besides the widget. */
export interface LintContext extends TextContext {
  readonly screens: readonly Screen[];
  readonly width: number;
  readonly height: number;
  readonly metrics: LayoutMetrics;
  readonly limits: LintLimits;
  readonly theme?: DesignTheme;
  /** By typography. */
  readonly accentedCapitals: ReadonlyMap<string, string>;
}

/** Another place or size for the widget. */
export function placeFix(widget: WidgetNode, place: Partial<Box>): LintFix {
  const changes = Object.entries(place).filter(
    ([key, value]) => widget[key as keyof Box] !== value,
  );
  return { tool: 'widget_update', args: { id: widget.id, ...Object.fromEntries(changes) } };
}

interface LintLimits {
  /** The least distance to the edge of the display. */
  readonly edge: number;
  /** The least side of what a finger has to hit, and the least gap between two of them. */
  readonly touch: number;
  readonly gap: number;
}

export const compactLimits: LintLimits = { edge: 4, touch: 32, gap: 4 };
export const usualLimits: LintLimits = { edge: 8, touch: 40, gap: 8 };

export function lintContext(project: ProjectDocument, activeScreenId: string): LintContext {
  const { width, height } = project.display;
  const metrics = layoutMetrics(width);
  return {
    ...textContext(project),
    screens: project.screens,
    width,
    height,
    metrics,
    limits: metrics.screenClass === 'compact' ? compactLimits : usualLimits,
    theme: findAppliedTheme(project, activeScreenId),
    accentedCapitals: accentedCapitals(project),
  };
}

export function textContext(project: ProjectDocument): TextContext {
  const i18n = readI18n(project);
  const switchable = getActiveLanguageCodes(project);
  const fonts = new Map<string, FontSpec>();
  const effects = eventEffects(project);
  return {
    typographies: project.typographies,
    themeDisplay: { resolution: projectDispRes(project), versionId: project.lvglVersion },
    i18n,
    effects,
    languages: switchable.length > 0 ? switchable : [getStartupLanguage(i18n) ?? ''],
    fontOf(textFont, language) {
      // Without a choice of languages, none has fonts of its own.
      const ownLanguage = switchable.length > 0 ? language : undefined;
      const key = `${ownLanguage} ${textFont}`;
      const font = fonts.get(key) ?? resolveTextFontSpec(textFont, project, ownLanguage);
      fonts.set(key, font);
      return font;
    },
    madeOf: [...Object.values({ ...project, screens: undefined }), effects.key],
  };
}
