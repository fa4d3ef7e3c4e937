import { useStore } from 'zustand';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { generatedCode } from './generated-code.ts';

/** What stands where there is no code. */
export function useCodeProblem(): string {
  const t = useTexts();
  const { isLoading, problem, files } = useStore(generatedCode);
  const hasProject = useDesign((state) => state.projectFilePath !== null);
  if (problem) return t(problem.key, { detail: problem.detail });
  if (isLoading && files.length === 0) return t('codePreview.loading');
  return t(hasProject ? 'codePreview.selectFile' : 'codePreview.noProject');
}
