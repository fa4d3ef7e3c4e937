import { join } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { usesRightToLeft } from '../../../model/texts/right-to-left.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import { typographyFallback } from '../../../model/typographies/extra-chars.ts';
import { readFontMetrics } from '../../../resources/fonts/font-metrics.ts';
import { typographyVariantFontKey } from '../../core/fonts/font-keys.ts';
import { coreFile } from '../../core/templates/generated-files.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import type { ConversionRequest } from '../conversions.ts';
import { diffFiles, writeFiles } from '../files/file-changes.ts';
import { fontPath } from '../files/stale-files.ts';
import type { FontNames } from './convert-fonts.ts';

/**
 * For each converted font whose typography has a character for missing ones, a font that takes its
 * place and shows it.
 */
export async function makeFallbackFonts(
  { project, projectDir, isDryRun, mustStay }: ConversionRequest,
  names: FontNames,
): Promise<FontNames> {
  const { target } = resolveLvglProfile(project.lvglVersion).profile;
  const hasMarks = usesRightToLeft(project);
  const made = new Map<string, string>();
  const files: GeneratedFile[] = [];
  for (const typography of withDefaultTypography(project.typographies)) {
    const fallback = typographyFallback(typography);
    if (fallback.kind !== 'char') continue;
    for (const variant of typography.variants) {
      const key = typographyVariantFontKey(typography, variant);
      const realName = names.get(key);
      if (!realName || made.has(key)) continue;
      const hex = fallback.codepoint.toString(16);
      const name = `${realName}_fb${hex}`;
      if (!isDryRun) {
        const metrics = await readFontMetrics(join(projectDir, fontPath(`${realName}.c`)));
        if (!metrics) continue;
        const context = { name, realName, codePoint: `0x${hex}`, hasMarks, ...metrics };
        files.push(coreFile(fontPath(`${name}.c`), 'fallbackFontC', context, { target }));
      }
      made.set(key, name);
    }
  }
  const changes = diffFiles(files, projectDir);
  const areKept = await Promise.all(changes.map(({ relativePath }) => mustStay?.(relativePath)));
  await writeFiles(changes.filter((_, index) => !areKept[index]));
  return made;
}
