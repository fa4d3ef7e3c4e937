/*
 * Defines the commands for zoom, rulers and widget outlines. Apart from the zoom reset, each hands
 * a method of the design store over directly as `run`, so those methods must work without being
 * called on `design`. The two toggles also read their flag from the state in `isChosen`, so they
 * show what the store holds and keep no state of their own.
 */
import { createLucideIcon, Ruler, SquareDashed, ZoomIn, ZoomOut } from 'lucide-react';
import { centreDesign } from '../../canvas/centre-design.ts';
import type { Command } from '../../controls/command.ts';
import { design } from '../../state/design-store.ts';

/** "1:1", which Lucide lacks. */
const ActualSizeIcon = createLucideIcon('actual-size', [
  ['path', { d: 'M3 8l3-2v12M17 8l3-2v12M12 9.5v.01M12 15.5v.01', key: 'digits' }],
]);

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
    icon: <ActualSizeIcon size={16} />,
    // Needs two steps, so it can't pass a store method like its neighbours. The zoom is reset
    // first, so that centring starts from the new scale.
    run() {
      design.zoomReset();
      centreDesign();
    },
  },
  rulers: {
    id: 'view.rulers',
    label: 'toolbar.toggleRulersTooltip',
    icon: <Ruler size={16} />,
    // Takes the flag from the state it is given, the same one that `toggleRulers` is there to
    // flip.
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
