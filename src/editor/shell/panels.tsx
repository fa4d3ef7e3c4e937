import type { ComponentType } from 'react';
import type { Point, Size } from '../../model/geometry/box.ts';
import { widgetMenu } from '../canvas/canvas-menus.ts';
import type { WindowLimits } from '../controls/window-placement.ts';
import { EventPanel } from '../events/event-panel.tsx';
import type { TextKey } from '../i18n/texts.ts';
import { ImportReportPanel } from '../import-report/import-report-panel.tsx';
import { LogPanel } from '../log/log-panel.tsx';
import { MacroPanel } from '../macros/macro-panel.tsx';
import { ResourceManagerPanel } from '../resources/resource-manager-panel.tsx';
import { StorageTab } from '../resources/storage/storage-tab.tsx';
import type { BottomTab, PanelState } from '../state/design-state.ts';
import { design } from '../state/design-store.ts';
import { ComponentPanel } from '../structure/components/component-panel.tsx';
import { WidgetPalette } from '../structure/palette/widget-palette.tsx';
import { ScreenPanel } from '../structure/screens/screen-panel.tsx';
import { WidgetTreePanel } from '../structure/tree/widget-tree-panel.tsx';
import { TimersPanel } from '../timers/timers-panel.tsx';
import { TranslationPanel } from '../translations/translation-panel.tsx';

export type PanelDef = PoppablePanel | FixedPanel;

/** Can leave its place for a window of its own. */
export interface PoppablePanel {
  readonly Panel: ComponentType;
  /** The group of the dictionary with its `title`, `popOut`, `dockBack` and `poppedOutHint`. */
  readonly texts:
    'palette' | 'widgetTree' | 'layer' | 'log' | 'event' | 'resource' | 'i18nPanel' | 'macroPanel';
  readonly popOut: PopOut;
}

export interface FixedPanel {
  readonly Panel: ComponentType;
  readonly title: TextKey;
  readonly texts?: undefined;
  readonly popOut?: undefined;
}

export interface PopOut {
  readonly flag: keyof PanelState & `is${string}PoppedOut`;
  readonly toggle: () => void;
  readonly start: Point & Size;
  readonly limits: WindowLimits;
}

const sideLimits = { minHeight: 160, maxHeightRatio: 0.9 };
const bottomLimits = { minWidth: 400, minHeight: 200, maxWidthRatio: 0.8, maxHeightRatio: 0.7 };
const tableLimits = { minHeight: 240, maxWidthRatio: 0.9, maxHeightRatio: 0.8 };

export const panels = {
  palette: {
    Panel: WidgetPalette,
    texts: 'palette',
    popOut: {
      flag: 'isPalettePoppedOut',
      toggle: design.togglePalettePopOut,
      start: { x: 16, y: 80, w: 300, h: 480 },
      limits: { ...sideLimits, minWidth: 250, maxWidth: 520 },
    },
  },
  widgetTree: {
    Panel: () => <WidgetTreePanel widgetMenu={widgetMenu} />,
    texts: 'widgetTree',
    popOut: {
      flag: 'isWidgetTreePoppedOut',
      toggle: design.toggleWidgetTreePopOut,
      start: { x: 290, y: 80, w: 250, h: 400 },
      limits: { ...sideLimits, minWidth: 200, maxWidth: 600 },
    },
  },
  screen: {
    Panel: ScreenPanel,
    texts: 'layer',
    popOut: {
      flag: 'isScreenPoppedOut',
      toggle: design.toggleScreenPopOut,
      start: { x: 330, y: 100, w: 300, h: 420 },
      limits: { ...sideLimits, minWidth: 220, maxWidth: 700 },
    },
  },
  log: {
    Panel: LogPanel,
    texts: 'log',
    popOut: {
      flag: 'isLogPoppedOut',
      toggle: design.toggleLogPopOut,
      start: { x: 200, y: 100, w: 600, h: 350 },
      limits: bottomLimits,
    },
  },
  event: {
    Panel: EventPanel,
    texts: 'event',
    popOut: {
      flag: 'isEventPoppedOut',
      toggle: design.toggleEventPopOut,
      start: { x: 200, y: 100, w: 600, h: 350 },
      limits: bottomLimits,
    },
  },
  resource: {
    Panel: ResourceManagerPanel,
    texts: 'resource',
    popOut: {
      flag: 'isResourcePoppedOut',
      toggle: design.toggleResourcePopOut,
      start: { x: 200, y: 100, w: 600, h: 350 },
      limits: bottomLimits,
    },
  },
  i18n: {
    Panel: TranslationPanel,
    texts: 'i18nPanel',
    popOut: {
      flag: 'isI18nPoppedOut',
      toggle: design.toggleI18nPopOut,
      start: { x: 180, y: 90, w: 900, h: 420 },
      limits: { ...tableLimits, minWidth: 520 },
    },
  },
  macro: {
    Panel: MacroPanel,
    texts: 'macroPanel',
    popOut: {
      flag: 'isMacroPoppedOut',
      toggle: design.toggleMacroPopOut,
      start: { x: 220, y: 110, w: 760, h: 420 },
      limits: { ...tableLimits, minWidth: 480 },
    },
  },
  component: { Panel: ComponentPanel, title: 'component.title' },
  storage: { Panel: StorageTab, title: 'properties.tabStorage' },
  timers: { Panel: TimersPanel, title: 'timersPanel.title' },
  importReport: { Panel: ImportReportPanel, title: 'importReportPanel.title' },
} as const satisfies Record<string, PanelDef>;

/** The panels below the canvas, from left to right. */
export const bottomTabs: Readonly<Record<BottomTab, PanelDef>> = {
  log: panels.log,
  event: panels.event,
  resource: panels.resource,
  i18n: panels.i18n,
  macro: panels.macro,
  storage: panels.storage,
  timers: panels.timers,
  importReport: panels.importReport,
};
