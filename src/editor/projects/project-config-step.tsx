/*
 * The last step of the wizard: shows the templates chosen before and asks for name, folder, colour
 * depth and resolution. It holds no state; each field reports just what it changed, and the parent
 * merges that into the form and passes it back as data.
 */
import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import { Select } from '../controls/select.tsx';
import { useTexts } from '../i18n/texts.ts';
import type { FormErrors, NewProjectForm } from './new-project-form.ts';
import { ProjectPlaceFields } from './project-place-fields.tsx';
import { ResolutionFields } from './resolution-fields.tsx';
import { SelectedTemplates } from './selected-templates.tsx';
import { WizardField } from './wizard-field.tsx';

export interface ProjectConfigStepProps {
  readonly data: NewProjectForm;
  /**
   * Gets only the changed fields. A missing field means unchanged, which is how errorsWhileTyping
   * knows whose error to keep.
   */
  readonly onChange: (changes: Partial<NewProjectForm>) => void;
  readonly errors: FormErrors;
}

export function ProjectConfigStep({ data, onChange, errors }: ProjectConfigStepProps) {
  const t = useTexts();
  // The depths offered are those of the chosen LVGL version. Select works with text, so 16 goes in
  // as "16" and comes back through Number; a depth without a translated label shows its bare
  // number.
  return (
    <>
      <SelectedTemplates data={data} />
      <h3>{t('wizard.projectConfig.description')}</h3>
      <ProjectPlaceFields place={data} errors={errors} onChange={onChange} />
      <div className="wizard-display">
        <WizardField label={t('wizard.projectConfig.colorDepth')}>
          <Select
            value={String(data.colorDepth)}
            onChange={(depth) => onChange({ colorDepth: Number(depth) })}
            options={resolveLvglVersion(data.lvglVersion).colorDepths.map((depth) => ({
              value: String(depth),
              label: t(`wizard.projectConfig.colorDepth${depth}`, { defaultValue: String(depth) }),
            }))}
          />
        </WizardField>
        <ResolutionFields data={data} onChange={onChange} />
      </div>
    </>
  );
}
