/*
 * Draws one region through its pattern and returns the resulting operations, or undefined when the
 * region can't be used at this size. A lack of room is an ordinary result that callers can test
 * for, while an unknown part or any other failure is thrown.
 */
import type { ToolOperation } from '../../bridge/tool-operation.ts';
import type { DesignContext } from '../metrics.ts';
import { PatternError } from '../patterns/pattern.ts';
import { findPattern } from '../patterns/pattern-definitions.ts';
import { drawPattern } from '../patterns/run-pattern.ts';
import type { DirectionRegion } from './direction.ts';

/** Nothing when the part refuses its place, or leaves a widget no room. */
export function drawRegion(
  ctx: DesignContext,
  { part, params, box }: Omit<DirectionRegion, 'role'>,
): readonly ToolOperation[] | undefined {
  const definition = findPattern(part);
  // An unknown id is a mistake in a layout, not a lack of room, so it must not end up as
  // undefined.
  if (!definition) throw new Error(`no part ${part}`);
  try {
    const ops = drawPattern(definition, ctx, params, box).finish();
    // Operations without w or h count as 1 and pass. A single width or height of zero or less
    // rejects the whole region, as does a value that Number turns into NaN.
    return ops.every(({ args: { w = 1, h = 1 } }) => Number(w) > 0 && Number(h) > 0)
      ? ops
      : undefined;
  } catch (error) {
    // Only the pattern's own refusal means "does not fit"; other errors go on, so that real
    // defects aren't hidden.
    if (error instanceof PatternError) return undefined;
    throw error;
  }
}
