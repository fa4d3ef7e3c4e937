import { Ruler, SquareDashed, ZoomIn, ZoomOut } from 'lucide-react';
import type { Command } from '../../controls/command.ts';
import { design } from '../../state/design-store.ts';

/** How the canvas shows the design. */
export const viewCommands = {
  zoomOut: {
    id: 'view.zoomOut',
    label: 'toolbar.zoomOut',
    icon: <ZoomOut size={16} />,
    run: design.zoomOut,
  },
  zoomIn: {
    id: 'view.zoomIn',
    label: 'toolbar.zoomIn',
    icon: <ZoomIn size={16} />,
    run: design.zoomIn,
  },
  zoomReset: {
    id: 'view.zoomReset',
    label: 'toolbar.zoomReset',
    icon: <small>1:1</small>,
    run: design.zoomReset,
  },
  rulers: {
    id: 'view.rulers',
    label: 'toolbar.toggleRulersTooltip',
    icon: <Ruler size={16} />,
    isChosen: ({ showRulers }) => showRulers,
    run: design.toggleRulers,
  },
  widgetOutlines: {
    id: 'view.widgetOutlines',
    label: 'toolbar.toggleWidgetOutlinesTooltip',
    icon: <SquareDashed size={16} />,
    isChosen: ({ showWidgetOutlines }) => showWidgetOutlines,
    run: design.toggleWidgetOutlines,
  },
} satisfies Record<string, Command>;
