/*
 * Makes briefs that describe a screen in words, with a theme but no coordinates. One seeded source
 * feeds the shuffles and the picker, so the result depends on the kind, the count, the seed and
 * the order in which numbers are drawn. Concepts, accents and moods are shuffled once and then
 * read by index, while details are shuffled anew for each brief. The two pattern lists go into
 * every brief unchanged, as parts to use and parts to avoid.
 */
import type { PatternId } from '../patterns/pattern-definitions.ts';
import { accentPalette, type OptionTheme, pickTheme, themedName } from './design-options.ts';
import { kindTexts, type ScreenKind } from './kinds.ts';
import { itemAt, randomPicker, seededRandom, seededShuffle } from './seeded-random.ts';

/** What a client draws by itself: an idea in place of positions. */
export interface DesignBrief {
  readonly name: string;
  readonly concept: string;
  /**
   * Comes from the same entry as the concept, so the two belong together. It also begins the name
   * of the brief.
   */
  readonly hero: string;
  readonly mood: string;
  readonly theme: OptionTheme;
  /**
   * Two or three entries of the kind's list, without repeats as long as that list has none.
   */
  readonly details: readonly string[];
  readonly interactions: readonly string[];
  readonly useParts: readonly PatternId[];
  readonly avoid: readonly PatternId[];
}

/** Small parts that fit into any design. */
export const atomPatterns: readonly PatternId[] = [
  'title_bar',
  'status_bar',
  'banner',
  'icon_button',
  'badge',
  'gauge',
  'scale_ruler',
  'keypad',
  'keyboard',
  'confirm_dialog',
];

/** Parts that make designs look alike. */
export const blockPatterns: readonly PatternId[] = [
  'media_cover',
  'track_info',
  'media_progress',
  'media_controls',
  'data_card',
  'progress_card',
  'tile_grid',
  'settings_list',
  'param_panel',
  'slider_row',
  'button_row',
  'clock_card',
  'bottom_nav',
];

/**
 * Handed out by index after a shuffle, so up to five briefs have different moods.
 */
const designMoods: readonly string[] = [
  'calm and spacious: few elements, lots of empty space',
  'dense and technical: small text, many readings, thin lines',
  'bold and playful: large shapes, strong accent color, rounded everything',
  'elegant and minimal: thin lines, muted colors, one accent detail',
  'warm and friendly: soft colors, big touch targets, short words',
];

/** Briefs to choose from. The same seed gives the same ones, on every display. */
export function designBriefs(
  kind: ScreenKind,
  count: number,
  seed: number,
): readonly DesignBrief[] {
  // Each shuffle and pick below takes numbers from this one source. An added, removed or reordered
  // call changes what existing seeds give.
  const source = seededRandom(seed);
  const picker = randomPicker(source);
  const texts = kindTexts[kind];
  const concepts = seededShuffle(texts.concepts, source);
  const accents = seededShuffle(accentPalette, source);
  const moods = seededShuffle(designMoods, source);
  return Array.from({ length: count }, (_, index) => {
    // The index wraps around at the end of the list. Five pin briefs draw on three concepts, so
    // the fourth and fifth repeat the first two, yet with another accent and mood.
    const { concept, hero } = itemAt(concepts, index);
    const theme = pickTheme(kind, itemAt(accents, index), picker);
    // Shuffling inside the loop lets briefs differ in their details; taking the front of a
    // shuffled list avoids picking the same one twice.
    const details = seededShuffle(texts.details, source);
    return {
      name: themedName(hero, theme),
      concept,
      hero,
      mood: itemAt(moods, index),
      theme,
      details: details.slice(0, picker.chance(0.5) ? 3 : 2),
      interactions: texts.interactions,
      useParts: atomPatterns,
      avoid: blockPatterns,
    };
  });
}
