/*
 * Offers the selectable LVGL versions as one group of radio buttons. It keeps no state: the choice
 * comes in as value and goes out through onChange, and the parent must pass the new value back for
 * the mark to move.
 */
import { CircleCheck } from 'lucide-react';
import { visibleLvglVersions } from '../../model/lvgl/versions.ts';
import { useTexts } from '../i18n/texts.ts';
import './lvgl-version-step.css';

export interface LvglVersionStepProps {
  readonly value: string;
  /** The chosen example decides. */
  readonly isLocked: boolean;
  /**
   * Gets the id alone; what else in the form has to change with the version is up to the caller.
   */
  readonly onChange: (versionId: string) => void;
}

export function LvglVersionStep({ value, isLocked, onChange }: LvglVersionStepProps) {
  const t = useTexts();
  // Disabling the fieldset disables every radio button in it, so a locked step still shows the
  // version but can't report another.
  return (
    <fieldset className="lvgl-versions" disabled={isLocked}>
      <legend>
        {t(isLocked ? 'wizard.lvglVersion.lockedByExample' : 'wizard.lvglVersion.description')}
      </legend>
      {visibleLvglVersions.map(({ id }) => (
        <label key={id} className="lvgl-version">
          <input
            type="radio"
            name="lvgl-version"
            autoFocus={id === value}
            checked={id === value}
            onChange={() => onChange(id)}
          />
          <span>LVGL</span>
          <CircleCheck size={20} aria-hidden />
          <strong>{id}</strong>
        </label>
      ))}
    </fieldset>
  );
}
