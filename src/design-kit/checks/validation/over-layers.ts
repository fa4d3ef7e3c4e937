import { placeInside } from '../../../model/geometry/box.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { mainStyle } from '../device/main-style.ts';
import type { TextContext } from '../device/text-context.ts';
import { shownInLayout } from '../layout/layout-widgets.ts';
import type { FoundIssue } from './found-issue.ts';

/**
 * What was added after a dialog and lies over the veil around it. Nobody sees it until the dialog is
 * shown, and then it can still be tapped.
 */
export function findOverLayers(
  tree: WidgetTree,
  { effects }: TextContext,
): readonly Omit<FoundIssue, 'screen'>[] {
  return tree.flatMap((layer, at) => {
    if (!effects.isSwitched(layer.id) || !isVeil(layer)) return [];
    const above = shownInLayout(tree.slice(at + 1)).filter(
      (widget) => !effects.isSwitched(widget.id) && placeInside(widget, layer) !== 'outside',
    );
    const [widget] = above;
    if (!widget) return [];
    const names = above.map(({ varName }) => varName).join(', ');
    return {
      check: 'overlap',
      severity: 'warning',
      widget,
      message: `${names} will lie over ${layer.varName} when that is shown.`,
      hint: `Bring ${layer.varName} to the front: widget_reparent with its id, x=${layer.x} and y=${layer.y}.`,
      details: { other: layer.varName },
    } as const;
  });
}

/** Dims what is below, as the ground of a dialog does. */
export function isVeil(widget: WidgetNode): boolean {
  const opacity = Number(mainStyle(widget, 'bg_opa') ?? 255);
  return widget.type === 'lv_obj' && opacity > 0 && opacity < 255;
}
