import { ChevronDown, ChevronRight, FolderClosed } from 'lucide-react';
import { type DragEvent, type MouseEvent, useState } from 'react';
import {
  baseTypographyVariant,
  type TypographyBucket,
} from '../../../model/typographies/typography-lookup.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { useFontLabel } from '../../controls/fonts/use-font-label.ts';
import { NameInput } from '../../controls/name-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { typographyUsage } from '../use-usage.ts';

const typographyDragType = 'application/x-kz54-typography-id';

export interface TypographySectionProps {
  readonly section: TypographyBucket;
  readonly isCollapsed: boolean;
  readonly isRenamed: boolean;
  readonly selectedId: string | undefined;
  readonly onToggle: () => void;
  /** Nothing when the name is no longer edited. */
  readonly onRename: (name: string | undefined) => void;
  readonly onSelect: (id: string) => void;
  readonly onTypographyMenu: (event: MouseEvent, typography?: Typography) => void;
  readonly onGroupMenu: (event: MouseEvent, name: string) => void;
}

/** A group with its typographies, which takes others that are dropped on its name. */
export function TypographySection({
  section: { name, items },
  isCollapsed,
  isRenamed,
  selectedId,
  onToggle,
  onRename,
  onSelect,
  onTypographyMenu,
  onGroupMenu,
}: TypographySectionProps) {
  const t = useTexts();
  const [isDropTarget, setIsDropTarget] = useState(false);
  const Chevron = isCollapsed ? ChevronRight : ChevronDown;
  const drop = (event: DragEvent) => {
    event.preventDefault();
    setIsDropTarget(false);
    const id = event.dataTransfer.getData(typographyDragType);
    if (id) design.moveTypographyToGroup(id, name);
  };
  return (
    <section>
      <div
        className="typography-group"
        data-drop-target={isDropTarget || undefined}
        onDragOver={(event) => {
          if (!event.dataTransfer.types.includes(typographyDragType)) return;
          event.preventDefault();
          event.dataTransfer.dropEffect = 'move';
          setIsDropTarget(true);
        }}
        onDragLeave={() => setIsDropTarget(false)}
        onDrop={drop}
        onContextMenu={(event) => name !== undefined && onGroupMenu(event, name)}
      >
        {name !== undefined && isRenamed ? (
          <NameInput
            name={name}
            onRename={(newName) => design.renameTypographyGroup(name, newName)}
            onClose={() => onRename(undefined)}
          />
        ) : (
          <button
            type="button"
            aria-expanded={!isCollapsed}
            onClick={onToggle}
            onDoubleClick={() => onRename(name)}
          >
            <Chevron size={14} />
            <FolderClosed size={14} />
            <span className="cut">{name ?? t('properties.typography.contextMenu.ungrouped')}</span>
            <small>{items.length}</small>
          </button>
        )}
      </div>
      {!isCollapsed &&
        items.map((typography) => (
          <TypographyRow
            key={typography.id}
            typography={typography}
            isSelected={typography.id === selectedId}
            onSelect={onSelect}
            onContextMenu={(event) => onTypographyMenu(event, typography)}
          />
        ))}
    </section>
  );
}

interface TypographyRowProps {
  readonly typography: Typography;
  readonly isSelected: boolean;
  readonly onSelect: (id: string) => void;
  readonly onContextMenu: (event: MouseEvent) => void;
}

function TypographyRow({ typography, isSelected, onSelect, onContextMenu }: TypographyRowProps) {
  const t = useTexts();
  const { id } = typography;
  const base = baseTypographyVariant(typography);
  const font = useFontLabel(base?.fontFile ?? '');
  const count = useDesign((state) => typographyUsage(state).get(id)?.length ?? 0);
  return (
    <button
      type="button"
      draggable
      className="typography-row"
      aria-current={isSelected || undefined}
      onClick={() => onSelect(id)}
      onContextMenu={onContextMenu}
      onDragStart={(event) => {
        event.dataTransfer.setData(typographyDragType, id);
        event.dataTransfer.effectAllowed = 'move';
      }}
    >
      <span className="cut">{id}</span>
      <small title={t('properties.typography.usageCount', { count })}>{count}</small>
      <small className="cut muted" title={base?.fontFile}>
        {font} {base?.size}px
      </small>
    </button>
  );
}
