import { createContext, type ReactNode, use, useId } from 'react';

/** The id of the text that names the fields inside, unless something nearer does. */
export const FieldLabelId = createContext<string | undefined>(undefined);

/** A text that names every field inside, for the eye and for screen readers. */
export function FieldLabel({ label, children }: { label: ReactNode; children: ReactNode }) {
  const id = useId();
  return (
    <>
      <span id={id} className="field-label" title={typeof label === 'string' ? label : undefined}>
        {label}
      </span>
      <FieldLabelId value={id}>{children}</FieldLabelId>
    </>
  );
}

export interface FieldName {
  /** Where nothing beside the field says what it is for. */
  readonly 'aria-label'?: string;
}

/** What a field puts on its element to carry its own name, or else that of its row. */
export function useFieldName(ownName?: string, innerLabelId?: string) {
  const rowId = use(FieldLabelId);
  if (ownName) return { 'aria-label': ownName };
  return { 'aria-labelledby': [rowId, innerLabelId].filter(Boolean).join(' ') || undefined };
}
