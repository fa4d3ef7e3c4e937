/*
 * Turns a display size, a kind and a seed into options that a client can build by making the
 * listed tool calls. Layouts are first tested for fit without random choices; those that pass are
 * shuffled and then drawn again with random ones. Each option pairs a layout with an accent, a
 * theme and a corner style, and lists the theme call before the part calls. The theme helpers are
 * exported because the briefs use them too, which keeps names and theme choices alike in both.
 */
import type { Box } from '../../model/geometry/box.ts';
import { createDesignContext } from '../metrics.ts';
import type { PatternId } from '../patterns/pattern-definitions.ts';
import { type CornerStyle, cornerStyles, designThemes } from '../themes.ts';
import type { DirectionRegion, OwnArea } from './direction.ts';
import { kindTexts, type ScreenKind } from './kinds.ts';
import { drawLayout, layoutArchetypes } from './layout-archetypes.ts';
import {
  firstChoicePicker,
  itemAt,
  type Picker,
  randomPicker,
  seededRandom,
  seededShuffle,
} from './seeded-random.ts';

/** How much of a design the client leaves to the kit. */
export const designStyles = ['safe', 'individual', 'auto'] as const;

export const defaultOptionCount = 3;

/** Tools that answer only after the client has asked the user. */
export const designGatedTools = ['design_options', 'theme_apply', 'pattern_insert'] as const;

export interface NamedAccent {
  readonly name: string;
  readonly color: string;
}

/**
 * Shuffled and then read by index, so up to twelve options in one answer have different accents.
 * Names are single words, as the pattern for option names in the test expects.
 */
export const accentPalette: readonly NamedAccent[] = [
  { name: 'red', color: '#E53935' },
  { name: 'coral', color: '#FF6E40' },
  { name: 'orange', color: '#FF8F00' },
  { name: 'amber', color: '#FFB300' },
  { name: 'lime', color: '#7CB342' },
  { name: 'green', color: '#2E7D32' },
  { name: 'teal', color: '#00BFA5' },
  { name: 'cyan', color: '#00B8D4' },
  { name: 'blue', color: '#1E88E5' },
  { name: 'indigo', color: '#3949AB' },
  { name: 'violet', color: '#8E24AA' },
  { name: 'pink', color: '#EC407A' },
];

export interface OptionTheme {
  readonly theme: string;
  readonly accent: string;
  /**
   * Serves only the readable name of an option or brief; the theme call leaves it out.
   */
  readonly accentName: string;
  readonly radius: CornerStyle;
}

/** A starting point for one screen, with the calls that build it. */
export interface DesignOption {
  readonly name: string;
  readonly layout: string;
  readonly idea: string;
  readonly theme: OptionTheme;
  /**
   * To be made in this order: the theme first, then the parts as they are drawn.
   */
  readonly calls: readonly ToolCall[];
  readonly ownParts: readonly OwnArea[];
  readonly interactions: readonly string[];
}

/** With the arguments of the tools that clients call. */
type ToolCall =
  | { readonly tool: 'theme_apply'; readonly args: Omit<OptionTheme, 'accentName'> }
  | {
      readonly tool: 'pattern_insert';
      /**
       * The box is spread into the arguments, so x, y, w and h stand beside pattern and params.
       */
      readonly args: Box & { readonly pattern: PatternId; readonly params: object };
    };

/**
 * Options to choose from, none when nothing of the kind fits. The same seed gives the same ones on
 * the same display.
 */
export function designDirections(
  width: number,
  height: number,
  kind: ScreenKind,
  count: number,
  seed: number,
): readonly DesignOption[] {
  // Places and sizes are the same in all themes.
  const ctx = createDesignContext(width, height, itemAt(designThemes, 0));
  // Shared by the shuffles and the picker. The order of draws is part of the result: moving one
  // changes the options of every seed.
  const source = seededRandom(seed);
  const picker = randomPicker(source);
  // Keeps each layout that fits together with its drawn form. The first-choice picker takes
  // nothing from the seeded source, so this test run doesn't shift the random numbers used later.
  const candidates = layoutArchetypes[kind].flatMap((direction) => {
    const fallback = drawLayout(direction, ctx, firstChoicePicker);
    return fallback ? [{ direction, fallback }] : [];
  });
  // Leaves before any index is taken from an empty list. The caller decides what an empty answer
  // means.
  if (candidates.length === 0) return [];

  const shuffled = seededShuffle(candidates, source);
  const accents = seededShuffle(accentPalette, source);
  return Array.from({ length: count }, (_, index) => {
    // Wraps around when more options are asked for than layouts fit: with two candidates, option 2
    // (counted from zero) uses the first again, with another accent and fresh random choices.
    const { direction, fallback } = itemAt(shuffled, index);
    // Random choices can make a layout too large for the display even though its first choices
    // fit. The form kept from the test run then takes its place, so the number of options stays as
    // asked.
    const { regions, own } = drawLayout(direction, ctx, picker) ?? fallback;
    const theme = pickTheme(kind, itemAt(accents, index), picker);
    return {
      name: themedName(direction.name, theme),
      layout: direction.id,
      idea: direction.idea,
      theme,
      calls: [themeCall(theme), ...regions.map(partCall)],
      ownParts: own,
      interactions: kindTexts[kind].interactions,
    };
  });
}

/**
 * Makes two picks, the theme and then the corner style, while the accent is chosen by the caller.
 * Swapping the picks would change the results of existing seeds. The cast is needed because
 * Object.keys returns plain strings.
 */
export function pickTheme(kind: ScreenKind, accent: NamedAccent, picker: Picker): OptionTheme {
  return {
    theme: picker.pick(kindTexts[kind].themes),
    accent: accent.color,
    accentName: accent.name,
    radius: picker.pick(Object.keys(cornerStyles) as CornerStyle[]),
  };
}

/**
 * For example "Card grid, teal on ocean-dark". Options pass the name of the layout, briefs pass
 * their hero.
 */
export function themedName(name: string, { accentName, theme }: OptionTheme): string {
  return `${name}, ${accentName} on ${theme}`;
}

/**
 * Copies the fields one by one so that accentName stays out of the arguments.
 */
function themeCall({ theme, accent, radius }: OptionTheme): ToolCall {
  return { tool: 'theme_apply', args: { theme, accent, radius } };
}

/**
 * Drops the role of the region, which isn't an argument of the tool.
 */
function partCall({ part, params, box }: DirectionRegion): ToolCall {
  return { tool: 'pattern_insert', args: { pattern: part, params, ...box } };
}
