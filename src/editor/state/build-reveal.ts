import { createStore } from 'zustand/vanilla';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { filterWidgetsDeep } from '../../model/widgets/widget-tree.ts';
import { readStored, writeStored } from './page-storage.ts';

const storageKey = 'kz54-progressive-reveal';

// The whole reveal takes a second and a half.
const stepCount = 10;
const stepMs = 150;

/** Shows the widgets that an assistant has added one after the other. Only the canvas obeys it. */
export interface BuildReveal {
  /** Widgets that aren't shown yet. */
  readonly hiddenIds: ReadonlySet<string>;
  readonly enabled: boolean;
  setEnabled(value: boolean): void;
  start(ids: readonly string[]): void;
  /** Shows all that is left. */
  finish(): void;
}

const none: ReadonlySet<string> = new Set();

let steps: ReturnType<typeof setInterval> | undefined;

export const buildRevealStore = createStore<BuildReveal>((set, get) => ({
  hiddenIds: none,
  enabled: readStored(storageKey) !== 'false',

  setEnabled(enabled) {
    writeStored(storageKey, String(enabled));
    set({ enabled });
    if (!enabled) get().finish();
  },

  start(ids) {
    get().finish();
    if (!get().enabled || ids.length < 2) return;
    const stepSize = Math.ceil(ids.length / stepCount);
    let shownCount = 0;
    const showNext = () => {
      shownCount += stepSize;
      if (shownCount >= ids.length) get().finish();
      else set({ hiddenIds: new Set(ids.slice(shownCount)) });
    };
    steps = setInterval(showNext, stepMs);
    showNext();
  },

  finish() {
    clearInterval(steps);
    if (get().hiddenIds.size > 0) set({ hiddenIds: none });
  },
}));

/** The widgets without those that aren't shown yet. */
export function revealedWidgets(widgets: WidgetTree): WidgetTree {
  const { hiddenIds } = buildRevealStore.getState();
  return hiddenIds.size > 0 ? filterWidgetsDeep(widgets, ({ id }) => !hiddenIds.has(id)) : widgets;
}
