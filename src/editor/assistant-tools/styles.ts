/*
 * Checks a style change that a client asks for and turns it into the form that a widget stores.
 * The place is settled first, by part and then by state, and the property is then looked up among
 * those offered for that part. The value goes to a reader for its type, which returns what to
 * store together with the words for a refusal. Whatever doesn't fit is thrown as a tool failure
 * that says what would have been accepted, and the project itself is only read.
 */
import { hexColorPattern } from '../../design-kit/applied-theme.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { StyleChange, StyleValue } from '../../model/styles/style-change.ts';
import type { StylePropDef } from '../../model/styles/style-groups.ts';
import { getStyleParts } from '../../model/styles/style-parts.ts';
import { getStyleStates } from '../../model/styles/style-states.ts';
import { withDefaultTypography } from '../../model/typographies/default-typography.ts';
import { toTypographyRef, typographyIdOfRef } from '../../model/typographies/typography-ref.ts';
import { editorProfileFor } from '../preview/editor-profiles.ts';
import { invalidArgument, toolFailure } from './tool-failure.ts';
import { offeredStyleProps } from './tools/widget-catalog.ts';

export interface StylePlace {
  readonly part: string;
  readonly state: string;
}

/** The part and the state that a client names, or the usual ones. */
export function checkStylePlace(
  { lvglVersion }: ProjectDocument,
  type: string,
  { part = 'main', state = 'default' }: Partial<StylePlace>,
): StylePlace {
  const parts: readonly string[] = getStyleParts(type, editorProfileFor(lvglVersion).style);
  if (!parts.includes(part)) {
    throw invalidArgument(
      `${type} has no style part "${part}"`,
      `Valid parts: ${parts.join(', ')}.`,
      { part, available: parts },
    );
  }
  // The states are looked up for the part, so the part must have been checked before.
  const states: readonly string[] = getStyleStates(type, part);
  if (!states.includes(state)) {
    throw invalidArgument(
      `${type} part "${part}" has no style state "${state}"`,
      `Valid states: ${states.join(', ')}.`,
      { state, available: states },
    );
  }
  return { part, state };
}

/** The change as the widget stores it. */
export function checkStyle(
  project: ProjectDocument,
  type: string,
  { part, state }: StylePlace,
  property: string,
  value: StyleValue,
): StyleChange {
  // Expects a checked place: the part selects the properties, and the state is passed on as it is.
  const props = offeredStyleProps(type, part, project.lvglVersion);
  const prop = props.find(({ key }) => key === property);
  if (!prop) {
    const available = props.map(({ key }) => key);
    // Lists the other parts that do offer the property, so the client can repeat the call with the
    // right part.
    const parts = getStyleParts(type, editorProfileFor(project.lvglVersion).style).filter((each) =>
      offeredStyleProps(type, each, project.lvglVersion).some(({ key }) => key === property),
    );
    throw toolFailure(
      'invalid-property',
      `${type} part "${part}" has no style property "${property}"`,
      `Available style properties: ${available.join(', ')}. Widget properties go through widget_update.`,
      { property, available, partsThatHaveIt: parts },
    );
  }
  const { stored, expected } = readStyleValue(prop, value, project);
  // Compares with `undefined` because 0, `false` and an empty text are values that may be stored.
  if (stored !== undefined) return { property, part, state, value: stored };
  throw toolFailure(
    'invalid-property',
    `Invalid value for style ${property}: ${JSON.stringify(value)}`,
    `Expected ${expected}.`,
    { property },
  );
}

/**
 * A missing `stored` means refusal. `expected` is filled either way, so the caller can word the
 * failure without knowing the type.
 */
interface ReadValue {
  readonly stored?: StyleValue;
  /** For a value that can't be stored. */
  readonly expected: string;
}

/** LVGL 8 has 16 bits for a length. Of longer ones something else is left. */
const longest = 32767;

function readStyleValue(
  prop: StylePropDef,
  value: StyleValue,
  project: ProjectDocument,
): ReadValue {
  // A property without limits of its own gets -32767 to 32767.
  const { valueType, min = -longest, max = longest } = prop;
  const storedIf = (isAccepted: boolean) => (isAccepted ? value : undefined);
  // Nothing is converted: the text "12" is no integer here and is refused.
  const isWhole = (from: number, to: number) =>
    Number.isInteger(value) && Number(value) >= from && Number(value) <= to;
  switch (valueType) {
    case 'COLOR':
      return {
        stored: storedIf(hexColorPattern.test(String(value))),
        expected: 'a color like #RRGGBB',
      };
    case 'OPA':
      return {
        stored: storedIf(isWhole(0, 255)),
        expected: 'an integer from 0 (transparent) to 255 (opaque)',
      };
    case 'INT':
      // For a property without a maximum, 1.5 is answered with "an integer", while 40000 is told
      // the range, since there the size is the problem.
      return {
        // LVGL crashes with some widths that the editor doesn't let the user enter either.
        stored: storedIf(isWhole(min, max)),
        expected:
          prop.max === undefined && !Number.isInteger(value)
            ? 'an integer'
            : `an integer from ${min} to ${max}`,
      };
    case 'BOOL':
      return { stored: storedIf(typeof value === 'boolean'), expected: 'a boolean' };
    case 'ENUM':
      return readOptions(prop, value);
    case 'FONT':
      return readTypography(value, project);
    case 'TEXT':
      return { stored: storedIf(typeof value === 'string'), expected: 'a string' };
  }
}

/**
 * Matches names without regard to case or outer spaces and stores the spelling of the list. With
 * the options TOP and LEFT and `multiSelect`, "top | left" becomes "TOP|LEFT". Without
 * `multiSelect` the text isn't split, so it would match nothing.
 */
function readOptions({ options = [], multiSelect }: StylePropDef, value: StyleValue): ReadValue {
  const list = options.join(', ');
  const names = multiSelect ? String(value).split('|') : [String(value)];
  const chosen = names.map((name) =>
    options.find((option) => option.toLowerCase() === name.trim().toLowerCase()),
  );
  // An unknown name leaves `undefined` in the list, and a repeated one makes the set smaller:
  // "top|TOP" gives two names but a set of one. Both are refused.
  const isValid = chosen.every(Boolean) && new Set(chosen).size === chosen.length;
  return {
    stored: isValid && typeof value === 'string' ? chosen.join('|') : undefined,
    expected: multiSelect ? `one or more of: ${list} joined with "|"` : `one of: ${list}`,
  };
}

/**
 * Takes either a bare id or a stored reference, so a value read from a widget can be sent back.
 * Both are stored as a reference, for example `typo:Default`.
 */
function readTypography(value: StyleValue, { typographies }: ProjectDocument): ReadValue {
  if (typeof value !== 'string' || !value) {
    return { expected: 'a typography id from resource_list' };
  }
  // The default typography counts even if the project doesn't list it.
  const ids = withDefaultTypography(typographies).map(({ id }) => id);
  const id = typographyIdOfRef(value) ?? value;
  return {
    stored: ids.includes(id) ? toTypographyRef(id) : undefined,
    expected: `one of the project typographies: ${ids.join(', ')}`,
  };
}
