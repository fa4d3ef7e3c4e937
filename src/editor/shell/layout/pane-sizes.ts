import type { DesignState } from '../../state/design-state.ts';
import { design } from '../../state/design-store.ts';

export interface CollapsiblePaneDef {
  readonly flag: keyof DesignState & `${string}PanelCollapsed`;
  readonly toggle: () => void;
  /** The edge by which it is resized. */
  readonly sash: 'left' | 'right' | 'top';
  readonly collapsedSize: number;
  /** Dragged to this size or below, it collapses. Dragged above it, it expands. */
  readonly collapseAt: number;
  readonly maxSize: number;
}

export const collapsiblePanes = {
  left: {
    flag: 'leftPanelCollapsed',
    toggle: design.toggleLeftPanelCollapse,
    sash: 'right',
    collapsedSize: 28,
    collapseAt: 80,
    maxSize: 800,
  },
  right: {
    flag: 'rightPanelCollapsed',
    toggle: design.toggleRightPanelCollapse,
    sash: 'left',
    collapsedSize: 28,
    collapseAt: 80,
    maxSize: 800,
  },
  bottom: {
    flag: 'bottomPanelCollapsed',
    toggle: design.toggleBottomPanelCollapse,
    sash: 'top',
    collapsedSize: 40,
    collapseAt: 50,
    maxSize: 9999,
  },
} as const satisfies Record<string, CollapsiblePaneDef>;

export const defaultBottomHeight = 220;
export const defaultTreeHeight = 200;
export const leastTreeHeight = 100;

/** The English texts need more room. */
export function defaultSidePaneWidths(language: string): { left: number; right: number } {
  return language.startsWith('en') ? { left: 310, right: 320 } : { left: 280, right: 280 };
}
