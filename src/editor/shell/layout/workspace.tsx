import { ChevronLeft, ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { useTexts, useUiLanguage } from '../../i18n/texts.ts';
import { PropertiesDock } from '../../properties/properties-dock.tsx';
import { useDesign } from '../../state/use-design.ts';
import { CenterPanel } from '../center/center-panel.tsx';
import { BottomPanel } from './bottom-panel.tsx';
import { CollapsiblePane } from './collapsible-pane.tsx';
import { LeftColumn } from './left-column.tsx';
import { collapsiblePanes, defaultBottomHeight, defaultSidePaneWidths } from './pane-sizes.ts';
import './layout.css';

/** The open project: what it consists of, the design, and what is selected. */
export function Workspace() {
  const widths = defaultSidePaneWidths(useUiLanguage());
  return (
    <div className="workspace">
      <SidePane side="left" width={widths.left}>
        <LeftColumn />
      </SidePane>
      <div className="workspace-center">
        <CenterPanel />
        <CollapsiblePane pane={collapsiblePanes.bottom} defaultSize={defaultBottomHeight}>
          <BottomPanel />
        </CollapsiblePane>
      </div>
      <SidePane side="right" width={widths.right}>
        <PropertiesDock />
      </SidePane>
    </div>
  );
}

interface SidePaneProps {
  readonly side: 'left' | 'right';
  readonly width: number;
  readonly children: ReactNode;
}

/** A column at one side. Collapsed, it is a narrow button that brings it back. */
function SidePane({ side, width, children }: SidePaneProps) {
  const t = useTexts();
  const pane = collapsiblePanes[side];
  const isCollapsed = useDesign((state) => state[pane.flag]);
  return (
    <CollapsiblePane pane={pane} defaultSize={width}>
      {isCollapsed ? (
        <button
          type="button"
          className="collapsed-strip"
          title={t('bottomPanel.expand')}
          onClick={pane.toggle}
        >
          {side === 'left' ? <ChevronRight size={16} /> : <ChevronLeft size={16} />}
        </button>
      ) : (
        children
      )}
    </CollapsiblePane>
  );
}
