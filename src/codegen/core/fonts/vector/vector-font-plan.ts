import type { GeneratedFile } from '../../../../bridge/codegen-operations.ts';
import { screenDir } from '../../../../model/naming/screen-dir.ts';
import type { BuildContext } from '../../build-context.ts';
import { fontAliases } from '../../project/ui_fonts.ts';
import { type FontMember, fontMembers } from './font-members.ts';
import { listVectorFonts } from './vector-fonts.ts';

/** When the product makes each of its vector fonts. */
export interface VectorFontPlan {
  readonly fonts: readonly FontMember[];
  /** Fonts that come and go with the screens that show them, by the name of the screen. */
  readonly screenFonts: ReadonlyMap<string, readonly FontMember[]>;
  /** Fonts that are made at start and stay. */
  readonly residentFonts: readonly FontMember[];
}

/**
 * Only finished code tells who uses a font: the files are made without a plan first, and then once
 * more. Absent when there is nothing to plan.
 */
export function planVectorFonts(
  files: readonly GeneratedFile[],
  build: BuildContext,
): VectorFontPlan | undefined {
  const { screens, settings } = build.project;
  const converted = new Set(build.fonts.fontNameByKey.values());
  const fonts = fontMembers(
    listVectorFonts(build.project).filter(({ symbol }) => converted.has(symbol)),
    build,
  );
  if (fonts.length === 0) return undefined;

  const aliases = fontAliases(build);
  const fontsIn = ({ relativePath, content }: GeneratedFile) => {
    const isCustom = relativePath.startsWith('custom/');
    const words = new Set(content.match(isCustom ? /\w+/g : /\bui_vfont_\w+/g));
    return fonts.filter(({ font: { symbol }, member }) => {
      const ownAliases = aliases.filter((alias) => alias.symbol === symbol);
      return [symbol, member, ...ownAliases.map(({ name }) => name)].some((name) =>
        words.has(name),
      );
    });
  };
  const users = files
    .filter(({ relativePath }) => relativePath !== 'generated/ui_fonts.h')
    .map((file) => ({ path: file.relativePath, fonts: fontsIn(file) }));

  const screenByPath = new Map(
    screens.map(({ name }) => [`generated/screens/${screenDir(name)}/${name}.c`, name]),
  );
  const resident = new Set(
    settings?.generationStrategy === 'performance'
      ? fonts
      : users.filter(({ path }) => !screenByPath.has(path)).flatMap((user) => user.fonts),
  );
  const screenFonts = users.flatMap((user): [string, readonly FontMember[]][] => {
    const screen = screenByPath.get(user.path);
    return screen ? [[screen, user.fonts.filter((font) => !resident.has(font))]] : [];
  });
  return {
    fonts,
    screenFonts: new Map(screenFonts),
    residentFonts: fonts.filter((font) => resident.has(font)),
  };
}
