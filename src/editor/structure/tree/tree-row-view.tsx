import { File, Monitor } from 'lucide-react';
import { countOverrideEntries } from '../../../model/components/instance-overrides.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { countWidgets } from '../../../model/widgets/widget-tree.ts';
import { useTypeName } from '../../controls/use-type-name.ts';
import { WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { ScreenBadges } from '../screens/screen-badges.tsx';
import { ScreenNameInput } from '../screens/screen-name-input.tsx';
import { type TreeRowBaseProps, TreeRowFrame, type TreeRowProps } from './tree-row-frame.tsx';
import type { InnerItem, PageItem, RootItem } from './tree-rows.ts';
import { selectedRowKey, selectItem } from './tree-selection.ts';
import { WidgetTreeRow } from './widget-tree-row.tsx';

export interface TreeRowViewProps extends TreeRowBaseProps {
  readonly documentName: string;
}

export function TreeRowView({ documentName, ...props }: TreeRowViewProps) {
  const { item } = props.row;
  switch (item.kind) {
    case 'root':
      return <ScreenTreeRoot {...props} item={item} name={documentName} />;
    case 'widget':
      return <WidgetTreeRow {...props} item={item} />;
    case 'page':
      return <SlotTreeRow {...props} item={item} />;
    case 'inner':
      return <InstanceChildRow {...props} item={item} />;
  }
}

interface ScreenTreeRootProps extends TreeRowProps<RootItem> {
  readonly name: string;
}

/** The row of the edited screen or component, with all others below it. */
function ScreenTreeRoot({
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
  const screen: Pick<Screen, 'id' | 'name'> = { id: documentId, name };
  return (
    <TreeRowFrame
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

/** A widget of a component, as one of its instances has it. */
function InstanceChildRow({ item, row, top, onToggle }: TreeRowProps<InnerItem>) {
  const { key, instance, widget } = item;
  const isSelected = useDesign((state) => selectedRowKey(state) === key);
  const typeName = useTypeName(widget.type);
  const isOverridden = countOverrideEntries(instance.componentOverrides?.[widget.id]) > 0;
  return (
    <TreeRowFrame
      row={row}
      top={top}
      isSelected={isSelected}
      onToggle={onToggle}
      onClick={() => selectItem(item)}
    >
      <span className="tree-label inner">
        <WidgetTypeIcon type={widget.type} size={14} />
        <span className="cut">
          {typeName} <span className="muted">{widget.varName}</span>
        </span>
        {isOverridden && <i className="tree-mark" />}
      </span>
    </TreeRowFrame>
  );
}

/** One page of a tab view, tile view or menu. */
function SlotTreeRow({ item, row, top, onToggle }: TreeRowProps<PageItem>) {
  const { container, slot, name } = item;
  const page = `${container.id}#${slot}`;
  const isSelected = useDesign((state) => state.selectedSlot === page);
  return (
    <TreeRowFrame
      row={row}
      top={top}
      isSelected={isSelected}
      onToggle={onToggle}
      onClick={() => selectItem(item)}
    >
      <File size={14} />
      <i className="cut" title={name}>
        {name}
      </i>
    </TreeRowFrame>
  );
}
