import type { ImageSettingsMap } from '../resources/image-settings.ts';
import { withDefaultTypography } from '../typographies/default-typography.ts';
import type { Typography } from '../typographies/typography.ts';
import { assignTypographyMacroNames } from '../typographies/typography-macro-names.ts';
import { fontAliasName, imageAliasName } from './alias-names.ts';
import type { MacroResource } from './macro-def.ts';

/** A name by which custom code can rely on a font or an image. */
export interface ResourceAlias {
  readonly name: string;
  readonly kind: MacroResource['type'];
  /** The id of the typography, or the path of the image. */
  readonly source: string;
}

/** The aliases that are known before any code is generated. */
export function collectAliases(
  typographies: readonly Typography[] | undefined,
  imageSettings: ImageSettingsMap,
): readonly ResourceAlias[] {
  const fontNames = assignTypographyMacroNames(withDefaultTypography(typographies));
  return [
    ...[...fontNames].map(([source, name]) => ({
      name: fontAliasName(name),
      kind: 'font' as const,
      source,
    })),
    ...Object.entries(imageSettings).flatMap(([source, { referenceName }]) => {
      const name = imageAliasName(referenceName);
      return name ? [{ name, kind: 'image' as const, source }] : [];
    }),
  ];
}

interface TextFile {
  readonly relativePath: string;
  readonly content: string;
}

const vectorFontFile = 'generated/ui_vector_font.c';

/** The generated file that defines what each alias stands for. LVGL's own fonts have none. */
export function mapAliasSourceFiles(files: readonly TextFile[]): ReadonlyMap<string, string> {
  const contents = new Map(files.map(({ relativePath, content }) => [relativePath, content]));
  const sources = new Map(
    [...contents.keys()].map((path) => [/([^/]+)\.c$/.exec(path)?.[1], path] as const),
  );
  const vectorFonts = new Set(
    Array.from(
      (contents.get(vectorFontFile) ?? '').matchAll(/\blv_font_t\s+(\w+)\s*;/g),
      ([, symbol]) => symbol,
    ),
  );
  const aliases = ['generated/ui_fonts.h', 'generated/ui_images.h'].flatMap((header) => [
    ...(contents.get(header) ?? '').matchAll(/^#define\s+(\w+)\s+\(&(\w+)\)/gm),
  ]);
  return new Map(
    aliases.flatMap(([, name = '', symbol]) => {
      const path = sources.get(symbol) ?? (vectorFonts.has(symbol) ? vectorFontFile : undefined);
      return path ? [[name, path] as const] : [];
    }),
  );
}
