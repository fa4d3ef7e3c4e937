import { ChevronLeft, ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { CollapsiblePane } from './collapsible-pane.tsx';
import { collapsiblePanes } from './pane-sizes.ts';

export interface SidePaneProps {
  readonly side: 'left' | 'right';
  readonly width: number;
  readonly children: ReactNode;
}

/** Collapsed, it is a narrow button that brings it back. */
export function SidePane({ side, width, children }: SidePaneProps) {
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
