/*
 * Replaces font files named in styles and spans by references to typographies, and moves those of
 * languages into the Default typography. One allocator is handed down through the widget trees and
 * the languages; it gathers the new typographies, so its result is read after both have been
 * walked. Steps with nothing to convert give back their input object, and identity checks then
 * decide whether the project changed. Converted values are no longer plain fonts, so a second run
 * leaves them alone.
 */
import { fileStemOf } from '../../base/file-name.ts';
import { mapSame } from '../../base/lists.ts';
import { freeName } from '../naming/free-name.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type { I18nTable } from '../texts/i18n-table.ts';
import type { SpanItem } from '../widgets/widget-lists.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { defaultTypographyId, withDefaultTypography } from './default-typography.ts';
import { fontSizeForPartState, isPlainFont } from './font-spec.ts';
import { findPresetFont } from './preset-fonts.ts';
import type { Typography, TypographyVariant } from './typography.ts';
import { baseTypographyVariant, findTypography } from './typography-lookup.ts';
import { toTypographyRef } from './typography-ref.ts';

// Older projects name font files in styles and languages. Opening one turns them into typographies.

export function migrateProjectFonts(project: ProjectDocument): ProjectDocument {
  const typographies = withDefaultTypography(project.typographies);
  // One for the whole project, so that the same font in a style and in a span gets one typography.
  const allocator = new TypographyIdAllocator(typographies);
  // mapSame has to hand back the same array when no item changed; otherwise the identity checks
  // would take each project for a changed one.
  const screens = mapSame(project.screens, (screen) => {
    const widgets = mapSame(screen.widgets, (widget) => migrateWidgetFonts(widget, allocator));
    return widgets === screen.widgets ? screen : { ...screen, widgets };
  });
  const i18n = project.i18n && migrateI18nFonts(project.i18n, allocator, defaultSize(typographies));
  // With nothing converted the project comes back as it was, even if it has no Default typography.
  if (screens === project.screens && i18n === project.i18n) return project;
  return { ...project, screens, typographies: allocator.result(), ...(i18n && { i18n }) };
}

/** Migrates the fonts of a widget, and of all widgets below it. */
function migrateWidgetFonts(widget: WidgetNode, allocator: TypographyIdAllocator): WidgetNode {
  const styleChanges = widget.styleChanges && migrateStyleFonts(widget.styleChanges, allocator);
  const spanItems =
    widget.spanItems && mapSame(widget.spanItems, (item) => migrateSpanFont(item, allocator));
  const children = mapSame(widget.children, (child) => migrateWidgetFonts(child, allocator));
  const isSame =
    styleChanges === widget.styleChanges &&
    spanItems === widget.spanItems &&
    children === widget.children;
  if (isSame) return widget;
  return {
    ...widget,
    ...(styleChanges && { styleChanges }),
    ...(spanItems && { spanItems }),
    children,
  };
}

/** The size moves from the `font_size` change into the typography. */
function migrateStyleFonts(
  changes: readonly StyleChange[],
  allocator: TypographyIdAllocator,
): readonly StyleChange[] {
  const fonts = changes.filter(isPlainFontChange);
  if (fonts.length === 0) return changes;
  // Only a size with a plain font in the same part and state moves. A font_size for the pressed
  // state without such a font there stays.
  const isFontSize = ({ property, part, state }: StyleChange) =>
    property === 'font_size' && fonts.some((font) => font.part === part && font.state === state);
  return changes
    .filter((change) => !isFontSize(change))
    .map((change) => {
      if (!isPlainFontChange(change)) return change;
      // Looks in the unfiltered list, as the filter above has already dropped the size. With 20
      // and fonts/Montserrat-Medium.ttf the value becomes typo:Auto_MontserratMedium_20; without a
      // font_size the size is 16.
      const id = allocator.idFor(change.value, fontSizeForPartState(changes, change));
      return { ...change, value: toTypographyRef(id) };
    });
}

/** A font per language becomes a variant of the Default typography. */
function migrateI18nFonts(
  i18n: I18nTable,
  allocator: TypographyIdAllocator,
  size: number,
): I18nTable {
  if (!i18n.languages.some(({ fontFile }) => fontFile?.trim())) return i18n;
  for (const { code, fontFile } of i18n.languages) {
    if (!fontFile?.trim()) continue;
    allocator.addDefaultLanguageVariant({ language: code, fontFile, size, bpp: 4 });
  }
  // The files are emptied because a file left here would make each later run count the project as
  // changed.
  return { ...i18n, languages: i18n.languages.map((language) => ({ ...language, fontFile: '' })) };
}

function defaultSize(typographies: readonly Typography[]): number {
  const typography = findTypography(typographies, defaultTypographyId);
  // 16 only counts if the Default typography has no variant to take a size from.
  return (typography && baseTypographyVariant(typography))?.size ?? 16;
}

function migrateSpanFont(item: SpanItem, allocator: TypographyIdAllocator): SpanItem {
  if (!isPlainFont(item.font)) return item;
  // fontSize is taken out since the typography holds it now. Spans without one count as 14, where
  // styles use 16.
  const { fontSize = 14, ...migrated } = item;
  return { ...migrated, font: toTypographyRef(allocator.idFor(item.font, fontSize)) };
}

function isPlainFontChange(change: StyleChange): change is StyleChange & { value: string } {
  return change.property === 'text_font' && isPlainFont(change.value);
}

/** Finds or makes the typography for each font that an older project names directly. */
class TypographyIdAllocator {
  private typographies: readonly Typography[];
  private readonly idByFont = new Map<string, string>();
  private readonly usedIds = new Set<string>();

  /** The Default typography has to be among them. */
  constructor(typographies: readonly Typography[]) {
    this.typographies = typographies;
    for (const typography of typographies) this.record(typography);
  }

  idFor(fontFile: string, size: number, bpp = 4): string {
    const known = this.idByFont.get(fontKey(fontFile, size, bpp));
    if (known !== undefined) return known;
    // Files in different folders can share a name: a/x.ttf at 14 gets Auto_x_14, then b/x.ttf gets
    // Auto_x_14_2.
    const id = freeName(`Auto_${fontStem(fontFile)}_${size}`, (name) => this.usedIds.has(name));
    const added = { id, variants: [{ language: '', fontFile, size, bpp }] };
    this.typographies = [...this.typographies, added];
    this.record(added);
    return id;
  }

  /** Gives the Default typography a language of its own, unless it has that already. */
  addDefaultLanguageVariant(variant: TypographyVariant): void {
    // The new variant isn't recorded for idFor, which matches base variants only.
    this.typographies = this.typographies.map((typography) =>
      typography.id !== defaultTypographyId ||
      typography.variants.some(({ language }) => language === variant.language)
        ? typography
        : { ...typography, variants: [...typography.variants, variant] },
    );
  }

  result(): readonly Typography[] {
    return this.typographies;
  }

  private record(typography: Typography): void {
    this.usedIds.add(typography.id);
    const base = baseTypographyVariant(typography);
    if (!base?.fontFile) return;
    const key = fontKey(base.fontFile, base.size, base.bpp);
    if (!this.idByFont.has(key)) this.idByFont.set(key, typography.id);
  }
}

/**
 * The default makes a variant without bpp equal to one with 4, just as when fonts are resolved.
 */
function fontKey(fontFile: string, size: number, bpp = 4): string {
  return `${fontFile}::${size}::${bpp}`;
}

/** "fonts/DIN Pro.ttf" becomes "DINPro". */
function fontStem(fontFile: string): string {
  const label = findPresetFont(fontFile)?.labelKey ?? fontFile;
  // A name without any ASCII letter or digit would leave nothing, so it becomes "Font".
  return fileStemOf(label).replace(/[^A-Za-z0-9]/g, '') || 'Font';
}
