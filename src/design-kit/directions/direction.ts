import type { Box } from '../../model/geometry/box.ts';
import type { DesignContext } from '../metrics.ts';
import type { PatternId, PatternParams } from '../patterns/pattern-definitions.ts';
import type { Picker } from './seeded-random.ts';

/** A ready screen made of ready-made parts. */
export interface DesignDirection {
  readonly id: string;
  /** Begins the names of the options that are made of it. */
  readonly name: string;
  /** Tells the layout in one sentence. */
  readonly idea: string;
  /** Nothing when it does not fit the display. */
  readonly build: (ctx: DesignContext, picker: Picker) => DirectionLayout | undefined;
}

export interface DirectionLayout {
  /** In the order in which the parts are drawn. */
  readonly regions: readonly DirectionRegion[];
  /** Left to the client; at most one. */
  readonly own: readonly OwnArea[];
}

export interface DirectionRegion {
  readonly part: PatternId;
  /** What the region is for. */
  readonly role: string;
  readonly box: Box;
  /** Example content. */
  readonly params: object;
}

export interface OwnArea {
  readonly box: Box;
  readonly idea: string;
}

/** Ties the example content to what the part takes. */
export function regionOf<Part extends PatternId>(
  part: Part,
  role: string,
  { x, y, w, h }: Box,
  params: PatternParams[Part],
): DirectionRegion {
  return { part, role, box: { x, y, w, h }, params };
}
