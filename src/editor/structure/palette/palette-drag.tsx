import type { PointerEvent } from 'react';
import { findComponentById } from '../../../model/components/component-def.ts';
import type { Point } from '../../../model/geometry/box.ts';
import { clientToDisplayPoint } from '../../../model/geometry/pointer.ts';
import { containerAt } from '../../controls/container-at.ts';
import { dragItem, type Drop } from '../../controls/drag-item.ts';
import { findWidgetOverlay } from '../../controls/find-widget-overlay.ts';
import { WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useWidgetRegistry } from '../../preview/editor-profiles.ts';
import { design, designStore } from '../../state/design-store.ts';
import { displaySize, documentFrame } from '../../state/edited-document.ts';
import { useDesign } from '../../state/use-design.ts';

/** What an entry of the palette puts onto the canvas. */
export interface PaletteDrag {
  readonly type: string;
  /** For an instance of a component. */
  readonly componentId?: string;
}

/** `onPicture` gets the place of a `PaletteDragPreview` while there is one. */
export function startPaletteDrag(
  press: PointerEvent<HTMLElement>,
  drag: PaletteDrag,
  onPicture: (place: HTMLElement | undefined) => void,
): void {
  dragItem(press, {
    findDrop: (under, pointer) => findCanvasDrop(under, pointer, drag),
    onPicture,
  });
}

/** Adds a widget or an instance whose top left corner is at the pointer. */
function findCanvasDrop(
  under: Element,
  pointer: Point,
  { type, componentId }: PaletteDrag,
): Drop | undefined {
  const canvas = under.closest('.canvas-viewport');
  const stage = canvas?.querySelector('[data-canvas-frame]')?.getBoundingClientRect();
  if (!canvas || !stage) return undefined;
  const state = designStore.getState();
  const spot = clientToDisplayPoint(pointer, stage, displaySize(state).w);
  const container = containerAt(state, spot);
  return {
    marked: [canvas, container ? findWidgetOverlay(container.id) : null],
    carryOut() {
      const frame = documentFrame(state);
      const x = Math.round(spot.x - (container?.originX ?? frame.x));
      const y = Math.round(spot.y - (container?.originY ?? frame.y));
      if (componentId === undefined) design.addWidget(type, x, y, container?.id);
      else design.addComponentInstance(componentId, x, y, container?.id);
    },
  };
}

/** A box as large as what is being dragged will be on the canvas. */
export function PaletteDragPreview({ type, componentId }: PaletteDrag) {
  const t = useTexts();
  const zoom = useDesign((state) => state.canvasZoom) / 100;
  const component = useDesign(({ kzProject }) =>
    findComponentById(kzProject?.components, componentId),
  );
  const def = useWidgetRegistry().findByType(type);
  const size = component ?? def?.defaultSize;
  if (!size) return null;

  const width = Math.max(1, Math.round(size.w * zoom));
  const height = Math.max(1, Math.round(size.h * zoom));
  const iconSize = Math.max(14, Math.min(28, Math.round(Math.min(width, height) * 0.45)));
  const hasRoomForLabel = height >= 34 && width >= 52;
  const label = component?.name ?? t(`palette.widgets.${type}`, { defaultValue: type });
  return (
    <div className="drag-preview" style={{ width, height }}>
      <WidgetTypeIcon type={type} size={iconSize} />
      {hasRoomForLabel && <span className="cut">{label}</span>}
    </div>
  );
}
