import { mapSame } from '../../base/lists.ts';
import type { WidgetNode, WidgetTree } from './widget-node.ts';

// Every function gives back the same object when nothing changed below it, so that
// "nothing happened" is a comparison and an untouched widget is never drawn again.

/** Parents before children, siblings in drawing order. */
export function* walkWidgets(tree: WidgetTree): Generator<WidgetNode> {
  for (const widget of tree) {
    yield widget;
    if (widget.children.length > 0) yield* walkWidgets(widget.children);
  }
}

export function findWidgetById(tree: WidgetTree, id: string): WidgetNode | undefined {
  for (const widget of tree) {
    if (widget.id === id) return widget;
    const below = findWidgetById(widget.children, id);
    if (below) return below;
  }
  return undefined;
}

/** Replaces every widget by what `change` makes of it; children are mapped after their parent. */
export function mapWidgetTree(
  tree: WidgetTree,
  change: (widget: WidgetNode) => WidgetNode,
): WidgetTree {
  return mapSame(tree, (widget) => {
    const changed = change(widget);
    if (changed.children.length === 0) return changed;
    const children = mapWidgetTree(changed.children, change);
    return children === changed.children ? changed : { ...changed, children };
  });
}

/** Changes one widget and rebuilds only the path that leads to it. */
export function updateWidgetIn(
  tree: WidgetTree,
  id: string,
  change: (widget: WidgetNode) => WidgetNode,
): WidgetTree {
  for (let index = 0; index < tree.length; index++) {
    const widget = tree[index];
    if (widget?.id === id) return replaceAt(tree, index, change(widget));
    if (!widget || widget.children.length === 0) continue;
    const children = updateWidgetIn(widget.children, id, change);
    if (children !== widget.children) return replaceAt(tree, index, { ...widget, children });
  }
  return tree;
}

/** Keeps what `keep` accepts, at every depth. A dropped widget takes all below it along. */
export function filterWidgetsDeep(
  tree: WidgetTree,
  keep: (widget: WidgetNode) => boolean,
): WidgetTree {
  const kept = tree.filter(keep);
  const filtered = mapSame(kept, (widget) => {
    const children = filterWidgetsDeep(widget.children, keep);
    return children === widget.children ? widget : { ...widget, children };
  });
  return kept.length === tree.length && filtered === kept ? tree : filtered;
}

export function collectWidgetIds(tree: WidgetTree): Set<string> {
  return new Set([...walkWidgets(tree)].map((widget) => widget.id));
}

export function collectTreeVarNames(tree: WidgetTree): Set<string> {
  return new Set([...walkWidgets(tree)].map((widget) => widget.varName));
}

export function appendChild(tree: WidgetTree, parentId: string, child: WidgetNode): WidgetTree {
  return updateWidgetIn(tree, parentId, (parent) => ({
    ...parent,
    children: [...parent.children, child],
  }));
}

export function detachWidget(
  tree: WidgetTree,
  id: string,
): { widgets: WidgetTree; detached?: WidgetNode } {
  const detached = findWidgetById(tree, id);
  return detached
    ? { widgets: filterWidgetsDeep(tree, (widget) => widget.id !== id), detached }
    : { widgets: tree };
}

function containsWidget(tree: WidgetTree, id: string): boolean {
  return findWidgetById(tree, id) !== undefined;
}

/** The parent's id; none at the top level; absent when no widget has this id. */
export function findParentId(tree: WidgetTree, id: string): string | null | undefined {
  if (tree.some((widget) => widget.id === id)) return null;
  for (const widget of tree) {
    const found = findParentId(widget.children, id);
    if (found !== undefined) return found ?? widget.id;
  }
  return undefined;
}

export function isSelfOrDescendant(tree: WidgetTree, ancestorId: string, id: string): boolean {
  const ancestor = findWidgetById(tree, ancestorId);
  return ancestor !== undefined && containsWidget([ancestor], id);
}

export function countWidgets(tree: WidgetTree): number {
  return tree.reduce((count, widget) => count + 1 + countWidgets(widget.children), 0);
}

function replaceAt(tree: WidgetTree, index: number, widget: WidgetNode): WidgetTree {
  return widget === tree[index] ? tree : tree.with(index, widget);
}
