import { nowMs } from '../../../base/clock.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { McpTheme } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import type { DesignState } from '../design-state.ts';

/** What one undo step brings back. The trees are immutable, so an entry only refers to them. */
export interface HistoryEntry {
  readonly widgets?: WidgetTree;
  readonly typography?: TypographySnapshot;
  readonly timers?: TimersSnapshot;
  /** With them come their backgrounds, flags and events. Whatever else they have stays. */
  readonly screens?: readonly Screen[];
  /** With them come their frames, backgrounds, triggers and actions. */
  readonly components?: readonly ComponentDef[];
  readonly textKeys?: TextKeysSnapshot;
  /** Tells the step of an operation from those that it makes on its way. */
  readonly operationId?: string;
}

export interface TypographySnapshot {
  readonly typographies?: readonly Typography[];
  readonly typographyGroups?: readonly string[];
  /** Which theme they are from. */
  readonly mcpTheme?: McpTheme;
}

export interface TimersSnapshot {
  readonly screens: Readonly<Record<string, readonly TimerDef[] | undefined>>;
  readonly global?: readonly TimerDef[];
}

/** The translation keys of a widget on a screen that was not being edited. */
export interface TextKeysSnapshot {
  readonly screenId: string;
  /** The cut widgets alone, so that renaming a key reaches them like every other one. */
  readonly widgets: WidgetTree;
}

/** The last push under a merge key. */
export interface HistoryMerge {
  readonly key: string;
  readonly atMs: number;
  /** The list that push produced; another list means that something else happened since. */
  readonly past: readonly HistoryEntry[];
}

/** A document that has just been loaded has nothing to undo. */
export const noHistory = { past: [], future: [], historyMerge: null };

export const historyLimit = 100;

// Long enough that dragging a slider is one undo step, short enough that two clicks are two.
const mergeWindowMs = 800;

/** A step of its own. The list may grow over its limit until the next capped push. */
export function pushPlain(state: DesignState, entry: HistoryEntry): DesignState {
  return { ...state, past: [...state.past, entry], future: [] };
}

/** Under a merge key, a burst of edits stays one step, however long it lasts. */
export function pushHistory(
  state: DesignState,
  entry: HistoryEntry,
  mergeKey?: string,
): DesignState {
  const atMs = nowMs();
  const last = state.historyMerge;
  const continues =
    mergeKey !== undefined &&
    last?.key === mergeKey &&
    last.past === state.past &&
    atMs - last.atMs < mergeWindowMs;
  const past = continues ? state.past : withCappedEntry(state.past, entry);
  const historyMerge = mergeKey === undefined ? null : { key: mergeKey, atMs, past };
  return { ...state, past, future: [], historyMerge };
}

function withCappedEntry(
  past: readonly HistoryEntry[],
  entry: HistoryEntry,
): readonly HistoryEntry[] {
  return [...past, entry].slice(-historyLimit);
}
