import { type ReactNode, useState } from 'react';
import { clampValue } from '../../../base/clamp-value.ts';
import { ResizablePane } from '../../controls/resizable-pane.tsx';
import { useDesign } from '../../state/use-design.ts';
import type { CollapsiblePaneDef } from './pane-sizes.ts';

export interface CollapsiblePaneProps {
  readonly pane: CollapsiblePaneDef;
  readonly defaultSize: number;
  readonly children: ReactNode;
}

export function CollapsiblePane(props: CollapsiblePaneProps) {
  const isCollapsed = useDesign((state) => state[props.pane.flag]);
  // Expanding gives the default size again, whatever the pane had before.
  return <SizedPane key={String(isCollapsed)} {...props} isCollapsed={isCollapsed} />;
}

function SizedPane({
  pane,
  defaultSize,
  isCollapsed,
  children,
}: CollapsiblePaneProps & { readonly isCollapsed: boolean }) {
  const { sash, toggle, collapsedSize, collapseAt, maxSize } = pane;
  const [dragged, setDragged] = useState<number>();
  const size = dragged ?? (isCollapsed ? collapsedSize : defaultSize);
  const settle = () => {
    const collapses = size <= collapseAt;
    if (collapses !== isCollapsed) toggle();
    else if (isCollapsed) setDragged(undefined);
  };
  return (
    <ResizablePane
      sash={sash}
      size={size}
      onResize={(next) => setDragged(clampValue(next, collapsedSize, maxSize))}
      onResizeEnd={settle}
    >
      {children}
    </ResizablePane>
  );
}
