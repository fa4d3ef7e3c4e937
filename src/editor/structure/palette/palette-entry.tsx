import { useDraggable } from '@dnd-kit/core';
import {
  createContext,
  memo,
  type PointerEvent,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useState,
} from 'react';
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

/**
 * Lets the entries inside be dragged. They share one draggable: with every press of the pointer,
 * dnd-kit draws anew whatever has one of its own.
 */
export function DraggableEntries({ children }: { readonly children: ReactNode }) {
  const [pressed, setPressed] = useState<PaletteDrag>();
  const { node, setNodeRef, listeners, isDragging } = useDraggable({
    id: 'palette',
    data: pressed,
  });
  useEffect(() => {
    const entry = node.current;
    if (isDragging) entry?.setAttribute('data-dragged', '');
    return () => entry?.removeAttribute('data-dragged');
  }, [node, isDragging]);
  const press = useCallback(
    (drag: PaletteDrag, event: PointerEvent<HTMLElement>) => {
      setNodeRef(event.currentTarget);
      setPressed(drag);
      listeners?.onPointerDown?.(event);
    },
    [setNodeRef, listeners],
  );
  return <PressEntry value={press}>{children}</PressEntry>;
}

type Press = (drag: PaletteDrag, event: PointerEvent<HTMLElement>) => void;

const PressEntry = createContext<Press>(() => undefined);

export const PaletteItem = memo(function PaletteItem({ def }: { readonly def: WidgetDef }) {
  const t = useTexts();
  const { type, displayName, category, defaultSize } = def;
  return (
    <PaletteEntry
      drag={{ source: 'palette', type }}
      category={category}
      icon={<WidgetTypeIcon type={type} size={iconSize} />}
      label={t(`palette.widgets.${type}`, { defaultValue: displayName })}
      name={type}
      size={defaultSize}
      onAdd={(x, y) => design.addWidget(type, x, y)}
    />
  );
});

interface ComponentPaletteItemProps {
  readonly component: ComponentDef;
  /** A component can't hold an instance, so it waits while one is being edited. */
  readonly disabled: boolean;
}

export const ComponentPaletteItem = memo(function ComponentPaletteItem({
  component,
  disabled,
}: ComponentPaletteItemProps) {
  const { id, name } = component;
  return (
    <PaletteEntry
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
});

interface PaletteEntryProps {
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
  const press = use(PressEntry);
  const add = () => {
    const { x, y } = centredIn(documentFrame(designStore.getState()), size);
    onAdd(x, y);
  };
  return (
    <button
      type="button"
      className="palette-entry"
      data-category={category}
      title={`${t('palette.clickToAdd')} | ${name}  (${size.w}×${size.h})`}
      disabled={disabled}
      onPointerDown={disabled ? undefined : (event) => press(drag, event)}
      onClick={add}
    >
      <span className="palette-tile">{icon}</span>
      <span className="palette-label">{label}</span>
    </button>
  );
}
