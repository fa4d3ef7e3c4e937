/*
 * Condenses a style group into one line for when it is folded. GroupSummary picks the styles that
 * apply to the widget, reads their values from the shared StyleView and turns the numbers into
 * lettered pairs, which summedUp shortens. The lettered records come from the group editors
 * themselves, so the folded and the open group use the same letters.
 */
import type { StyleGroup, StyleValueType } from '../../../model/styles/style-groups.ts';
import { ColorSwatch } from '../../controls/colors/color-button.tsx';
import { paintCss } from '../../controls/colors/color-gradient.ts';
import { fontOrDefault, useFontLabel } from '../../controls/fonts/use-font-label.ts';
import { readGradientSettings } from './gradient-styles.ts';
import { borderNumbers } from './groups/border-group.tsx';
import { innerPads, outerPads } from './groups/padding-group.tsx';
import { shadowNumbers } from './groups/shadow-group.tsx';
import { useStyleEditing } from './style-editing.ts';
import type { LetteredNumbers } from './style-numbers-row.tsx';
import type { StyleView } from './style-view.ts';

/** What a folded group holds: its colour, its image or font, and its numbers. */
export function GroupSummary({ group }: { readonly group: StyleGroup }) {
  const { view } = useStyleEditing();
  const { groupKey, properties } = group;
  // Keeps the order of the group's properties and leaves out those that don't apply in this view.
  const keysOf = (type: StyleValueType) =>
    properties
      .filter(({ key, valueType }) => valueType === type && view.applies(key))
      .map(({ key }) => key);
  // Only the first colour gets a swatch, and only if its width isn't 0.
  const [color] = keysOf('COLOR');
  // A group without an entry in numberRows shows each whole number as a row of its own without a
  // letter. The empty entry for text isn't nullish, so it suppresses the numbers there.
  const rows = numberRows[groupKey] ?? keysOf('INT').map((key) => ({ [key]: '' }));
  return (
    <>
      {color && isDrawn(view, color) && <ColorSwatch paint={paintOf(view, color)} />}
      {groupKey === 'background' && <span className="cut">{imageName(view)}</span>}
      {groupKey === 'text' && <FontName font={fontOrDefault(view.value('text_font'))} />}
      {summedUp(rows.map((row) => numbersOf(view, row))).map(([letter, value], index) => (
        <span key={index}>
          {letter} <b>{value}</b>
        </span>
      ))}
    </>
  );
}

/** The groups whose numbers have letters. */
const numberRows: Readonly<Record<string, readonly LetteredNumbers[]>> = {
  border: [borderNumbers],
  shadow: [shadowNumbers],
  padding: [outerPads, innerPads],
  text: [],
};

type LetteredNumber = readonly [letter: string, value: number];

/** Zeros say nothing beside other numbers, and four equal sides need no letters. */
export function summedUp(rows: readonly (readonly LetteredNumber[])[]): readonly LetteredNumber[] {
  // Merging takes at least three numbers: four sides of 16 become one 16 without a letter, while R
  // 10 and C 10 keep theirs.
  const telling = rows.flatMap((row) => {
    const [first, ...others] = row;
    const isSame = first && others.length > 1 && others.every(([, value]) => value === first[1]);
    return (isSame ? [['', first[1]] as const] : row).filter(([, value]) => value !== 0);
  });
  // Rows that hold nothing but zeros still show one 0. No rows at all, as for text, show nothing.
  return telling.length === 0 && rows.length > 0 ? [['', 0]] : telling;
}

/**
 * Styles that don't apply are dropped before summedUp compares the rest, so they can't keep equal
 * numbers from merging.
 */
const numbersOf = (view: StyleView, row: LetteredNumbers): readonly LetteredNumber[] =>
  Object.entries(row)
    .filter(([key]) => view.applies(key))
    .map(([key, letter]) => [letter, view.number(key)]);

/** Borders, shadows and lines have a width. */
const isDrawn = (view: StyleView, color: string): boolean =>
  view.number(color.replace('_color', '_width'), 1) > 0;

/**
 * The opacity falls back to 255. Only bg_color is painted with a gradient, and that one is read
 * from the widget's own styles.
 */
function paintOf(view: StyleView, color: string) {
  // bg_color has bg_opa, and img_recolor has img_recolor_opa.
  const opacity = view.number(`${color.replace('_color', '')}_opa`, 255);
  const gradient = color === 'bg_color' ? readGradientSettings(view) : undefined;
  return paintCss(String(view.value(color)), opacity, gradient);
}

/**
 * Keeps what follows the last slash: images/icons/home.png is shown as home.png.
 */
const imageName = (view: StyleView): string | undefined =>
  String(view.own('bg_img_src') ?? '')
    .split('/')
    .at(-1);

/**
 * A component of its own, because a hook can't be called under the condition that GroupSummary
 * puts on the text group.
 */
function FontName({ font }: { readonly font: string }) {
  return <span className="cut">{useFontLabel(font)}</span>;
}
