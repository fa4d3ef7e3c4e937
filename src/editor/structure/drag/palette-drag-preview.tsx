import { findComponentById } from '../../../model/components/component-def.ts';
import { WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useWidgetRegistry } from '../../preview/editor-profiles.ts';
import { useDesign } from '../../state/use-design.ts';
import type { PaletteDrag } from './drag-payload.ts';
import './drag.css';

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
