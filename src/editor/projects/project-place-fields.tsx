/*
 * Asks for the name and the folder of a new project. The name is typed, while the folder can only
 * be picked through the host's dialog, and both go to the parent through onChange. Errors are
 * passed in by the parent, but the warning about characters outside ASCII is worked out here from
 * the current path, so it appears as soon as such a folder is picked.
 */
import { Folder } from 'lucide-react';
import { useRef } from 'react';
import { hasNonAsciiChars } from '../../model/project/has-non-ascii-chars.ts';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import type { FormErrors, ProjectPlace } from './new-project-form.ts';
import { WizardField } from './wizard-field.tsx';

export interface ProjectPlaceFieldsProps {
  readonly place: ProjectPlace;
  readonly errors: FormErrors;
  readonly onChange: (changes: Partial<ProjectPlace>) => void;
}

/** What a new project is called, and the folder in which it gets its own. */
export function ProjectPlaceFields({ place, errors, onChange }: ProjectPlaceFieldsProps) {
  const t = useTexts();
  const { projectName, projectPath } = place;
  // Needed to move the focus after browsing. The field is out of the tab order, but a tabIndex of
  // -1 still lets code focus it.
  const pathField = useRef<HTMLInputElement>(null);
  const browse = async () => {
    // Without a host the whole chain gives undefined, and a failed call is logged and gives
    // undefined too, so browse never rejects on account of the call.
    const projectPath = await hostApi()?.selectFolder().catch(console.error);
    // With no folder chosen the former path stays, and the focus is left where it is.
    if (!projectPath) return;
    onChange({ projectPath });
    // Enter goes on from here. On the button it would ask again.
    pathField.current?.focus();
  };
  return (
    <>
      <WizardField label={t('wizard.projectConfig.projectName')} error={errors.projectName}>
        <Input
          autoFocus
          placeholder={t('wizard.projectConfig.projectNamePlaceholder')}
          value={projectName}
          aria-invalid={errors.projectName !== undefined}
          onChange={(event) => onChange({ projectName: event.target.value })}
        />
      </WizardField>
      <WizardField
        label={t('wizard.projectConfig.projectPath')}
        error={errors.projectPath}
        warning={
          hasNonAsciiChars(projectPath)
            ? 'wizard.projectConfig.validation.nonAsciiPathWarning'
            : undefined
        }
      >
        <Input
          ref={pathField}
          readOnly
          tabIndex={-1}
          placeholder={t('wizard.projectConfig.projectPathPlaceholder')}
          title={projectPath}
          value={projectPath}
          aria-invalid={errors.projectPath !== undefined}
        />
        <button type="button" className="btn" onClick={() => void browse()}>
          <Folder size={14} />
          {t('wizard.projectConfig.browse')}
        </button>
      </WizardField>
    </>
  );
}
