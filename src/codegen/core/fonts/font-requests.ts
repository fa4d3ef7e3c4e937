import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import { expandComponentInstances } from '../../../model/components/expanded-instances.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import {
  defaultTypographyId,
  newDefaultTypography,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import { typographyExtraChars } from '../../../model/typographies/extra-chars.ts';
import { fontSizeForPartState, isPlainFont } from '../../../model/typographies/font-spec.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import {
  isTypographyRef,
  toTypographyRef,
  typographyIdOfRef,
} from '../../../model/typographies/typography-ref.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { isVectorVariant } from '../../../model/typographies/vector-settings.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { collectActionStyles } from '../events/action-texts.ts';
import { designWidgets } from '../project/design-contents.ts';
import { type TextsOfWidget, textsOfWidgets } from './design-texts.ts';
import { fontRequestKey } from './font-keys.ts';
import { builtinFontSizes, exceedsBuiltinFont } from './font-references.ts';
import { isSizeAlone, ownFontSizes } from './font-sizes.ts';

/** A font that the generated code needs. */
export interface FontRequest extends Font {
  /** What the design shows in it. */
  readonly chars: ReadonlySet<string>;
}

interface Font {
  readonly fontFile: string;
  readonly size: number;
  /** Absent means 4. */
  readonly bpp?: number;
  /** What its typography wants in it, whatever the design shows. */
  readonly extraChars?: string;
  /** vector: drawn at run time. prebuilt: from a bitmap font. Absent: converted to a bitmap font. */
  readonly kind?: 'vector' | 'prebuilt';
}

/** Everything that has to be in the font. */
export function charsOfFont({ chars, extraChars = '' }: FontRequest): string {
  return [...asciiPrintable, ...chars, extraChars].join('');
}

const asciiPrintable = Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index));

/** By font key, whatever kind of font it becomes. */
export function collectFontRequests(project: ProjectDocument): ReadonlyMap<string, FontRequest> {
  const requests = new Map<string, Font & { readonly chars: Set<string> }>();
  const uses = [...ownFormatFonts(project), ...designFonts(project), ...defaultFonts(project)];
  for (const { font, texts } of uses) {
    const key = fontRequestKey(font.fontFile, font.size, font.bpp, font.extraChars);
    const request = requests.get(key) ?? { ...font, chars: new Set<string>() };
    requests.set(key, request);
    for (const char of texts.join('')) request.chars.add(char);
  }
  return requests;
}

interface FontUse {
  readonly font: Font;
  readonly texts: readonly string[];
}

/** Fonts that need no conversion are there for the user's code too, even if no widget has them. */
function ownFormatFonts(project: ProjectDocument): readonly FontUse[] {
  const fonts = withDefaultTypography(project.typographies).flatMap(typographyFonts);
  return useAll(
    fonts.filter(({ kind }) => kind),
    [],
  );
}

/** What styles and spans name, and sizes without a font. */
function designFonts(project: ProjectDocument): readonly FontUse[] {
  const textsOf = textsOfWidgets(project);
  const actionStyles = collectActionStyles(project);
  // A component shows its texts in the font of the instance, or of what the instance stands in.
  const widgets = listCodegenScreens(project).flatMap((screen) => [
    ...walkWidgets(expandComponentInstances(screen.widgets, project.components)),
  ]);
  return widgets.flatMap((widget) => {
    const { styleChanges = [], spanItems = [] } = widget;
    const texts = textsOf(widget);
    const styleLists = [styleChanges, ...(actionStyles.get(widget.id) ?? [])];
    return [
      ...styleLists.flatMap((changes) =>
        changes.filter(isFontChange).flatMap((change) => {
          const shown = change.part === 'main' ? inheritingTexts(widget, textsOf) : texts;
          return useAll(styleFonts(change, changes, shown, project), shown);
        }),
      ),
      ...spanItems.flatMap(({ font, fontSize = 16, text }) =>
        useAll(namedFonts(font, fontSize, project), [text]),
      ),
      ...ownFontSizes(widget).flatMap((size) => useAll(fontsOfSize(size, texts), texts)),
    ];
  });
}

const useAll = (fonts: readonly Font[], texts: readonly string[]): readonly FontUse[] =>
  fonts.map((font) => ({ font, texts }));

const isFontChange = ({ property }: StyleChange) =>
  property === 'text_font' || property === 'font_size';

/** A font is handed down to the widgets inside, up to those that have one of their own. */
function inheritingTexts(widget: WidgetNode, textsOf: TextsOfWidget): readonly string[] {
  const heirs = widget.children.filter(
    ({ properties, styleChanges = [] }) =>
      properties.font_size === undefined &&
      !styleChanges.some((c) => isFontChange(c) && c.part === 'main' && c.state === 'default'),
  );
  return [...textsOf(widget), ...heirs.flatMap((child) => inheritingTexts(child, textsOf))];
}

function styleFonts(
  change: StyleChange,
  changes: readonly StyleChange[],
  texts: readonly string[],
  project: ProjectDocument,
): readonly Font[] {
  if (isSizeAlone(change, changes)) return fontsOfSize(Number(change.value), texts);
  if (change.property === 'font_size') return [];
  return namedFonts(change.value, fontSizeForPartState(changes, change), project);
}

/** Only a font file needs the size. */
function namedFonts(font: unknown, size: number, project: ProjectDocument): readonly Font[] {
  if (isPlainFont(font)) return [{ fontFile: font, size }];
  return isTypographyRef(font) ? typographyFonts(typographyOf(font, project)) : [];
}

/** LVGL's own font does for a size that it has, as long as it has the characters. */
function fontsOfSize(size: number, texts: readonly string[]): readonly Font[] {
  const isBuiltin = builtinFontSizes.includes(size) && !texts.some(exceedsBuiltinFont);
  return isBuiltin ? [] : [{ fontFile: defaultPresetFont, size }];
}

/** Whatever names no font is shown in these, and what the user's code shows of the translations. */
function defaultFonts(project: ProjectDocument): readonly FontUse[] {
  const texts = designWidgets(project).flatMap(textsOfWidgets(project));
  const { entries } = readI18n(project);
  return typographyFonts(typographyOf(defaultTypographyRef, project)).map((font) => ({
    font,
    texts: [...texts, ...entries.map(({ values }) => values[font.language] ?? '')],
  }));
}

const defaultTypographyRef = toTypographyRef(defaultTypographyId);

/** The Default typography stands in for a missing one. */
function typographyOf(reference: string, { typographies }: ProjectDocument): Typography {
  const all = withDefaultTypography(typographies);
  return (
    findTypography(all, typographyIdOfRef(reference) ?? '') ??
    findTypography(all, defaultTypographyId) ??
    newDefaultTypography()
  );
}

/** One for the typography, and one for each language that looks different in it. */
function typographyFonts(
  typography: Typography,
): readonly (Font & { readonly language: string })[] {
  const extraChars = typographyExtraChars(typography);
  return typography.variants
    .filter(({ fontFile }) => fontFile)
    .map((variant) => {
      const { language, fontFile, size, bpp, bitmapSource } = variant;
      const kind = isVectorVariant(variant) ? 'vector' : bitmapSource;
      return { language, fontFile, size, bpp, extraChars, kind };
    });
}
