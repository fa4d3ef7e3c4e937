import { type ReactNode, useId } from 'react';
import { FieldLabelId } from './field-label.tsx';

export interface SectionProps {
  readonly caption: ReactNode;
  /** Icon buttons at the right end of the caption. */
  readonly actions?: ReactNode;
  readonly children: ReactNode;
}

/** Rows that belong together, under their caption. */
export function Section({ caption, actions, children }: SectionProps) {
  const id = useId();
  return (
    <section className="section">
      <div className="caption">
        <h3 id={id} className="cut">
          {caption}
        </h3>
        {actions}
      </div>
      <FieldLabelId value={id}>{children}</FieldLabelId>
    </section>
  );
}
