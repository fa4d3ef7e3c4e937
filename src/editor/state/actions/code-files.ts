import { type CodeTabsEvent, reduceCodeTabs } from '../code-tabs.ts';
import type { DesignState } from '../design-state.ts';
import { withFields } from '../state-fields.ts';

export function changeCodeTabs(state: DesignState, event: CodeTabsEvent): DesignState {
  return withFields(state, { codeTabs: reduceCodeTabs(state.codeTabs, event) });
}
