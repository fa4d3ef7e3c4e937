import { useUiLanguage } from '../../i18n/texts.ts';
import { PropertiesDock } from '../../properties/properties-dock.tsx';
import { CenterPanel } from '../center/center-panel.tsx';
import { BottomPanel } from './bottom-panel.tsx';
import { CollapsiblePane } from './collapsible-pane.tsx';
import { LeftColumn } from './left-column.tsx';
import { collapsiblePanes, defaultBottomHeight, defaultSidePaneWidths } from './pane-sizes.ts';
import { SidePane } from './side-pane.tsx';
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
