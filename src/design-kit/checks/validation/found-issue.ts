import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { Severity } from '../reports.ts';

export const validationCheckIds = ['names', 'events', 'resources', 'bounds', 'overlap'] as const;

export type ValidationCheck = (typeof validationCheckIds)[number];

/** An issue with the place where it was found. */
export interface FoundIssue {
  readonly check: ValidationCheck;
  readonly severity: Severity;
  readonly screen?: Pick<Screen, 'id' | 'name'>;
  readonly widget?: Pick<WidgetNode, 'id' | 'varName'>;
  /** In words for the AI client, like the hint. */
  readonly message: string;
  readonly hint?: string;
  readonly details?: Readonly<Record<string, unknown>>;
}

/** What all checks look at. */
export interface ValidationContext {
  readonly project: ProjectDocument;
  /** A widget of some screen. */
  readonly placeOf: (
    widgetId: string,
  ) => { readonly widget: WidgetNode; readonly screen: Screen } | undefined;
}

export const quoted = (names: readonly string[]) => names.map((name) => `"${name}"`).join(', ');
