import type { ReactNode } from 'react';
import './mcp-step-section.css';

export interface McpStepSectionProps {
  readonly step?: number;
  readonly title: string;
  readonly description?: string;
  /** Stands at the right end of the heading. */
  readonly action?: ReactNode;
  readonly children: ReactNode;
}

/** A part of a tab, such as one step of several. */
export function McpStepSection({
  step,
  title,
  description,
  action,
  children,
}: McpStepSectionProps) {
  return (
    <section className="mcp-step">
      <header>
        {step !== undefined && <span className="mcp-step-number">{step}</span>}
        <h3>{title}</h3>
        {action}
      </header>
      {description && <p className="muted">{description}</p>}
      {children}
    </section>
  );
}
