import { mapSame } from '../../base/lists.ts';
import { type ComponentDef, findComponentById } from '../../model/components/component-def.ts';
import type { Box, Size } from '../../model/geometry/box.ts';
import { componentFrameRect } from '../../model/geometry/component-frame.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import type { DesignState } from './design-state.ts';

/** The project with the working tree written back into the screen or component it belongs to. */
export function projectWithWorkingTree(state: DesignState): ProjectDocument | null {
  const { kzProject, activeScreenId, activeComponentId, widgets } = state;
  if (!kzProject) return null;
  if (activeComponentId === null) {
    const screens = withDocumentTree(kzProject.screens, activeScreenId, widgets);
    return screens === kzProject.screens ? kzProject : { ...kzProject, screens };
  }
  const components = withDocumentTree(kzProject.components ?? [], activeComponentId, widgets);
  return components === kzProject.components ? kzProject : { ...kzProject, components };
}

function withDocumentTree<Document extends Screen | ComponentDef>(
  documents: readonly Document[],
  id: string,
  widgets: WidgetTree,
): readonly Document[] {
  return mapSame(documents, (document) =>
    document.id === id && document.widgets !== widgets ? { ...document, widgets } : document,
  );
}

/** Empty without a project. */
export function activeDocumentName(state: DesignState): string {
  const screen = state.kzProject?.screens.find(({ id }) => id === state.activeScreenId);
  return (activeComponent(state) ?? screen)?.name ?? '';
}

export function displaySize({ kzProject, project }: DesignState): Size {
  return kzProject
    ? { w: kzProject.display.width, h: kzProject.display.height }
    : { w: project.screenW, h: project.screenH };
}

/** Where the edited document lies on the stage. */
export function documentFrame(state: DesignState): Box {
  const component = activeComponent(state);
  return component ? componentFrameRect(component) : { x: 0, y: 0, ...displaySize(state) };
}

function activeComponent({ kzProject, activeComponentId }: DesignState): ComponentDef | undefined {
  return findComponentById(kzProject?.components, activeComponentId ?? undefined);
}
