import type { ReactNode } from 'react';
import './template-option.css';

export interface TemplateOptionProps {
  readonly isChosen: boolean;
  readonly onChoose: () => void;
  readonly children: ReactNode;
}

/** Unlike a button it leaves Enter to the wizard, which goes on. */
export function TemplateOption({ isChosen, onChoose, children }: TemplateOptionProps) {
  return (
    <label>
      <input
        type="radio"
        name="template"
        autoFocus={isChosen}
        checked={isChosen}
        onChange={onChoose}
      />
      {children}
    </label>
  );
}
