import { patchFields } from '../../../base/change-fields.ts';
import { type CodeTabsEvent, reduceCodeTabs } from '../code-tabs.ts';
import type { DesignState } from '../design-state.ts';

export function changeCodeTabs(state: DesignState, event: CodeTabsEvent): DesignState {
  return patchFields(state, { codeTabs: reduceCodeTabs(state.codeTabs, event) });
}
