import { useEffect, useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { createNewProject } from '../state/create-new-project.ts';
import type { WizardPreset } from '../state/design-state.ts';
import { readTemplate } from '../state/read-template.ts';
import { useDesign } from '../state/use-design.ts';
import {
  errorsWhileTyping,
  type FormErrors,
  fromLocalTemplateValue,
  newProjectDefaults,
  type NewProjectForm,
  validateForm,
  withTemplateDisplay,
} from './new-project-form.ts';

/** After the version, the device and the template. */
export const lastWizardStep = 3;

/** What the user has decided so far, and what is wrong with it. */
export function useNewProject() {
  const t = useTexts();
  const preset = useDesign((state) => state.wizardPreset);
  const [knownPreset, setKnownPreset] = useState<WizardPreset | null>(null);
  const [step, setStep] = useState(0);
  const [form, setForm] = useState(newProjectDefaults);
  const [errors, setErrors] = useState<FormErrors>({});
  const [failure, setFailure] = useState<string>();
  const [isCreating, setIsCreating] = useState(false);

  // An example may be chosen before the wizard opens, or in it.
  if (preset !== knownPreset) {
    setKnownPreset(preset);
    if (preset) {
      setForm({ ...form, ...formOfPreset(preset) });
      setStep(lastWizardStep);
    }
  }

  const { appTemplate } = form;
  const isExample = appTemplate === preset?.appTemplate;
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
    step,
    setStep,
    form,
    errors,
    /** Why the host could not make the project. */
    failure,
    isCreating,
    update(changes: Partial<NewProjectForm>) {
      setForm((current) => ({ ...current, ...changes }));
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

function formOfPreset(preset: WizardPreset) {
  return {
    lvglVersion: preset.lvglVersion,
    appTemplate: preset.appTemplate,
    localTemplateName: preset.templateName,
    localTemplateDescription: preset.templateDescription,
    localTemplateScreenshot: preset.templateScreenshot,
  };
}
