/*
 * Turns selected widgets into a component, and copies a component that exists. Both ways first
 * build one map from old to new widget ids for the whole tree, then apply it to the widgets and to
 * what refers to them, so that actions inside the copy reach the copy's own widgets. A selection
 * is also checked for forbidden types, moved to the origin and freed of keyboard bindings.
 */
import { filterSame } from '../../base/lists.ts';
import { assignEventHandlerNames, mapFreshWidgetIds } from '../events/handler-names.ts';
import { boundKeyboardId } from '../events/keyboard-binding.ts';
import { mapWidgetEvents } from '../events/widget-events.ts';
import { boundsOf, type Box } from '../geometry/box.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { mapWidgetTree, walkWidgets } from '../widgets/widget-tree.ts';
import { isForbiddenInComponent } from './component-contents.ts';
import type { ComponentDef } from './component-def.ts';
import { remapInterfaceWidgetIds } from './component-interface.ts';

export type SelectionToComponentResult =
  | {
      readonly ok: true;
      readonly component: ComponentDef;
      /** The place that the widgets leave free. */
      readonly bounds: Box;
      /**
       * The old ids, with those of nested widgets.
       */
      readonly movedIds: readonly string[];
    }
  | {
      readonly ok: false;
      readonly reason: 'empty' | 'forbidden';
      readonly forbiddenTypes: readonly string[];
    };

/** Makes a component of widgets that are siblings. */
export function selectionToComponent(selection: {
  readonly id: string;
  readonly name: string;
  readonly widgets: WidgetTree;
}): SelectionToComponentResult {
  const { id, name, widgets } = selection;
  if (widgets.length === 0) return { ok: false, reason: 'empty', forbiddenTypes: [] };
  // Children are searched as well, and the set names a type once however often it occurs.
  const types = new Set([...walkWidgets(widgets)].map((widget) => widget.type));
  const forbiddenTypes = [...types].filter(isForbiddenInComponent);
  if (forbiddenTypes.length > 0) return { ok: false, reason: 'forbidden', forbiddenTypes };

  const { x, y, w, h } = boundsOf(widgets);
  // Widgets without width or height would give a component of size 0, so each side is at least 1.
  const bounds = { x, y, w: Math.max(1, w), h: Math.max(1, h) };
  // The map must be complete before any widget is rewritten, since an action may aim at a widget
  // that comes later in the tree.
  const idMap = mapFreshWidgetIds(widgets);
  // Only the top level moves, as children are placed relative to their parent. With bounds at 40,
  // 20, a widget at 150, 20 lands at 110, 0.
  const placed = widgets.map((widget) => ({
    ...widget,
    x: widget.x - x,
    y: widget.y - y,
  }));
  const component = {
    id,
    name,
    w: bounds.w,
    h: bounds.h,
    frameX: x,
    frameY: y,
    widgets: withNewIds(withoutKeyboardBindings(placed), idMap),
  };
  return { ok: true, component, bounds, movedIds: [...idMap.keys()] };
}

/** The copy keeps the ids of its triggers and actions. Its widgets get new ones, or those given. */
export function cloneComponent(
  component: ComponentDef,
  newId: string,
  newName: string,
  givenIds: ReadonlyMap<string, string> = new Map(),
): ComponentDef {
  // Given ids are spread last, so they win over the fresh ones for the same widget.
  const idMap = new Map([...mapFreshWidgetIds(component.widgets), ...givenIds]);
  const widgets = withNewIds(component.widgets, idMap);
  // Triggers and exposed actions name widgets by id, so they need the same map as the tree, or
  // they would still point at the widgets of the source component.
  return remapInterfaceWidgetIds({ ...component, id: newId, name: newName, widgets }, idMap);
}

function withNewIds(widgets: WidgetTree, idMap: ReadonlyMap<string, string>): WidgetTree {
  // An id that the map lacks stays as it is. The map is handed on as well, because the targets of
  // actions change with it: a target among the copied widgets gets its new id, one outside keeps
  // the old.
  return mapWidgetTree(widgets, (widget) =>
    assignEventHandlerNames({ ...widget, id: idMap.get(widget.id) ?? widget.id }, idMap),
  );
}

/** The keyboard stays on the screen, where the code of a component can't name it. */
function withoutKeyboardBindings(widgets: WidgetTree): WidgetTree {
  return mapWidgetEvents(widgets, (events) =>
    filterSame(events, (event) => boundKeyboardId(event) === undefined),
  );
}
