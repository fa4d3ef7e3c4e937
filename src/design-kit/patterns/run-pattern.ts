import type { ToolOperation } from '../../bridge/tool-operation.ts';
import type { Box } from '../../model/geometry/box.ts';
import { type DesignContext, largestFreeArea } from '../metrics.ts';
import { type PatternDefinition, PatternError } from './pattern.ts';
import { type KeyboardLink, PatternBuilder } from './pattern-builder.ts';

/** A part that was drawn for a display, before any of it reaches the design. */
export interface PatternRun {
  readonly ops: readonly ToolOperation[];
  /** What it covers. Rows of a fixed height may leave a part of the given box free. */
  readonly box: Box;
  readonly notes: readonly string[];
  readonly bindings: readonly KeyboardLink[];
  /** Room for what comes next. */
  readonly free?: Box;
}

/** `given` is what the client says of the place, `neighbours` what stands on the screen already. */
export function runPattern<Params>(
  definition: PatternDefinition<Params>,
  ctx: DesignContext,
  params: unknown,
  given: Partial<Box> = {},
  neighbours: readonly Box[] = [],
): PatternRun {
  const checked = checkParams(definition, params);
  const { x, y, w, h } = definition.defaultBox(ctx, checked, given);
  const box = { x: given.x ?? x, y: given.y ?? y, w: given.w ?? w, h: given.h ?? h };
  const builder = drawPattern(definition, ctx, checked, box);
  // An on-screen keyboard stands on the screen itself, not in the box of its part.
  const [covered = box, ...others] = builder.roots;
  return {
    ops: builder.finish(),
    box: covered,
    notes: builder.notes,
    bindings: builder.bindings,
    free: largestFreeArea(ctx, covered, [...neighbours, ...others]),
  };
}

/** Draws a part whose parameters are known to be right. */
export function drawPattern<Params>(
  definition: PatternDefinition<Params>,
  ctx: DesignContext,
  params: Params,
  box: Box,
): PatternBuilder {
  refuseOutside(box, ctx);
  const builder = new PatternBuilder(ctx);
  definition.build(ctx, params, box, builder);
  return builder;
}

function checkParams<Params>({ id, params }: PatternDefinition<Params>, values: unknown): Params {
  const result = params.safeParse(values ?? {});
  if (result.success) return result.data;
  const issues = result.error.issues.map(
    ({ path, message }) => `${path.length > 0 ? path.join('.') : 'params'}: ${message}`,
  );
  throw new PatternError(
    `Invalid params for pattern ${id}: ${issues.join('; ')}`,
    'Call pattern_list to see the params of each pattern.',
  );
}

function refuseOutside({ x, y, w, h }: Box, { width, height }: DesignContext): void {
  if (w > 0 && h > 0 && x >= 0 && y >= 0 && x + w <= width && y + h <= height) return;
  throw new PatternError(
    `The pattern box x=${x}, y=${y}, w=${w}, h=${h} does not fit in the ${width}x${height} display.`,
    'Give x, y, w, h that stay inside the display, or omit them to use the default placement.',
  );
}
