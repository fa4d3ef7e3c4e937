/*
 * Gathers the ready layouts by screen kind and turns one of them into edits. A direction's build
 * places the regions for a display, and drawLayout then draws each of them with drawRegion. A
 * layout counts as fitting only when both steps succeed, so a build may return boxes that a part
 * still turns down.
 */
import type { ToolOperation } from '../../bridge/tool-operation.ts';
import type { DesignContext } from '../metrics.ts';
import { clockDirections } from './clock.ts';
import { controlDirections } from './control.ts';
import { dashboardDirections } from './dashboard.ts';
import type { DesignDirection, DirectionLayout } from './direction.ts';
import { drawRegion } from './draw-region.ts';
import { instrumentDirections } from './instrument.ts';
import type { ScreenKind } from './kinds.ts';
import { pinDirections } from './pin.ts';
import { playerDirections } from './player.ts';
import type { Picker } from './seeded-random.ts';
import { settingsDirections } from './settings.ts';

/** All ready layouts. Their order decides what a seed gives. */
export const layoutArchetypes: Readonly<Record<ScreenKind, readonly DesignDirection[]>> = {
  player: playerDirections,
  instrument: instrumentDirections,
  control: controlDirections,
  settings: settingsDirections,
  dashboard: dashboardDirections,
  clock: clockDirections,
  pin: pinDirections,
};

export interface DrawnLayout extends DirectionLayout {
  /** The edits that draw each region. */
  readonly operations: readonly (readonly ToolOperation[])[];
}

/** Nothing when the layout, or one of its parts, does not fit the display. */
export function drawLayout(
  { build }: DesignDirection,
  ctx: DesignContext,
  picker: Picker,
): DrawnLayout | undefined {
  const layout = build(ctx, picker);
  const operations: (readonly ToolOperation[])[] = [];
  // Without a layout the loop runs over nothing, and the return below passes the undefined on.
  for (const region of layout?.regions ?? []) {
    const drawn = drawRegion(ctx, region);
    if (!drawn) return undefined;
    // Pushed in the order of the regions, so operations[i] belongs to regions[i]; the own areas
    // get no edits.
    operations.push(drawn);
  }
  return layout && { ...layout, operations };
}
