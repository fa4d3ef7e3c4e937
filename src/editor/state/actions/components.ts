import { changeFields, patchFields } from '../../../base/change-fields.ts';
import { newId } from '../../../base/ids.ts';
import { cloneComponent } from '../../../model/components/component-copies.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import { listComponentInstances } from '../../../model/components/component-instances.ts';
import {
  componentNameProblem,
  isComponentNameTaken,
  nextComponentName,
} from '../../../model/components/component-names.ts';
import { defaultInnerBox } from '../../../model/components/default-inner-box.ts';
import { removeOrDetachInstances } from '../../../model/components/detached-widgets.ts';
import { componentFrameRect, sameFrameBox } from '../../../model/geometry/component-frame.ts';
import { t } from '../../i18n/texts.ts';
import type { Answered } from '../action.ts';
import { editComponent, findComponent, fitFrame, withInstanceSize } from '../component-edits.ts';
import { editDesign } from '../design-edits.ts';
import type { DesignState } from '../design-state.ts';
import { displaySize } from '../edited-document.ts';
import { absentWhenEmpty, editProject, mapScreenWidgets, withNewUsage } from '../project-edits.ts';
import { nothingSelected } from '../selected-widgets.ts';
import { pushHistory } from '../undo/undo-history.ts';
import type { EditOptions } from '../undo/working-tree.ts';
import { dropBindingsTo } from '../widget-references.ts';
import { closeComponent, openComponent } from './document-switching.ts';
import { addLog } from './log.ts';

/** Answers the id of the new component; nothing without a project. */
export function addComponent(
  state: DesignState,
  { openForEdit = false }: { readonly openForEdit?: boolean } = {},
): Answered<string | undefined> {
  if (!state.kzProject) return { state, answer: undefined };
  const { x: frameX, y: frameY, w, h } = defaultInnerBox(displaySize(state));
  const id = newId();
  const name = nextComponentName(state.kzProject.components ?? []);
  const added = withComponent(state, { id, name, w, h, frameX, frameY, widgets: [] });
  const logged = addLog(added, t('logs.component.created', { name }));
  return { state: openForEdit ? openComponent(logged, id) : logged, answer: id };
}

/** Answers the id of the copy; nothing when there is no such component. */
export function duplicateComponent(state: DesignState, id: string): Answered<string | undefined> {
  const component = findComponent(state, id);
  if (!component) return { state, answer: undefined };
  const components = state.kzProject?.components ?? [];
  const copyName = `${component.name}_copy`;
  const name = isComponentNameTaken(copyName, components)
    ? nextComponentName(components, copyName)
    : copyName;
  const copy = cloneComponent(component, newId(), name);
  const duplicated = withComponent(state, copy);
  return { state: addLog(duplicated, t('logs.component.duplicated', { name })), answer: copy.id };
}

/** Answers whether the component has the name now. */
export function renameComponent(
  state: DesignState,
  id: string,
  newName: string,
): Answered<boolean> {
  const component = findComponent(state, id);
  const name = newName.trim();
  if (!component || name === component.name) return { state, answer: component !== undefined };
  const others = state.kzProject?.components?.filter((other) => other.id !== id) ?? [];
  const problem = componentNameProblem(name, others);
  if (problem) {
    return {
      state: addLog(state, t(`logs.component.${problem}`, { name }), 'warn'),
      answer: false,
    };
  }
  const renamed = editComponent(state, id, (present) => ({ ...present, name }));
  const text = t('logs.component.renamed', { from: component.name, to: name });
  return { state: addLog(renamed, text), answer: true };
}

export function updateComponent(
  state: DesignState,
  id: string,
  patch: Partial<ComponentDef>,
  { mergeKey }: EditOptions = {},
): DesignState {
  const component = findComponent(state, id);
  if (!component) return state;
  const updated = patchComponent(state, component, patch);
  if (updated === component) return state;
  const isUndoable = patchFields(updated, { name: component.name }) !== component;
  const recorded = isUndoable ? pushHistory(state, { components: [component] }, mergeKey) : state;
  const isResized = updated.w !== component.w || updated.h !== component.h;
  const resized = isResized ? withInstanceSize(recorded, updated) : recorded;
  return withNewUsage(editComponent(resized, id, () => updated));
}

function patchComponent(
  state: DesignState,
  component: ComponentDef,
  patch: Partial<ComponentDef>,
): ComponentDef {
  const withoutEmpty = changeFields(patch, { triggers: absentWhenEmpty, actions: absentWhenEmpty });
  const patched = patchFields(component, withoutEmpty);
  const isSameFrame = sameFrameBox(componentFrameRect(patched), componentFrameRect(component));
  return isSameFrame ? patched : fitFrame(patched, displaySize(state), component);
}

/** Detached instances keep their ids, and with them all that aims at them. */
export function deleteComponent(
  state: DesignState,
  id: string,
  mode: 'remove' | 'detach',
): DesignState {
  const component = findComponent(state, id);
  if (!component) return state;
  const closed = id === state.activeComponentId ? closeComponent(state) : state;
  const deleted = editDesign(closed, (project) => {
    const instances = project.screens.flatMap(({ widgets }) => listComponentInstances(widgets, id));
    const goneIds = new Set(mode === 'remove' ? instances.map((instance) => instance.id) : []);
    return {
      ...mapScreenWidgets(project, (tree) =>
        dropBindingsTo(removeOrDetachInstances(tree, component, mode), goneIds),
      ),
      components: project.components?.filter((other) => other.id !== id),
    };
  });
  const text = t('logs.component.deleted', { name: component.name });
  return addLog({ ...deleted, ...nothingSelected }, text);
}

function withComponent(state: DesignState, component: ComponentDef): DesignState {
  return editProject(state, (project) => ({
    ...project,
    components: [...(project.components ?? []), component],
  }));
}
