/*
 * Writes a header of aliases that give each typography's font symbol a lasting name. Macro names
 * are assigned per typography, then matched with the fonts of this build by the typography's
 * reference, and buildAliasHeader lays out the result.
 */
import { fontAliasName } from '../../../model/macros/alias-names.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import { assignTypographyMacroNames } from '../../../model/typographies/typography-macro-names.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { BuildContext } from '../build-context.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { type Alias, buildAliasHeader } from './alias-header.ts';

/** The font of each typography, for the user's code. */
export const uiFontsFile: FileMaker = (build) =>
  buildAliasHeader({
    fileName: 'ui_fonts.h',
    aliases: fontAliases(build),
    declareMacro: 'LV_FONT_DECLARE',
    comment: [
      'Stable aliases of the generated font symbols (default variant of each typography).',
      'The symbol names carry a hash that changes with the character set, bpp or fallback',
      'character: custom code should reference UI_FONT_* instead.',
    ],
  });

export function fontAliases({ project, fonts }: BuildContext): readonly Alias[] {
  // The default typography is added before names are assigned, so it gets an alias even if the
  // project doesn't list it.
  const names = assignTypographyMacroNames(withDefaultTypography(project.typographies));
  return [...names].flatMap(([id, name]) => {
    // A typography without a font in this build gets no alias, since its macro would stand for a
    // symbol that doesn't exist.
    const symbol = fonts.fontNameByKey.get(toTypographyRef(id));
    return symbol ? { name: fontAliasName(name), symbol } : [];
  });
}
