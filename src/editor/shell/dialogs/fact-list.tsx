import { Fragment } from 'react';
import './fact-list.css';

export interface Fact {
  readonly label: string;
  readonly value: string;
}

/** What something is, line by line. */
export function FactList({ facts }: { readonly facts: readonly Fact[] }) {
  return (
    <dl className="facts">
      {facts.map(({ label, value }) => (
        <Fragment key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </Fragment>
      ))}
    </dl>
  );
}
