import type { ProjectDocument } from '../project/project-document.ts';
import { isPresetFont } from '../typographies/preset-fonts.ts';
import { collectFontUsage, type FontUse } from './font-usage.ts';

export interface MissingFontFile {
  readonly file: string;
  readonly sources: readonly FontUse[];
}

/** The font files that the design names and the project doesn't have, by name. */
export function missingFontFiles(project: ProjectDocument | null): readonly MissingFontFile[] {
  return [...collectFontUsage(project)]
    .map(([file, sources]) => ({ file, sources }))
    .filter(({ file }) => !project || isMissingFontFile(file, project))
    .sort((a, b) => (a.file < b.file ? -1 : 1));
}

/** The design names the font file, and the project doesn't have it. */
export function isMissingFontFile(
  fontFile: string,
  { assets }: Pick<ProjectDocument, 'assets'>,
): boolean {
  return fontFile !== '' && !isPresetFont(fontFile) && !assets.fonts.includes(fontFile);
}
