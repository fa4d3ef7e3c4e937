import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { LintFinding } from './lint-finding.ts';

// What is wrong inside of components, in words for a client that sees their instances.

export function inComponent(finding: LintFinding, { name }: ComponentDef): LintFinding {
  return {
    ...finding,
    component: name,
    message: `In component ${name}: ${finding.message}`,
    hint: `${finding.hint} Widget tools reach it while the component is open (component_open).`,
  };
}

/** For what only the instance's own values have brought about. No tool changes these. */
export function inInstance(
  finding: LintFinding,
  { name }: ComponentDef,
  { varName }: WidgetNode,
): LintFinding {
  return {
    ...finding,
    component: name,
    message: `In ${varName}, an instance of component ${name}: ${finding.message}`,
    hint: `${finding.hint} What differs in a single instance can only be changed by the user, in the Properties panel.`,
    fix: undefined,
  };
}

/** All instances of a component show what is wrong in it. */
export function withoutRepeats(findings: readonly LintFinding[]): readonly LintFinding[] {
  const known = new Set<string>();
  return findings.filter(({ component, widget, message }) => {
    if (component === undefined) return true;
    const key = `${widget?.id} ${message}`;
    const isRepeated = known.has(key);
    known.add(key);
    return !isRepeated;
  });
}
