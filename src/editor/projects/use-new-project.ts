import { useEffect, useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { createNewProject } from '../state/create-new-project.ts';
import { readTemplate } from '../state/read-template.ts';
import {
  errorsWhileTyping,
  type FormErrors,
  fromLocalTemplateValue,
  newProjectDefaults,
  type NewProjectForm,
  validateForm,
  withTemplateDisplay,
  type WizardPreset,
} from './new-project-form.ts';

/** The step after the version, the device and the template. */
export const lastWizardStep = 3;

/** What the user has decided so far, and what is wrong with it. */
export function useNewProject(given: WizardPreset | undefined) {
  const t = useTexts();
  const [lastGiven, setLastGiven] = useState(given);
  const [preset, setPreset] = useState(given);
  const [step, setStep] = useState(given ? lastWizardStep : 0);
  const [form, setForm] = useState<NewProjectForm>({ ...newProjectDefaults, ...given?.form });
  /** The user has typed or chosen something that the last step asks for. */
  const [hasEntries, setHasEntries] = useState(false);
  const [errors, setErrors] = useState<FormErrors>({});
  const [failure, setFailure] = useState<string>();
  const [isCreating, setIsCreating] = useState(false);

  const takePreset = (chosen: WizardPreset) => {
    setPreset(chosen);
    setForm((current) => ({ ...current, ...chosen.form }));
    setStep(lastWizardStep);
  };
  if (given && given !== lastGiven) {
    setLastGiven(given);
    takePreset(given);
  }

  const { appTemplate } = form;
  const isExample = appTemplate === preset?.form.appTemplate;
  useEffect(() => {
    let isChosen = true;
    const path = fromLocalTemplateValue(appTemplate);
    if (path === undefined) return;
    void readTemplate(path).then((answer) => {
      if (!isChosen || !answer.success) return;
      const { display } = answer.template;
      setForm((current) => withTemplateDisplay(current, display, isExample));
    });
    return () => {
      isChosen = false;
    };
  }, [appTemplate, isExample]);

  return {
    preset,
    takePreset,
    step,
    setStep,
    form,
    hasEntries,
    errors,
    /** Why the host could not make the project. */
    failure,
    isCreating,
    update(changes: Partial<NewProjectForm>) {
      setForm((current) => ({ ...current, ...changes }));
      if (step === lastWizardStep) setHasEntries(true);
      setErrors((current) => errorsWhileTyping(current, changes));
      setFailure(undefined);
    },
    async create() {
      if (isCreating) return;
      const found = validateForm(form);
      setErrors(found);
      setFailure(undefined);
      if (found.projectName || found.projectPath) return;
      setIsCreating(true);
      const answer = await createNewProject({
        ...form,
        templatePath: fromLocalTemplateValue(appTemplate),
      });
      setIsCreating(false);
      if (answer.success) {
        const { temporaryFolder: projectPath } = preset ?? {};
        // What stays behind is deleted by a later start.
        if (projectPath) void askHost((api) => api.exampleCleanup({ projectPath }));
        return;
      }
      const { error: detail } = answer;
      setFailure(
        detail
          ? t('wizard.newProject.createFailedWithDetail', { detail })
          : t('wizard.newProject.createFailed'),
      );
    },
  };
}
