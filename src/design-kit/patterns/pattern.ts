import type { z } from 'zod';
import type { Box, Size } from '../../model/geometry/box.ts';
import type { DesignContext } from '../metrics.ts';
import type { PatternBuilder } from './pattern-builder.ts';

/** A ready-made part of a screen. */
export interface PatternDefinition<Params = unknown, Id extends string = string> {
  readonly id: Id;
  readonly title: string;
  /** For AI clients: what the part is for, where it goes, and what it leaves to them. */
  readonly description: string;
  readonly params: z.ZodType<Params>;
  /** Where it goes when the client names no place. Some heights follow from a given `y`. */
  defaultBox(ctx: DesignContext, params: Params, given: Partial<Box>): Box;
  /** Records its widgets; the first one is called "root" and covers the box, or what it needs of it. */
  build(ctx: DesignContext, params: Params, box: Box, builder: PatternBuilder): void;
}

/** Ties the functions of a part to the type of its parameters. */
export function definePattern<Params, const Id extends string>(
  definition: PatternDefinition<Params, Id>,
): PatternDefinition<Params, Id> {
  return definition;
}

/** What a client can mend by other parameters or another box. */
export class PatternError extends Error {
  override readonly name = 'PatternError';
  readonly hint?: string;

  constructor(message: string, hint?: string) {
    super(message);
    this.hint = hint;
  }
}

/** Refuses a box whose width or height is less than a part needs. */
export function requireRoom(box: Size, side: keyof Size, needed: number, complaint: string): void {
  if (box[side] < needed) throw new PatternError(complaint, `Give ${side} of at least ${needed}.`);
}
