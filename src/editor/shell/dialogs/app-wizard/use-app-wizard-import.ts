/*
 * Runs the import as a small state machine on top of requests to the host. `chooseFolder` and
 * `chooseFile` find a source and pass it to `check`, which fills `precheck` and suggests a name.
 * `convert` then needs that `precheck` and the form, and leaves the `result`. Failures of the
 * check and of the conversion become translated text in `error`, and the phase goes back to one
 * from which the user can try again.
 */
import { useState } from 'react';
import type { AppWizardPrecheck, ConvertedProject } from '../../../../bridge/plugin-operations.ts';
import { defaultLvglVersion } from '../../../../model/lvgl/versions.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { validateForm } from '../../../projects/new-project-form.ts';
import { askHost } from '../../../state/ask-host.ts';
import { design } from '../../../state/design-store.ts';

/**
 * The straight way is from left to right. A failed check leads back to 'idle', a failed conversion
 * only to 'ready'.
 */
type Phase = 'idle' | 'analyzing' | 'ready' | 'importing' | 'done';

/** From the choice of a source to the converted project. A plug-in does the work. */
export function useAppWizardImport() {
  const t = useTexts();
  const [phase, setPhase] = useState<Phase>('idle');
  const [precheck, setPrecheck] = useState<AppWizardPrecheck>();
  const [candidates, setCandidates] = useState<readonly string[]>([]);
  // Kept apart from `precheck`, so a folder and version already chosen outlast a change of source.
  const [form, setForm] = useState({
    projectName: '',
    projectPath: '',
    lvglVersion: defaultLvglVersion.id,
  });
  const [error, setError] = useState<string>();
  const [result, setResult] = useState<ConvertedProject>();
  // Worked out anew on each render and not stored, so `nameError` and `canConvert` can't lag
  // behind the form.
  const errors = validateForm(form);

  // Drops the checked source but leaves the form alone. Called without an error it also clears the
  // old message, as when a folder offers several projects.
  const startOver = (error?: string, projectFiles: readonly string[] = []) => {
    setPrecheck(undefined);
    setCandidates(projectFiles);
    setError(error);
    setPhase('idle');
  };
  // The old message and candidates go before the request, so nothing from the previous source
  // stands beside the progress text.
  const check = async (projectFile: string) => {
    setError(undefined);
    setCandidates([]);
    setPhase('analyzing');
    const answer = await askHost((api) => api.appWizardPrecheck({ projectFile }));
    if (!answer.success) {
      return startOver(t('appWizardImport.precheckFailed', { detail: answer.error }));
    }
    setPrecheck(answer.data);
    // Builds on the form as it is when the answer arrives. Only the name is replaced, even one the
    // user has typed, since it belongs to the former source.
    setForm((current) => ({ ...current, projectName: answer.data.suggestedName }));
    setPhase('ready');
  };
  return {
    phase,
    isBusy: phase === 'analyzing' || phase === 'importing',
    precheck,
    /** A folder holds several projects. */
    candidates,
    check,
    form,
    // Merges into the latest form, so two changes made before the next render are both kept.
    change: (changes: Partial<typeof form>) => setForm((current) => ({ ...current, ...changes })),
    // Where no folder is chosen yet, the empty field says enough.
    nameError: errors.projectName,
    canConvert: phase === 'ready' && !errors.projectName && !errors.projectPath,
    error,
    result,

    async chooseFolder() {
      const answer = await askHost((api) => api.appWizardSelectFolder());
      if (answer.success) {
        const { projectFiles } = answer;
        const [onlyFile] = projectFiles;
        // One project is checked at once, and two become two candidates. An empty list ends in
        // `startOver` as well, which then offers nothing.
        if (onlyFile && projectFiles.length === 1) await check(onlyFile);
        else startOver(undefined, projectFiles);
      } else if (answer.error === 'no-project') {
        // The folder comes only with this error and isn't part of the declared answer, hence the
        // cast and the fallback.
        const { folder = '' } = answer as { readonly folder?: string };
        startOver(t('appWizardImport.noProject', { folder }));
      } else if (answer.error !== 'canceled') {
        // A canceled choice gets here with no branch of its own, so source, form and message stay
        // as they were.
        startOver(t('appWizardImport.precheckFailed', { detail: answer.error }));
      }
    },
    async chooseFile() {
      const answer = await askHost((api) => api.appWizardSelectFile());
      if (answer.success) await check(answer.filePath);
    },
    async convert() {
      // The source file comes from the check, so without one there is nothing to convert.
      if (!precheck) return;
      setError(undefined);
      setPhase('importing');
      // Taken before the wait, so the log names the project that was sent. The chosen path is the
      // parent folder of the new project, as the new name for it says.
      const { projectName, projectPath: parentDir, lvglVersion } = form;
      const { projectFile } = precheck;
      const answer = await askHost((api) =>
        api.appWizardImport({ projectFile, projectName, parentDir, lvglVersion }),
      );
      if (answer.success) {
        setResult(answer);
        setPhase('done');
        design.addLog(t('appWizardImport.logImported', { name: projectName }), 'info');
      } else {
        setError(t('appWizardImport.importFailed', { detail: answer.error }));
        // The checked source and the form are kept, so the user can change the name or place and
        // start again.
        setPhase('ready');
      }
    },
  };
}
