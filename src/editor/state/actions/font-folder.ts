import { missingFontFiles } from '../../../model/resources/missing-font-files.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { t } from '../../i18n/texts.ts';
import type { DesignState } from '../design-state.ts';
import { fontUseText } from '../missing-fonts.ts';
import { editProject } from '../project-edits.ts';
import { isSameValue } from '../same-value.ts';
import { addLog } from './log.ts';

/** Brings the project's font list in line with what was found in its font folder. */
export function syncFontFolder(
  state: DesignState,
  projectFilePath: string,
  filesInFolder: readonly string[],
): DesignState {
  // Another project may have been opened while the folder was read.
  if (state.projectFilePath !== projectFilePath) return state;
  const synced = editProject(state, (project) => {
    const listed = project.assets.fonts;
    const fonts = [...new Set([...listed, ...filesInFolder])].filter((file) =>
      filesInFolder.includes(file),
    );
    return isSameValue(fonts, listed)
      ? project
      : { ...project, assets: { ...project.assets, fonts } };
  });
  const missing = missingFontFiles(synced.kzProject);
  if (missing.length === 0) return synced;
  const { languages } = readI18n(synced.kzProject);
  const names = missing.map((font) => fontUseText(font, languages)).join(t('common.semicolon'));
  return addLog(synced, t('logs.font.missingReferenced', { names }), 'warn');
}
