import { join } from 'node:path';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import { typographyFallback } from '../../../model/typographies/extra-chars.ts';
import { generatedFontDir } from '../../../resources/fonts/font-c-names.ts';
import { readFontMetrics } from '../../../resources/fonts/font-metrics.ts';
import type { FallbackFont } from '../../core/fonts/fallback-fonts.ts';
import { typographyVariantFontKey } from '../../core/fonts/font-keys.ts';
import type { FontNames } from './convert-fonts.ts';

/** Each takes the place of a converted font whose typography has a character for missing ones. */
export async function findFallbackFonts(
  { typographies }: ProjectDocument,
  projectDir: string,
  names: FontNames,
): Promise<readonly (FallbackFont & { readonly key: string })[]> {
  const found = new Map<string, FallbackFont & { readonly key: string }>();
  for (const typography of withDefaultTypography(typographies)) {
    const fallback = typographyFallback(typography);
    if (fallback.kind !== 'char') continue;
    for (const variant of typography.variants) {
      const key = typographyVariantFontKey(typography, variant);
      const realName = names.get(key);
      if (!realName || found.has(key)) continue;
      const metrics = await readFontMetrics(join(generatedFontDir(projectDir), `${realName}.c`));
      const codePoint = fallback.codepoint.toString(16);
      const name = `${realName}_fb${codePoint}`;
      if (metrics) found.set(key, { key, name, realName, codePoint: `0x${codePoint}`, ...metrics });
    }
  }
  return [...found.values()];
}
