/*
 * Lists style settings for a widget type by going through its parts, the states of each part and
 * the looks that suit the style groups offered there. A look is a named set of style properties,
 * which becomes one setting with a style change for each property that applies. Two tables at the
 * end hold the looks by group: one for whichever state is shown, one for the default state alone,
 * which keeps the number of settings down.
 */
import { editorProfileFor } from '../../editor/preview/editor-profiles.ts';
import { stylelessTypes } from '../../editor/properties/widget-style.tsx';
import { getStyleGroups } from '../../model/styles/offered-groups.ts';
import type { StyleValue } from '../../model/styles/style-change.ts';
import { getStyleParts } from '../../model/styles/style-parts.ts';
import { isStylePropApplicable } from '../../model/styles/style-rules.ts';
import { getStyleStates } from '../../model/styles/style-states.ts';
import { inState } from './in-state.ts';
import type { Setting } from './setting.ts';

/** Each style that the panel offers, on each part in each state. */
export function styleSettings(type: string, versionId: string): readonly Setting[] {
  // These types have no styles to offer, so the loops below aren't entered for them.
  if (stylelessTypes.includes(type)) return [];
  const profileStyle = editorProfileFor(versionId).style;
  return getStyleParts(type, profileStyle).flatMap((part) => {
    const { p0Groups, p1Groups } = getStyleGroups(type, part);
    // The keys of both kinds of group are looked up in the tables below. A group without looks
    // gives undefined there, which Object.assign passes over.
    const groups = [...p0Groups, ...p1Groups].map(({ groupKey }) => groupKey);
    return getStyleStates(type, part).flatMap((state) => {
      // Tells how to bring the part into this state. Without an answer the state is left out, even
      // its plain look.
      const shown = inState(type, part, state);
      if (!shown) return [];
      // A scrollbar otherwise depends on whether there is something to scroll, and its styles
      // might have nothing to show on.
      const properties = part === 'scrollbar' ? { scrollbar_mode: 'ON' } : {};
      // The plain look changes no style and shows the part in its state as it is, to compare the
      // others with.
      const looks = {
        plain: {},
        ...Object.assign({}, ...groups.map((group) => looksInAllStates[group])),
        ...(state === 'default' &&
          Object.assign({}, ...groups.map((group) => looksInDefaultState[group]))),
      };
      return Object.entries<Look>(looks).flatMap(([name, look]) => {
        const styleChanges = Object.entries(look)
          .filter(([property]) => isStylePropApplicable(type, property, part, profileStyle))
          .map(([property, value]) => ({ part, state, property, value }));
        // A look that has lost its properties to the filter would look like the plain one, so it
        // is dropped; plain itself is empty and has to be let through by name. In the default
        // state of main, the look 'radius 18' is named 'main/default radius 18'.
        return name === 'plain' || styleChanges.length > 0
          ? [{ name: `${part}/${state} ${name}`, ...shown, changes: { properties, styleChanges } }]
          : [];
      });
    });
  });
}

type Look = Readonly<Record<string, StyleValue>>;
/** By group of the style editor and name. */
type Looks = Readonly<Record<string, Readonly<Record<string, Look>>>>;

/**
 * Has no direction and no stops: each look that spreads it adds its own.
 */
const gradient = { bg_color: '#FFC107', bg_opa: 255, bg_grad_color: '#3F51B5' };
const image = { bg_img_src: 'flag.png', bg_img_opa: 255 };
/**
 * A look that changes one of these values has to name it after the spread, as 'thin translucent
 * border' does with a width of 2 instead of 5.
 */
const border = { border_width: 5, border_color: '#F44336', border_opa: 255 };
const shadow = { shadow_width: 16, shadow_color: '#3F51B5', shadow_opa: 255 };
const arc = { arc_color: '#E91E63', arc_opa: 255 };
const line = { line_color: '#E91E63', line_opa: 255 };

const looksInAllStates: Looks = {
  background: {
    'background colour': { bg_color: '#FFC107', bg_opa: 255 },
    'gradient across': { ...gradient, bg_grad_dir: 'HOR', bg_main_stop: 0, bg_grad_stop: 255 },
    'image stretched': { ...image, bg_img_fill_mode: 'STRETCH' },
  },
  border: { border, 'radius 0': { radius: 0 } },
  text: {
    'text colour': { text_color: '#E91E63', text_opa: 255 },
    'large font': { text_font: 'typo:Big' },
  },
  shadow: { shadow },
  line: { 'line colour': line },
  image: { 'image recoloured': { img_recolor: '#E91E63', img_recolor_opa: 150 } },
  arc: { 'arc colour': arc },
};

/**
 * These are added to the looks above, not put in their place. Padding is worked out: six sides
 * with the widths 0 and 15 make twelve looks, from 'pad_top=0' to 'pad_column=15'.
 */
const looksInDefaultState: Looks = {
  background: {
    'translucent background': { bg_color: '#3F51B5', bg_opa: 120 },
    'no background': { bg_opa: 0 },
    'gradient down': { ...gradient, bg_grad_dir: 'VER', bg_main_stop: 80, bg_grad_stop: 180 },
    'image centred': { ...image, bg_img_fill_mode: 'CENTER' },
    'image tiled': { ...image, bg_img_fill_mode: 'TILE' },
    'image recoloured': { ...image, bg_img_recolor: '#3F51B5', bg_img_recolor_opa: 150 },
    'image translucent': { ...image, bg_img_opa: 100 },
  },
  border: {
    'thin translucent border': { ...border, border_width: 2, border_opa: 120 },
    'no border': { border_width: 0 },
    'border above': { ...border, border_side: 'TOP' },
    'border left and below': { ...border, border_side: 'LEFT|BOTTOM' },
    'border right': { ...border, border_side: 'RIGHT' },
    'border on no side': { ...border, border_side: 'NONE' },
    'radius 18': { radius: 18 },
    'radius 18 and border': { radius: 18, ...border },
  },
  text: {
    'translucent text': { text_opa: 90 },
    'text left': { text_align: 'LEFT' },
    'text centred': { text_align: 'CENTER' },
    'text right': { text_align: 'RIGHT' },
  },
  shadow: {
    'shadow to the right': { ...shadow, shadow_ofs_x: 8 },
    'shadow upwards': { ...shadow, shadow_ofs_y: -8 },
    'large shadow': { ...shadow, shadow_spread: 5 },
    'small shadow': { ...shadow, shadow_spread: -4 },
    'translucent shadow': { ...shadow, shadow_opa: 100 },
  },
  padding: Object.fromEntries(
    ['pad_top', 'pad_bottom', 'pad_left', 'pad_right', 'pad_row', 'pad_column'].flatMap((side) =>
      [0, 15].map((width) => [`${side}=${width}`, { [side]: width }]),
    ),
  ),
  letterSpace: {
    'letters apart': { text_letter_space: 4 },
    'lines apart': { text_line_space: 12 },
  },
  line: {
    'translucent line': { ...line, line_opa: 100 },
    'line of 6 px': { line_width: 6 },
    'rounded line of 6 px': { line_width: 6, line_rounded: true },
    'no line': { line_width: 0 },
  },
  arc: {
    'translucent arc': { ...arc, arc_opa: 100 },
    'arc of 4 px': { arc_width: 4 },
    'arc of 25 px': { arc_width: 25 },
    'arc with square ends': { arc_rounded: false },
    'arc with round ends': { arc_rounded: true },
  },
  tickLength: { 'length 3': { length: 3 }, 'length 25': { length: 25 } },
  listSize: { 'list of 50 px': { max_height: 50 } },
};
