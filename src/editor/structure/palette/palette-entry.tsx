import { useDraggable } from '@dnd-kit/core';
import type { ReactNode } from 'react';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { Size } from '../../../model/geometry/box.ts';
import type { WidgetDef } from '../../../model/widgets/widget-def.ts';
import { componentInstanceType } from '../../../model/widgets/widget-node.ts';
import { ComponentIcon, WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';
import { documentFrame } from '../../state/edited-document.ts';
import { centredIn } from '../../../model/geometry/centred-in.ts';
import type { PaletteDrag } from '../drag/drag-payload.ts';
import type { PaletteCategory } from './palette-entries.ts';

const iconSize = 18;

export function PaletteItem({ def }: { readonly def: WidgetDef }) {
  const t = useTexts();
  const { type, displayName, category, defaultSize } = def;
  return (
    <PaletteEntry
      dragId={`palette-${type}`}
      drag={{ source: 'palette', type }}
      category={category}
      icon={<WidgetTypeIcon type={type} size={iconSize} />}
      label={t(`palette.widgets.${type}`, { defaultValue: displayName })}
      name={type}
      size={defaultSize}
      onAdd={(x, y) => design.addWidget(type, x, y)}
    />
  );
}

interface ComponentPaletteItemProps {
  readonly component: ComponentDef;
  /** A component can't hold an instance, so it waits while one is being edited. */
  readonly disabled: boolean;
}

export function ComponentPaletteItem({ component, disabled }: ComponentPaletteItemProps) {
  const { id, name } = component;
  return (
    <PaletteEntry
      dragId={`palette-component-${id}`}
      drag={{ source: 'palette', type: componentInstanceType, componentId: id }}
      category="custom-components"
      icon={<ComponentIcon size={iconSize} />}
      label={name}
      name={name}
      size={component}
      disabled={disabled}
      onAdd={(x, y) => design.addComponentInstance(id, x, y)}
    />
  );
}

interface PaletteEntryProps {
  readonly dragId: string;
  readonly drag: PaletteDrag;
  readonly category: PaletteCategory;
  readonly icon: ReactNode;
  readonly label: string;
  /** As the tooltip names it. */
  readonly name: string;
  readonly size: Size;
  readonly disabled?: boolean;
  readonly onAdd: (x: number, y: number) => void;
}

/** Dragged, it goes where it is dropped; a click puts it into the middle. */
function PaletteEntry({
  dragId,
  drag,
  category,
  icon,
  label,
  name,
  size,
  disabled = false,
  onAdd,
}: PaletteEntryProps) {
  const t = useTexts();
  const { setNodeRef, listeners, isDragging } = useDraggable({ id: dragId, data: drag, disabled });
  const add = () => {
    const { x, y } = centredIn(documentFrame(designStore.getState()), size);
    onAdd(x, y);
  };
  return (
    <button
      ref={setNodeRef}
      type="button"
      className="palette-entry"
      data-category={category}
      data-dragged={isDragging || undefined}
      title={`${t('palette.clickToAdd')} | ${name}  (${size.w}×${size.h})`}
      disabled={disabled}
      onClick={add}
      {...listeners}
    >
      <span className="palette-tile">{icon}</span>
      <span className="palette-label">{label}</span>
    </button>
  );
}
