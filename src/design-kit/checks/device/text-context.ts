import { projectDispRes } from '../../../model/geometry/display-resolution.ts';
import type { ThemeDisplay } from '../../../model/lvgl/theme-styles.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import type { I18nTable } from '../../../model/texts/i18n-table.ts';
import {
  getActiveLanguageCodes,
  getStartupLanguage,
  readI18n,
} from '../../../model/texts/languages.ts';
import { type FontSpec, resolveTextFontSpec } from '../../../model/typographies/font-spec.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { accentedCapitals } from './accented-capitals.ts';
import { type EventEffects, eventEffects } from './event-effects.ts';
import { mainStyle } from './main-style.ts';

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
  /** By typography. */
  readonly accentedCapitals: ReadonlyMap<string, string>;
  /** All that the context depends on. With the same parts, checks find the same in the same widgets. */
  readonly madeOf: readonly unknown[];
}

export function textContext(project: ProjectDocument): TextContext {
  const i18n = readI18n(project);
  const switchable = getActiveLanguageCodes(project);
  const fonts = new Map<string, FontSpec>();
  const effects = eventEffects(project);
  const capitals = accentedCapitals(project);
  return {
    typographies: project.typographies,
    themeDisplay: { resolution: projectDispRes(project), versionId: project.lvglVersion },
    i18n,
    effects,
    accentedCapitals: capitals,
    languages: switchable.length > 0 ? switchable : [getStartupLanguage(i18n) ?? ''],
    fontOf(textFont, language) {
      // Without a choice of languages, none has fonts of its own.
      const ownLanguage = switchable.length > 0 ? language : undefined;
      const key = `${ownLanguage} ${textFont}`;
      const font = fonts.get(key) ?? resolveTextFontSpec(textFont, project, ownLanguage);
      fonts.set(key, font);
      return font;
    },
    madeOf: [
      ...Object.values({ ...project, screens: undefined }),
      effects.key,
      String([...capitals]),
    ],
  };
}

/** The context for what lies in a widget, which hands its font down to texts that set none. */
export function contextIn<Context extends TextContext>(
  widget: WidgetNode,
  context: Context,
): Context {
  const outerFont = mainStyle(widget, 'text_font');
  if (outerFont === undefined) return context;
  return {
    ...context,
    fontOf: (textFont, language) => context.fontOf(textFont ?? outerFont, language),
    madeOf: [...context.madeOf, outerFont],
  };
}
