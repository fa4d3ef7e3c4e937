import { useState } from 'react';
import { ResizablePane } from '../../controls/resizable-pane.tsx';
import { LeftPanel } from '../../structure/left-panel.tsx';
import { panels } from '../panels.tsx';
import { defaultTreeHeight, leastTreeHeight } from './pane-sizes.ts';
import { DockedPanel } from './panel-places.tsx';

/** What a design is made of, and below it the widgets of the edited screen or component. */
export function LeftColumn() {
  const [treeHeight, setTreeHeight] = useState(defaultTreeHeight);
  return (
    <div className="left-column">
      <LeftPanel />
      <ResizablePane
        sash="top"
        size={treeHeight}
        onResize={(height) => setTreeHeight(Math.max(height, leastTreeHeight))}
      >
        <DockedPanel panel={panels.widgetTree} />
      </ResizablePane>
    </div>
  );
}
