import type { ReactNode } from 'react';
import { FieldLabel } from './field-label.tsx';

export interface PropertyRowProps {
  readonly label: string;
  /** One field, or several that share the width. */
  readonly children: ReactNode;
  /** The field stands under the label and has the whole width: long texts, lists. */
  readonly isStacked?: boolean;
}

/** One line of a panel or dialog: what it is, and the fields to change it. */
export function PropertyRow({ label, children, isStacked = false }: PropertyRowProps) {
  return (
    <div className={isStacked ? 'row stacked' : 'row'}>
      <FieldLabel label={label}>
        <div className="fields">{children}</div>
      </FieldLabel>
    </div>
  );
}
