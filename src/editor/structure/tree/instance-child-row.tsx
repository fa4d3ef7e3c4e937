import { countOverrideEntries } from '../../../model/components/instance-overrides.ts';
import { WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useDesign } from '../../state/use-design.ts';
import { TreeRowFrame, type TreeRowProps } from './tree-row-frame.tsx';
import type { InnerItem } from './tree-rows.ts';
import { selectedRowKey, selectItem } from './tree-selection.ts';
import { useTypeName } from '../../controls/use-type-name.ts';

/** A widget of a component, as one of its instances has it. */
export function InstanceChildRow({ item, row, top, onToggle }: TreeRowProps<InnerItem>) {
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
