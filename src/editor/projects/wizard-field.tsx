import type { ReactNode } from 'react';
import { FieldLabel } from '../controls/field-label.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';

export interface WizardFieldProps {
  readonly label: string;
  /** Keeps the project from being made. */
  readonly error?: TextKey;
  /** Shown while there is no error. */
  readonly warning?: TextKey;
  readonly children: ReactNode;
}

/** A field of the new project, with what is wrong with it underneath. */
export function WizardField({ label, error, warning, children }: WizardFieldProps) {
  const t = useTexts();
  const problem = error ?? warning;
  return (
    <div className="wizard-field">
      <FieldLabel label={label}>
        <div className="fields">{children}</div>
      </FieldLabel>
      {problem && (
        <p role="alert" className={error ? 'error' : 'warning'}>
          {t(problem)}
        </p>
      )}
    </div>
  );
}
