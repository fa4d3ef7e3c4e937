import { clampValue } from '../../base/clamp-value.ts';
import { tidyNumericText } from '../controls/numeric-text.ts';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useCommitOnBlur } from '../controls/use-commit-on-blur.ts';
import { useTexts } from '../i18n/texts.ts';
import {
  newProjectDefaults,
  type NewProjectForm,
  type Resolution,
  resolutionPresets,
} from './new-project-form.ts';
import { WizardField } from './wizard-field.tsx';

export interface ResolutionFieldsProps {
  readonly data: Pick<NewProjectForm, 'resolution' | 'customResolution'>;
  readonly onChange: (changes: Partial<NewProjectForm>) => void;
}

/** A usual display size, or any other. */
export function ResolutionFields({ data, onChange }: ResolutionFieldsProps) {
  const t = useTexts();
  const { resolution, customResolution } = data;
  const choose = (label: string) => {
    const preset = resolutionPresets.find((size) => labelOf(size) === label);
    onChange({ resolution: preset ?? resolution, customResolution: !preset });
  };
  return (
    <>
      <WizardField label={t('wizard.projectConfig.resolution')}>
        <Select
          value={customResolution ? 'custom' : labelOf(resolution)}
          onChange={choose}
          options={[
            ...resolutionPresets.map(labelOf).map((label) => ({ value: label, label })),
            { value: 'custom', label: t('wizard.projectConfig.customResolution') },
          ]}
        />
      </WizardField>
      {customResolution &&
        (['width', 'height'] as const).map((side) => (
          <WizardField key={side} label={t(`wizard.projectConfig.${side}`)}>
            <LengthInput
              value={resolution[side]}
              fallback={newProjectDefaults.resolution[side]}
              onChange={(length) => onChange({ resolution: { ...resolution, [side]: length } })}
            />
          </WizardField>
        ))}
    </>
  );
}

const labelOf = ({ width, height }: Resolution): string => `${width}×${height}`;

const range = { min: 1, max: 4096 };

interface LengthInputProps {
  readonly value: number;
  /** For an emptied field. */
  readonly fallback: number;
  readonly onChange: (length: number) => void;
}

function LengthInput({ value, fallback, onChange }: LengthInputProps) {
  const editing = useCommitOnBlur(String(value), (text) => {
    const length = Math.round(Number(tidyNumericText(text, range)));
    onChange(clampValue(length || fallback, range.min, range.max));
    // What was typed gives way to the length that came of it.
    return false;
  });
  return (
    <Input type="number" {...range} {...editing} value={tidyNumericText(editing.value, range)} />
  );
}
