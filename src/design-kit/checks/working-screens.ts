import { McpToolException } from '../../bridge/tool-exception.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';

/** The screens as the user sees them: the one being edited has the widgets of the working tree. */
export function listWorkingScreens(
  { screens }: ProjectDocument,
  activeScreenId: string,
  workingWidgets: WidgetTree,
): readonly Screen[] {
  return screens.map((screen) =>
    screen.id === activeScreenId ? { ...screen, widgets: workingWidgets } : screen,
  );
}

/** An id counts before a name. */
export function requireScreen(screens: readonly Screen[], idOrName: string): Screen {
  const screen =
    screens.find(({ id }) => id === idOrName) ?? screens.find(({ name }) => name === idOrName);
  if (screen) return screen;
  const available = screens.map(({ name }) => name);
  throw new McpToolException({
    code: 'not-found',
    message: `Screen not found: ${idOrName}`,
    hint: `Available screens: ${available.join(', ')}`,
    details: { ref: idOrName, available },
  });
}
