/*
 * Gathers the parts into one tuple and derives from it both the union of ids and the map from id
 * to parameter type, so a part added to the array extends both types. Lookups at run time scan the
 * same array.
 */
import type { z } from 'zod';
import { banner, bottomNav, statusBar, titleBar } from './bars.ts';
import { badge, clockCard, dataCard, progressCard } from './cards.ts';
import { confirmDialog } from './dialog.ts';
import { buttonRow, iconButton, keyboard, keypad } from './input.ts';
import { paramPanel, settingsList, sliderRow, tileGrid } from './lists.ts';
import { mediaControls, mediaCover, mediaProgress, trackInfo } from './media.ts';
import type { PatternDefinition } from './pattern.ts';
import { gauge, scaleRuler } from './scales.ts';

/** All ready-made parts, in the order in which clients see them. */
export const patternDefinitions = [
  statusBar,
  titleBar,
  bottomNav,
  banner,
  settingsList,
  tileGrid,
  dataCard,
  progressCard,
  gauge,
  scaleRuler,
  clockCard,
  mediaCover,
  trackInfo,
  mediaProgress,
  mediaControls,
  sliderRow,
  paramPanel,
  buttonRow,
  iconButton,
  badge,
  keypad,
  keyboard,
  confirmDialog,
] as const;

type Definition = (typeof patternDefinitions)[number];

export type PatternId = Definition['id'];

/** What each part takes, by its id. */
export type PatternParams = {
  /**
   * The output side of each schema: what build receives after parsing, where an omitted optional
   * field may still be undefined.
   */
  readonly [Each in Definition as Each['id']]: z.output<Each['params']>;
};

/**
 * Compares ids exactly; an unknown one gives undefined, not an error.
 */
export function findPattern(id: string): PatternDefinition | undefined {
  return patternDefinitions.find((definition) => definition.id === id);
}
