import { useDroppable } from '@dnd-kit/core';
import { Monitor } from 'lucide-react';
import type { Screen } from '../../../model/project/screen.ts';
import { countWidgets } from '../../../model/widgets/widget-tree.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import type { DragPayload } from '../drag/drag-payload.ts';
import { ScreenBadges } from '../screens/screen-badges.tsx';
import { ScreenNameInput } from '../screens/screen-name-input.tsx';
import { TreeRowFrame, type TreeRowProps } from './tree-row-frame.tsx';
import type { RootItem } from './tree-rows.ts';

export interface ScreenTreeRootProps extends TreeRowProps<RootItem> {
  readonly name: string;
}

/** The row of the edited screen or component, with all others below it. */
export function ScreenTreeRoot({
  item: { documentId, widgets },
  row,
  top,
  name,
  isRenamed,
  onToggle,
  onRename,
  onRenamed,
  onContextMenu,
}: ScreenTreeRootProps) {
  const isComponent = useDesign((state) => state.activeComponentId !== null);
  const isInitial = useDesign(({ kzProject }) => kzProject?.screens[0]?.id === documentId);
  const isSelected = useDesign((state) => state.selectedScreenId === documentId) && !isComponent;
  const data: DragPayload = { source: 'widget-tree-root', screenId: documentId };
  const { setNodeRef } = useDroppable({ id: `widget-tree-drop-root:${documentId}`, data });
  const screen: Pick<Screen, 'id' | 'name'> = { id: documentId, name };
  return (
    <TreeRowFrame
      ref={setNodeRef}
      row={row}
      top={top}
      isSelected={isSelected}
      onToggle={onToggle}
      onClick={() => {
        if (!isComponent) design.selectScreen(documentId);
        onToggle();
      }}
      {...(!isComponent && { onDoubleClick: onRename, onContextMenu })}
    >
      <Monitor size={14} />
      {isRenamed ? (
        <ScreenNameInput screen={screen} onClose={onRenamed} />
      ) : (
        <strong className="cut" title={name}>
          {name}
        </strong>
      )}
      <ScreenBadges isActive isInitial={isInitial} />
      <span className="badge">{countWidgets(widgets)}</span>
    </TreeRowFrame>
  );
}
