import { projectDispRes } from '../../model/geometry/display-resolution.ts';
import { type DropContainer, findDropContainer } from '../../model/geometry/drop-container.ts';
import type { Point } from '../../model/geometry/box.ts';
import { pointBefore, transformAt } from '../preview/widget-transform.ts';
import type { DesignState } from '../state/design-state.ts';
import { documentFrame } from '../state/edited-document.ts';
import { textFonts } from '../state/text-fonts.ts';

/** What takes a widget that is dropped at a point of the display; never the widget itself. */
export function containerAt(
  state: DesignState,
  { x, y }: Point,
  excludedId: string | null = null,
): DropContainer | undefined {
  const { widgets, activeSlots, kzProject } = state;
  const frame = documentFrame(state);
  return findDropContainer(
    widgets,
    x,
    y,
    excludedId,
    activeSlots,
    frame.x,
    frame.y,
    projectDispRes(kzProject),
    kzProject?.lvglVersion,
    (widget, corner, point) => pointBefore(transformAt(widget, corner, state), point),
    textFonts(state),
  );
}
