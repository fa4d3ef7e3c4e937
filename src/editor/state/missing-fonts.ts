import type { ProjectDocument } from '../../model/project/project-document.ts';
import { collectFontUsage, type FontUse } from '../../model/resources/font-usage.ts';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { t } from '../i18n/texts.ts';

export interface MissingFontFile {
  readonly file: string;
  readonly sources: readonly FontUse[];
}

/** The font files that the design names and the project doesn't have, by name. */
export function missingFontFiles(
  project: ProjectDocument | null,
  workingWidgets: WidgetTree,
  activeScreenId: string,
): readonly MissingFontFile[] {
  const usage = collectFontUsage(project, workingWidgets, activeScreenId);
  return [...usage]
    .map(([file, sources]) => ({ file, sources }))
    .filter(({ file }) => !project?.assets.fonts.includes(file))
    .sort((a, b) => (a.file < b.file ? -1 : 1));
}

export function missingFontLogText(
  { file, sources }: MissingFontFile,
  languages: readonly I18nLanguage[],
): string {
  const texts = new Set(sources.map((source) => sourceText(source, languages)));
  return t('logs.font.missingFileEntry', { file, sources: [...texts].join('、') });
}

function sourceText(source: FontUse, languages: readonly I18nLanguage[]): string {
  if (source.kind === 'widget') {
    return t('logs.font.missingSourceWidget', { varName: source.varName });
  }
  const { typographyId: typography, language: code } = source;
  const displayName = languages.find((language) => language.code === code)?.displayName;
  const language = code ? (displayName ?? code) : t('logs.font.missingSourceDefaultVariant');
  return t('logs.font.missingSourceTypography', { typography, language });
}
