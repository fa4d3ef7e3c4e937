import type { ReactNode } from 'react';
import { PropertyRow } from '../../controls/property-row.tsx';
import { ResetButton } from '../reset-button.tsx';
import { useStyleEditing } from './style-editing.ts';

export interface StyleRowProps {
  readonly label: string;
  /** The row is only there where one of them applies. */
  readonly properties: readonly string[];
  /** What goes back together, if more than these. */
  readonly resets?: readonly string[];
  readonly isStacked?: boolean;
  readonly children: ReactNode;
}

export function StyleRow({
  label,
  properties,
  resets = properties,
  isStacked,
  children,
}: StyleRowProps) {
  const { view } = useStyleEditing();
  if (!properties.some((property) => view.applies(property))) return null;
  const { part, state } = view.place;
  return (
    // What is chosen in the window of a field is for the part and state that it was opened in.
    <PropertyRow key={`${part} ${state}`} label={label} isStacked={isStacked}>
      {children}
      <StyleReset properties={resets} />
    </PropertyRow>
  );
}

/** Only there when the widget has values of its own to lose. */
export function StyleReset({ properties }: { readonly properties: readonly string[] }) {
  const { isOverridden, reset, resetTitle } = useStyleEditing();
  if (!isOverridden(properties)) return null;
  return <ResetButton title={resetTitle} onClick={() => reset(properties)} />;
}

export interface StyleSourceProps {
  readonly property: string;
  readonly children: ReactNode;
}

/** Marks a field whose value comes from the default state or from the theme. */
export function StyleSource({ property, children }: StyleSourceProps) {
  const { view } = useStyleEditing();
  return (
    <span className={view.own(property) === undefined ? 'style-source inherited' : 'style-source'}>
      {children}
    </span>
  );
}
