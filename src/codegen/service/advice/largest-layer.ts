/*
 * Finds the widget that needs the largest layer to be drawn. The handlers are read first, for the
 * widgets that an animation zooms. Then each widget on the screens and in the components is given
 * a size from its area and styles, and the largest above 0 is returned.
 */
import { listScreensAndComponents } from '../../../model/components/component-documents.ts';
import { targetWidgetIdOf } from '../../../model/events/event-action.ts';
import { listHandlers } from '../../../model/events/handlers.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { animatesZoom } from '../../core/events/animations.ts';
import type { LayerMemory } from '../../core/lvgl-profile.ts';

interface Layer {
  /** The screen and the widget. */
  readonly location: string;
  /**
   * In bytes, not yet rounded to KB.
   */
  readonly bytes: number;
}

/** Where memory doesn't suffice for it, the widget isn't drawn. */
export function largestLayer(project: ProjectDocument, memory: LayerMemory): Layer | undefined {
  const widgets = listScreensAndComponents(project).flatMap((screen) =>
    [...walkWidgets(screen.widgets)].map((widget) => ({ screenName: screen.name, widget })),
  );
  const actions = listHandlers(project).flatMap((handler) => handler.actions);
  // Collected by id, as the action that zooms may sit on quite another widget than its target.
  const zoomedIds = new Set(actions.filter(animatesZoom).map(targetWidgetIdOf));
  const bytesPerPixel = memory.bytesPerPixel(project.display.colorDepth);
  const bytesOf = (widget: WidgetNode): number => {
    const pixelBytes = widget.w * widget.h * bytesPerPixel;
    // A transformed widget needs its whole area: 200 * 100 pixels of 4 bytes take 80000. This
    // comes first, so that the strip below can't lower it.
    if (zoomedIds.has(widget.id) || differsFrom(noTransform, widget)) return pixelBytes;
    return differsFrom(noEffect, widget) ? Math.min(pixelBytes, memory.stripBytes) : 0;
  };
  // Gives undefined when no widget needs a layer.
  return widgets
    .map(({ screenName, widget }) => ({
      location: `${screenName}/${widget.varName}`,
      bytes: bytesOf(widget),
    }))
    .filter(({ bytes }) => bytes > 0)
    .sort((a, b) => b.bytes - a.bytes)[0];
}

const noTransform = { transform_zoom: 256, transform_angle: 0 };
const noEffect = { clip_corner: false, opa_layered: 255, blend_mode: 'NORMAL' };

function differsFrom(
  look: Readonly<Partial<Record<string, StyleValue>>>,
  { styleChanges = [] }: WidgetNode,
): boolean {
  // Looks at every state, but just at the main part and the properties named in the look.
  return styleChanges.some(
    ({ part, property, value }) => part === 'main' && property in look && value !== look[property],
  );
}
