export const lintRuleIds = [
  'margin',
  'grid',
  'touch-size',
  'touch-gap',
  'contrast',
  'text-fit',
  'cjk-font',
  'glyph',
  'dead-control',
  'type-scale',
  'widget-count',
] as const;

export type LintRule = (typeof lintRuleIds)[number];

/** The rules whose problems can be repaired exactly. */
export const autofixRuleIds = [
  'margin',
  'grid',
  'touch-size',
  'contrast',
  'text-fit',
  'glyph',
] as const satisfies readonly LintRule[];

type AutofixRule = (typeof autofixRuleIds)[number];

/** What a rule says, in words for the AI client. */
export interface LintProblem {
  readonly severity: 'warning' | 'info';
  readonly message: string;
  /** What to do about it. */
  readonly hint: string;
  readonly details?: Readonly<Record<string, unknown>>;
  /** The tool call that repairs it exactly. */
  readonly fix?: LintFix;
}

/** What a certain rule says. A fix that nobody would apply doesn't compile. */
export type ProblemOf<Rule extends LintRule> = Rule extends AutofixRule
  ? LintProblem
  : LintProblem & { readonly fix?: undefined };

export interface LintFix {
  readonly tool: 'widget_update' | 'widget_set_style';
  readonly args: Readonly<Record<string, unknown>>;
}

export interface LintFinding extends LintProblem {
  readonly rule: LintRule;
  /** Absent when the finding is about the whole screen. */
  readonly widget?: { readonly id: string; readonly varName: string };
  /** The screen's name. A component that is checked by itself stands for one. */
  readonly screen: string;
  /** The name of the component that the widget belongs to. */
  readonly component?: string;
}

/** Findings with the same key are the same problem, also after an edit. */
export function lintFindingKey({ rule, widget, screen, details }: LintFinding): string {
  const other = typeof details?.other === 'string' ? details.other : '';
  return `lint:${rule}:${widget?.id ?? screen}:${other}`;
}
