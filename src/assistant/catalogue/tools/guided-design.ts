/*
 * Declares the tools that lead from a request to a finished screen. design_start comes first,
 * since design_options, theme_apply and pattern_insert refuse to run before it is done; then a
 * direction is picked, the theme applied and parts inserted, the theme before the parts because
 * they take their text styles and colors from it. Lists of kinds, themes, corner styles and parts
 * are turned into text while the module loads, from the same design-kit tables that feed the
 * enums, so a new entry there reaches both.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { hexColorPattern } from '../../../design-kit/applied-theme.ts';
import { defaultOptionCount, designStyles } from '../../../design-kit/directions/design-options.ts';
import { kindTexts, screenKinds } from '../../../design-kit/directions/kinds.ts';
import { typographyRoles } from '../../../design-kit/metrics.ts';
import { patternDefinitions } from '../../../design-kit/patterns/pattern-definitions.ts';
import {
  type CornerStyle,
  cornerStyles,
  designThemes,
  themeIds,
} from '../../../design-kit/themes.ts';
import { defineTool, editsDocument, editsProject, readsDesign } from '../tool-spec.ts';

// The road to a new screen: ask the user, choose a direction and a theme, insert ready-made parts.

const answersAnew = { ...readsDesign, annotations: { readOnlyHint: true } } as const;

/**
 * Used both as the array limit and in the text about it, so the number the assistant reads is the
 * number that is enforced.
 */
const maxQuestions = 2;

/**
 * One schema serves both calls of the exchange, so the fields of the second call are optional.
 * request is required in both, also when askId is given. The first call either returns the answers
 * directly or an askId with a message for the user; in the second case the assistant has to stop
 * and pass on what the user replied, under that askId. runsIn comes after the spread, so it holds
 * whatever the shared flags say.
 */
export const designStart = defineTool({
  ...answersAnew,
  name: 'design_start',
  runsIn: 'main',
  description: oneLine`
    Call this FIRST, before you design or restyle a screen of the open project: it asks the USER how
    to design it. design_options, theme_apply and pattern_insert refuse to run until it is done. The
    user picks the style ("safe": the built-in layouts, tidy and common; "individual": you design
    freely; "auto": the same as safe), answers the content questions and picks the interactions that
    the screen needs. Where the chat client supports forms, a form is shown in the chat and the call
    returns the answers directly with status "started". Otherwise it returns status "ask-user" with
    a ready message and an askId: show the message word for word, then END YOUR TURN and wait; never
    answer it yourself. After the user's reply call design_start again with askId, style, answers,
    interactions and userReply. The answers are remembered for 30 minutes of design work, so later
    screens are not asked again (status "already-started"); force true asks again. Never changes the
    project.`,
  input: {
    request: z
      .string()
      .min(1)
      .max(500)
      .describe(
        "The user's design request in their own words; the questions are in Chinese when it is, else in English.",
      ),
    kind: z
      .enum(screenKinds)
      .optional()
      .describe('Kind of screen, for ready-made content questions when you give none.'),
    questions: z
      .array(
        z.strictObject({
          question: z.string().min(1).max(120),
          options: z.array(z.string().min(1).max(60)).min(2).max(5),
        }),
      )
      .max(maxQuestions)
      .optional()
      .describe(
        `Up to ${maxQuestions} content questions of your own, in the user's language, each with 2-5 answers; default the questions of the kind.`,
      ),
    askId: z
      .string()
      .min(1)
      .max(40)
      .optional()
      .describe('Second call only: the askId that the first call returned.'),
    style: z
      .enum(designStyles)
      .optional()
      .describe('Second call only: the style the user chose (A = safe, B = individual, C = auto).'),
    answers: z
      .array(z.string().min(1).max(200))
      .max(4)
      .optional()
      .describe("Second call only: the user's answers to the content questions."),
    interactions: z
      .array(z.string().min(1).max(120))
      .max(8)
      .optional()
      .describe('Second call only: the interactions the user wants (such as "tap play to pause").'),
    userReply: z
      .string()
      .min(1)
      .max(1000)
      .optional()
      .describe("Second call only: the user's reply word for word."),
    force: z
      .boolean()
      .optional()
      .describe(
        'Ask again although an earlier answer is remembered (the user wants another style).',
      ),
  },
});

/**
 * Each entry reads like "kind (description)". Every kind needs its entry in kindTexts: a gap would
 * throw here on load, before any tool is defined.
 */
const kinds = screenKinds.map((kind) => `${kind} (${kindTexts[kind].description})`);

/**
 * Without seed two equal calls may give different directions, which fits the annotations of
 * answersAnew: they replace those of readsDesign as a whole, as a spread does not merge nested
 * objects, and claim read-only but not idempotent. To get an earlier pick again, pass the seed it
 * returned; 0 is a valid seed, so presence must be tested against undefined and not by truthiness.
 */
export const designOptions = defineTool({
  ...answersAnew,
  name: 'design_options',
  description: oneLine`
    Get a few DIFFERENT design directions for one screen before you build it, so two designs of the
    same request do not look the same. Each call picks at random (give seed to repeat a pick) a
    layout idea, a base theme, an accent color and a corner style, and lays the parts out for THIS
    display: calls is a ready list of theme_apply + pattern_insert calls (with x/y/w/h) that builds
    the skeleton, and ownParts are empty areas left for your own widgets (ops_apply). The params in
    calls are EXAMPLE content: replace texts and values with the user's real content (shorter or
    longer lists may need a taller or shorter box). Pick the option that suits the request best,
    change anything you like, or ignore all of them and design your own. Kinds: ${kinds.join('; ')}.
    Never changes anything.`,
  input: {
    kind: z.enum(screenKinds).describe('What kind of screen you are designing.'),
    mode: z
      .enum(['ready', 'brief'])
      .optional()
      .describe(
        '"ready" (default): directions with positions and a ready list of calls that builds the skeleton (safe, tidy, common look). "brief": no positions and no calls, only a design brief (concept, hero element, mood, theme, details to add, parts to use and avoid) for you to build with your own layout: more individual, but it depends on your own design skill.',
      ),
    count: z
      .int()
      .min(1)
      .max(5)
      .optional()
      .describe(`How many directions, default ${defaultOptionCount}.`),
    seed: z
      .int()
      .min(0)
      .optional()
      .describe('Repeat an earlier pick with the seed it returned. Default: a new random pick.'),
  },
});

/**
 * The ids are quoted so that they stand out as literal values for the theme field. The text comes
 * from designThemes but the enum from themeIds, so the two must name the same themes: an id in
 * just one of them would be offered and refused, or accepted without a description.
 */
const themes = designThemes.map(({ id, description }) => `"${id}" (${description})`);

/**
 * Object.keys is typed as string[], so the cast restores the union of names for the enum of the
 * radius field. It is not checked at run time and holds as long as cornerStyles has no keys beyond
 * CornerStyle.
 */
const cornerNames = Object.keys(cornerStyles) as CornerStyle[];
/**
 * Gives the assistant the pixel sizes behind each name, since the radius field accepts only the
 * name and not a number.
 */
const corners = cornerNames.map((name) => {
  // These property names are also token names: the text of theme_apply uses "token:radius_md" as
  // an example for widget_set_style.
  const { radius_sm, radius_md, radius_lg } = cornerStyles[name];
  // Radii of 4, 8 and 16 would read as (4/8/16 px) after the quoted name, small to large.
  return `"${name}" (${radius_sm}/${radius_md}/${radius_lg} px)`;
});

/**
 * Only the base theme is required; accent and corner style fall back to those of the theme. The
 * second argument of regex is the message for a color that does not match, such as "red", and
 * shows the expected form. Repeating the call is not neutral: it sets text sizes back and restyles
 * screens, while widgets built earlier keep the colors they got, so a theme is best settled before
 * parts are inserted.
 */
export const themeApply = defineTool({
  ...editsProject,
  name: 'theme_apply',
  description: oneLine`
    Apply a visual theme to the whole project in one call: a base theme (background, card surfaces,
    text and status colors) plus optionally your OWN accent color and corner style. Base themes:
    ${themes.join('; ')}. Choose the base by light or dark and by mood, the accent by the subject of
    the request: it colors buttons, active tabs, sliders, progress and highlights. The tool keeps
    the accent readable on the background and says when it had to adjust it. It (1) creates or
    updates the text styles ${typographyRoles.join(', ')} with sizes that fit the display width, (2)
    sets the background of every screen to the theme background and (3) remembers the accent and
    radius in the project. Other widgets are NOT touched. Returns the theme tokens (color names and
    values, radii) and the spacing metrics of the display (margin, gap, touch size, row height) for
    your layout. Afterwards widget_set_style accepts "token:<name>" for COLOR and INT values (such
    as bg_color "token:surface", radius "token:radius_md", text_color "token:text") and replaces it
    by the theme value; it recognizes the theme by the screen background, so call theme_apply first.
    pattern_insert uses the same theme. The call is one undo step. Calling it again restyles screens
    and sets text sizes back, which warnings tell, while widgets already built keep their colors.
    dryRun reports without changing anything.`,
  input: {
    theme: z.enum(themeIds).describe('Base theme id.'),
    accent: z
      .string()
      .regex(hexColorPattern, 'A color "#RRGGBB".')
      .optional()
      .describe(
        'Your own accent color "#RRGGBB", such as "#E53935" red, "#FF8F00" amber, "#00BFA5" teal; default the accent of the base theme.',
      ),
    radius: z
      .enum(cornerNames)
      .optional()
      .describe(`Corner style: ${corners.join(', ')}; default that of the base theme.`),
    dryRun: z
      .boolean()
      .optional()
      .describe('Report the changes without applying them; default false.'),
  },
});

/**
 * Lower case because the titles stand in the middle of a sentence. The whole title is lowered, not
 * just its first letter, so an abbreviation loses its capitals too: "QR code" would become "qr
 * code".
 */
const patternTitles = patternDefinitions.map(({ title }) => title.toLowerCase());

/**
 * The description only names the parts; their parameters come with the result as JSON Schema. The
 * assistant therefore has to call this before pattern_insert, whose params field accepts any
 * object and does not show what a part expects.
 */
export const patternList = defineTool({
  ...answersAnew,
  name: 'pattern_list',
  description: oneLine`
    List the design PARTS that pattern_insert builds in one call: ${patternTitles.join(', ')}. Each
    entry has id, purpose and its params as a JSON Schema. Parts are laid out for the display size
    and use the applied theme. There are no whole-screen templates: you decide the layout
    (design_options suggests some) and add your own widgets with ops_apply. Each part is marked
    group "block" (a ready-made combination such as a data card or the media parts: quick, but every
    design that uses it looks the same) or "atom" (a small building piece such as title bar, badge,
    icon button, gauge). Mode "free" lists only the atoms, for a more individual design. Never
    changes anything.`,
  input: {
    mode: z
      .enum(['all', 'free'])
      .optional()
      .describe('all (default): every part, each marked block or atom. free: only the atoms.'),
  },
});

/**
 * Zero is allowed, as it is the left or top edge, but negative values are refused. Leaving it out
 * differs from passing 0: the part then goes to its own default place.
 */
const position = (description: string) => z.int().min(0).optional().describe(description);
/**
 * Unlike a position it must be at least 1, since a part without width or height would have no
 * area. There is no upper limit because the display size is not known here.
 */
const size = (description: string) => z.int().positive().optional().describe(description);

/**
 * params is an open record because its shape depends on the chosen pattern, so a wrong parameter
 * name passes this schema. The ids in the enum and the titles in pattern_list come from the same
 * patternDefinitions. For stacking parts, the result gives the edges: a part at y 60 with h 100
 * reports bottom 160, the y from which the next one can start, plus a gap. With dryRun the part is
 * built and rolled back, so its real size is known before anything stays on the screen.
 */
export const patternInsert = defineTool({
  ...editsDocument,
  name: 'pattern_insert',
  description: oneLine`
    Build one design PART on the ACTIVE screen in one call. Parts are pieces, not screens: you
    decide which parts a screen has, where and how big (x, y, w, h; design_options suggests layouts)
    and add your own widgets with ops_apply. A part takes care of spacing, alignment, readable theme
    colors, touch sizes, icons that the device can show and text that fits, so do not restyle it
    unless asked. It needs a theme: call theme_apply first, which creates the text styles
    (${typographyRoles.join(', ')}), the screen background and the accent. Without x, y, w, h a part
    goes to its default place (bars at the top or bottom, content under the title bar,
    confirm_dialog over the whole screen). The result tells where the next block can go: bottom
    (y + h), right (x + w) and freeArea, the largest empty rectangle left next to or below it.
    Targets such as back or target screens must already exist. All-or-nothing and ONE undo step,
    exactly like ops_apply; dryRun builds and rolls back, and so tells how large a part will be.
    Returns the root widget id and varName, the widget ids by role (for widget_update and
    widget_set_events), the final box, notes about what was left out, and designCheck.`,
  input: {
    pattern: z
      .enum(patternDefinitions.map(({ id }) => id))
      .describe('Pattern id from pattern_list.'),
    params: z
      .record(z.string(), z.unknown())
      .optional()
      .describe('Pattern params, see pattern_list.'),
    x: position("X of the part; default the part's default."),
    y: position("Y of the part; default the part's default."),
    w: size("Width; default the part's default."),
    h: size("Height; default the part's default."),
    dryRun: z
      .boolean()
      .optional()
      .describe('Build and roll back, changing nothing; default false.'),
  },
});
