import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';

export const dropdownContext = () => notBuilt('lv_dropdown');

/** Registers the callback that styles the list when it opens. */
export function emitListStyleRegistration(): string[] {
  return notBuilt('styles of the list of lv_dropdown');
}

/** Those callbacks, for the dropdowns of a screen or a component. */
export const emitDropdownListStyleCallbacks: (
  widgets: WidgetTree,
  build: BuildContext,
) => string[] = (widgets) => {
  const hasDropdown = [...walkWidgets(widgets)].some(({ type }) => type === 'lv_dropdown');
  return hasDropdown ? notBuilt('styles of the list of lv_dropdown') : [];
};
