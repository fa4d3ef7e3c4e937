import { Folder } from 'lucide-react';
import { useRef } from 'react';
import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import { hasNonAsciiChars } from '../state/has-non-ascii-chars.ts';
import type { FormErrors, NewProjectForm } from './new-project-form.ts';
import { ResolutionFields } from './resolution-fields.tsx';
import { SelectedTemplates } from './selected-templates.tsx';
import { WizardField } from './wizard-field.tsx';

export interface ProjectConfigStepProps {
  readonly data: NewProjectForm;
  readonly onChange: (changes: Partial<NewProjectForm>) => void;
  readonly errors: FormErrors;
}

export function ProjectConfigStep({ data, onChange, errors }: ProjectConfigStepProps) {
  const t = useTexts();
  const pathField = useRef<HTMLInputElement>(null);
  const browse = async () => {
    const projectPath = await hostApi()?.selectFolder().catch(console.error);
    if (!projectPath) return;
    onChange({ projectPath });
    // Enter goes on from here. On the button it would ask again.
    pathField.current?.focus();
  };
  return (
    <>
      <SelectedTemplates data={data} />
      <h3>{t('wizard.projectConfig.description')}</h3>
      <WizardField label={t('wizard.projectConfig.projectName')} error={errors.projectName}>
        <Input
          autoFocus
          placeholder={t('wizard.projectConfig.projectNamePlaceholder')}
          value={data.projectName}
          aria-invalid={errors.projectName !== undefined}
          onChange={(event) => onChange({ projectName: event.target.value })}
        />
      </WizardField>
      <WizardField
        label={t('wizard.projectConfig.projectPath')}
        error={errors.projectPath}
        warning={
          hasNonAsciiChars(data.projectPath)
            ? 'wizard.projectConfig.validation.nonAsciiPathWarning'
            : undefined
        }
      >
        <Input
          ref={pathField}
          readOnly
          tabIndex={-1}
          placeholder={t('wizard.projectConfig.projectPathPlaceholder')}
          title={data.projectPath}
          value={data.projectPath}
          aria-invalid={errors.projectPath !== undefined}
        />
        <button type="button" className="btn" onClick={() => void browse()}>
          <Folder size={14} />
          {t('wizard.projectConfig.browse')}
        </button>
      </WizardField>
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
