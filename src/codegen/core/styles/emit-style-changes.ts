import { partFillMode } from '../../../model/resources/image-variants.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { builtinFontSizes } from '../../../model/typographies/builtin-font.ts';
import { fontSizeForPartState } from '../../../model/typographies/font-spec.ts';
import { isTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { isLvglConstant } from '../c/lvgl-constants.ts';
import { convertedFont, fontBySize, type FontReference } from '../fonts/font-references.ts';
import { imageName, type Size } from '../images/image-names.ts';
import { languageFont } from '../languages/language-font.ts';
import { formatStyleValue } from './format-style-value.ts';

/** Styles an object. Background images are those copies that were made for the size of their part. */
export function emitStyleChanges(
  changes: readonly StyleChange[],
  object: string,
  build: BuildContext,
  sizeOf?: SizeOfImage,
): string[] {
  // Gives the name of a property in the target LVGL, or nothing when it has none.
  const { styleProp } = build.target;
  return sidesBeforeWidths(changes).flatMap((change) => {
    const property = styleProp(change.property);
    if (!property) return [];
    const selector = styleSelector(change, build);
    const set: StyleSetter = (name, value) =>
      `lv_obj_set_style_${name}(${object}, ${value}, ${selector});`;
    // The lookup takes the name from the design, not the translated one, so the keys of the map
    // hold for all versions.
    const emit = emitters.get(change.property) ?? emitValue;
    return emit({ change, changes, property, set, build, sizeOf });
  });
}

/** LVGL 9 makes room for the drawn sides of a border when its width changes, and not when they do. */
function sidesBeforeWidths(changes: readonly StyleChange[]): readonly StyleChange[] {
  // The loop runs over the untouched input while this copy is rearranged.
  const ordered = [...changes];
  for (const { property, part, state } of changes) {
    if (property !== 'border_side') continue;
    const indexOf = (property: string) =>
      ordered.findIndex(
        (other) => other.property === property && other.part === part && other.state === state,
      );
    const [width, side] = [indexOf('border_width'), indexOf(property)];
    // The inner splice runs first and takes the side out. With the width at 0 and the side at 2,
    // the side lands at 0 and the width moves to 1. As the width stands before the side, its index
    // is still right after the removal.
    if (width !== -1 && width < side) ordered.splice(width, 0, ...ordered.splice(side, 1));
  }
  return ordered;
}

/** What an image is stretched to. None where it keeps its own size. */
export type SizeOfImage = (change: StyleChange) => Size | undefined;

type StyleSetter = (name: string, value: string) => string;

/**
 * What an emitter gets for one change. It answers with any number of lines, none included.
 */
interface StyleToEmit {
  readonly change: StyleChange;
  /** The list that it stands in: a font or an image may be described by several changes. */
  readonly changes: readonly StyleChange[];
  /** The name in this LVGL. */
  readonly property: string;
  /**
   * Object and selector are already bound, so an emitter gives just the name and the value in C.
   */
  readonly set: StyleSetter;
  readonly build: BuildContext;
  readonly sizeOf?: SizeOfImage;
}

/** Properties that are more than a value. */
const emitters: ReadonlyMap<string, (style: StyleToEmit) => string[]> = new Map([
  ['text_font', emitTextFont],
  ['font_size', emitFontSize],
  ['bg_img_src', emitImage],
  ['arc_img_src', emitImage],
]);

function emitValue({ change, property, set, build }: StyleToEmit): string[] {
  const value = formatStyleValue(change, build);
  return value === undefined ? [] : [set(property, value)];
}

/**
 * A font that depends on the language wins, then comes the converted font, and at last the comment
 * that names what is missing.
 */
function emitTextFont({ change, changes, set, build }: StyleToEmit): string[] {
  const byLanguage = languageFont(change.value, build);
  if (byLanguage) return [set('text_font', byLanguage)];
  const fontValue = String(change.value);
  // Size and font are separate changes, so the size is sought in the whole list.
  const size = fontSizeForPartState(changes, change);
  const reference = convertedFont(fontValue, size, build);
  if (reference.font) return fontLines(reference, set);
  const quoted = `"${escapeCComment(fontValue)}"`;
  const reason = isTypographyRef(fontValue)
    ? `typography ${quoted} has no converted font`
    : `custom font ${quoted} (${size}px) failed to convert or source file missing`;
  return [`/* TODO: ${reason}, cannot generate text_font reference */`];
}

function emitFontSize({ change, changes, set, build }: StyleToEmit): string[] {
  const { value, part, state } = change;
  // A font in another state doesn't count: a size for "pressed" is still written when text_font is
  // set for "default" alone.
  const isOverruled = changes.some(
    (other) => other.property === 'text_font' && other.part === part && other.state === state,
  );
  // Number('') would be 0, and an empty field would then ask for a font of size 0.
  const size = value === '' ? NaN : Number(value);
  if (isOverruled || !Number.isFinite(size)) return [];
  const reference = fontBySize(size, true, build);
  if (reference.font) return fontLines(reference, set);
  const sizes = builtinFontSizes.join('/');
  return [
    `/* TODO: font size ${size} has no built-in Montserrat match (supported: ${sizes}); ` +
      'pick a text_font instead */',
  ];
}

/**
 * The declaration has to come before the line that takes the font's address.
 */
function fontLines({ font = '', fontDeclareName }: FontReference, set: StyleSetter): string[] {
  const line = set('text_font', font);
  return fontDeclareName ? [`LV_FONT_DECLARE(${fontDeclareName});`, line] : [line];
}

function emitImage({ change, changes, property, set, build, sizeOf }: StyleToEmit): string[] {
  const path = String(change.value).trim();
  // Below it there may be an image: that of the default state, or of an instance's component.
  if (!path) return [set(property, 'NULL')];
  const isBackground = change.property === 'bg_img_src';
  const fillMode = isBackground ? partFillMode(changes, change) : 'STRETCH';
  // Without a size the image is looked up by its path alone, as for tiles and for the image of an
  // arc.
  const fitted = isBackground && fillMode === 'STRETCH' ? sizeOf?.(change) : undefined;
  const name = imageName(path, build, fitted);
  if (!name) {
    const quoted = `"${escapeCComment(path)}"`;
    return [`/* TODO: image asset ${quoted} not found, cannot generate ${property} reference */`];
  }
  const { lv, styleProp } = build.target;
  const tiled = styleProp('bg_img_tiled');
  // Another fill mode may lie below.
  const hasFillModes = changes.some(
    (other) => other.property === 'bg_img_fill_mode' && other.part === change.part,
  );
  // The state isn't compared above, so a fill mode set for "default" makes an image for "pressed"
  // write its own true or false as well.
  return [
    `${lv('LV_IMG_DECLARE')}(${name});`,
    set(property, `&${name}`),
    ...(isBackground && hasFillModes && tiled ? [set(tiled, String(fillMode === 'TILE'))] : []),
  ];
}

function styleSelector({ part, state }: StyleChange, build: BuildContext): string {
  return `${build.target.lv(partEnum(part))} | ${stateEnum(state, build)}`;
}

/** Parts that LVGL doesn't know are objects of their own, whose main part is meant. */
function partEnum(part: string): string {
  // "knob" gives LV_PART_KNOB, and "title", which isn't in the list, gives LV_PART_MAIN.
  return `LV_PART_${(parts.includes(part) ? part : 'main').toUpperCase()}`;
}

/**
 * A state without a constant in this LVGL is written as the default state.
 */
function stateEnum(state: string, build: BuildContext): string {
  const name = `LV_STATE_${state.toUpperCase()}`;
  return isLvglConstant(name, build) ? name : 'LV_STATE_DEFAULT';
}

const parts = ['main', 'scrollbar', 'indicator', 'knob', 'selected', 'items', 'ticks', 'cursor'];
