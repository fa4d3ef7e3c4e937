import { useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { createNewProject } from '../state/create-new-project.ts';
import {
  errorsWhileTyping,
  type FormErrors,
  newProjectDefaults,
  type NewProjectForm,
  validateForm,
} from './new-project-form.ts';

/** What the user has decided so far, and what is wrong with it. */
export function useNewProject() {
  const t = useTexts();
  const [form, setForm] = useState(newProjectDefaults);
  const [errors, setErrors] = useState<FormErrors>({});
  const [failure, setFailure] = useState<string>();
  const [isCreating, setIsCreating] = useState(false);
  return {
    form,
    errors,
    /** Why the host could not make the project. */
    failure,
    isCreating,
    update(changes: Partial<NewProjectForm>) {
      setForm((current) => ({ ...current, ...changes }));
      setErrors((current) => errorsWhileTyping(current, changes));
    },
    async create() {
      if (isCreating) return;
      const found = validateForm(form);
      setErrors(found);
      setFailure(undefined);
      if (found.projectName || found.projectPath) return;
      setIsCreating(true);
      const answer = await createNewProject(form);
      setIsCreating(false);
      if (answer.success) return;
      const { error: detail } = answer;
      setFailure(
        detail
          ? t('wizard.newProject.createFailedWithDetail', { detail })
          : t('wizard.newProject.createFailed'),
      );
    },
  };
}
