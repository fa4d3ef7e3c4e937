import { InstanceChildRow } from './instance-child-row.tsx';
import { ScreenTreeRoot } from './screen-tree-root.tsx';
import { SlotTreeRow } from './slot-tree-row.tsx';
import type { TreeRowBaseProps } from './tree-row-frame.tsx';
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
