/*
 * Lists the members of the C structs for screens and components, along with the project's macros
 * and the canvas buffers of components. Both kinds of struct get their pointers from
 * pointerMembers. A component placed on a screen is a nested struct there, found by
 * instanceMembers, so its inner widgets stand only in the component's own struct.
 */
import { type ComponentDef, findComponentById } from '../../../model/components/component-def.ts';
import {
  isComponentInstance,
  listComponentInstances,
} from '../../../model/components/component-instances.ts';
import { componentStructType } from '../../../model/components/component-names.ts';
import type { MacroDef } from '../../../model/macros/macro-def.ts';
import { isSystemMacro } from '../../../model/macros/macro-lookup.ts';
import { isDefinableName } from '../../../model/object-ids/c-name.ts';
import { structMembers } from '../../../model/object-ids/struct-members.ts';
import { nameTimerHandles } from '../../../model/object-ids/timer-handles.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { toCLine } from '../c/c-text.ts';
import { vectorFontObjects } from '../fonts/vector/vector-font-code.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';
import { canvasBuffers } from '../widgets/lv_canvas.ts';

/** The structs that hold all objects of the user interface. */
export const uiObjectsFile: FileMaker = (build) => [
  coreFile('generated/ui_objects.h', 'uiObjectsH', buildUiObjectsContext(build), build),
];

function buildUiObjectsContext(build: BuildContext) {
  const { screens, components = [], macros = [] } = build.project;
  // Macros whose names can't be defined in C are left out. The timer handles are named by
  // nameTimerHandles from the screen's name and timers.
  return {
    guard: 'UI_OBJECTS_H',
    vectorFontObjects: vectorFontObjects(build),
    macros: macros
      .filter(({ name }) => isDefinableName(name))
      .map((macro) => ({ name: macro.name, value: effectiveMacroValue(macro) })),
    components: components.map((component) => ({
      structType: componentStructType(component),
      ...pointerMembers(component.widgets, build),
      canvasBuffers: canvasBuffers(component.widgets, build),
    })),
    screens: screens.map(({ name, widgets, timers }) => ({
      name,
      structType: `${name}_t`,
      ...pointerMembers(widgets, build),
      componentFields: instanceMembers(widgets, components),
      timerFields: nameTimerHandles(name, timers).map(({ fieldName }) => fieldName),
    })),
  };
}

/** The objects first, then the handles that charts and meters give out. */
function pointerMembers(widgets: WidgetTree, { version }: BuildContext) {
  // Component instances are skipped because instanceMembers gives them a field of their own type.
  // Which members a widget has depends on the LVGL version.
  const members = [...walkWidgets(widgets)]
    .filter((widget) => !isComponentInstance(widget))
    .flatMap((widget) => structMembers(widget, version.id));
  // Fields of type lv_obj_t need just their name. The others keep their type, since it differs
  // from one handle to the next.
  return {
    fields: members.filter(({ type }) => type === 'lv_obj_t').map(({ name }) => name),
    handleFields: members.filter(({ type }) => type !== 'lv_obj_t'),
  };
}

function instanceMembers(widgets: WidgetTree, components: readonly ComponentDef[]) {
  // The field is called after the instance's varName, so two instances of one component give two
  // fields of the same type. An instance whose component can't be found gets none.
  return listComponentInstances(widgets).flatMap(({ varName, componentId }) => {
    const component = findComponentById(components, componentId);
    return component ? [{ type: componentStructType(component), name: varName }] : [];
  });
}

/** An address that is still unknown gets a value that compiles. */
function effectiveMacroValue(macro: MacroDef): string {
  // A value that isn't empty is used as it is, and an empty macro of the user stays empty. Only an
  // empty system macro is filled in: 0x24000000 if its name ends in _DATA, otherwise 0.
  const value = toCLine(macro.value);
  if (value || !isSystemMacro(macro)) return value;
  return macro.name.endsWith('_DATA') ? '0x24000000' : '0';
}
