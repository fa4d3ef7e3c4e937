/*
 * Declares two tools that judge a design, one for errors that would harm the build and one for
 * design quality, and a third that repairs what can be fixed exactly. Their descriptions are put
 * together on load from lists of ids and tables with one text per id, with limits taken from the
 * checking code, so the text follows those values. The judging tools share their scope inputs and
 * change nothing. The repair works on the active screen only and uses both kinds of check to
 * decide whether a fix may stay.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { compactLimits, usualLimits } from '../../../design-kit/checks/lint/lint-context.ts';
import {
  autofixRuleIds,
  type LintRule,
  lintRuleIds,
} from '../../../design-kit/checks/lint/lint-finding.ts';
import { manyWidgets } from '../../../design-kit/checks/lint/rules/screen-rules.ts';
import {
  type ValidationCheck,
  validationCheckIds,
} from '../../../design-kit/checks/validation/found-issue.ts';
import { compactWidth } from '../../../design-kit/metrics.ts';
import { defineTool, editsDocument, readsDesign, reference } from '../tool-spec.ts';

// What judges a design, and what mends it.

const checkTexts: Readonly<Record<ValidationCheck, string>> = {
  names:
    'widget varNames that are not valid C identifiers or repeat within a screen; screen names that are invalid or collide: errors that break the build',
  events:
    'actions whose target widget or screen no longer exists, set-value actions that the target type does not support, events without an event code',
  resources:
    "images, font files, typographies and translation keys in use but missing from the project's resource lists, as resource_list shows them; not compared with the disk",
  bounds: 'widgets outside the display or their container',
  overlap:
    'siblings that overlap heavily, lie inside a container sibling without being its child, or are drawn over others from beyond their own box, such as the knob of a slider',
};

/**
 * Typed by LintRule, so a new rule does not compile until it has a text here. Sizes and counts are
 * quoted from the lint code, not repeated by hand. The info level for widgets starts at half of
 * manyWidgets: a value of 60 would read 30 and 60, and an odd one would show a fraction.
 */
const ruleTexts: Readonly<Record<LintRule, string>> = {
  margin: 'widgets on the screen too close to its edge or flush with it',
  grid: 'x, y, w, h off the 4 px grid',
  'touch-size': `tappable widgets smaller than ${usualLimits.touch} px, ${compactLimits.touch} px on displays up to ${compactWidth} px wide`,
  'touch-gap': `tappable neighbors closer than ${usualLimits.gap} px, ${compactLimits.gap} px on small displays`,
  contrast:
    "text color, or LVGL's own line color, below WCAG AA on what lies behind it: the widget's own background or else that of its containers or the screen",
  'text-fit':
    'text that does not fit, as LVGL measures it (for imported fonts this is an estimate), and widgets too small for what is drawn in them',
  'cjk-font': 'Chinese, Japanese or Korean text that a built-in font cannot show',
  glyph:
    'another letter, a symbol or emoji that the font cannot show; where there is one, the fix swaps in the LVGL built-in icon',
  'dead-control': 'buttons without an event; one info per screen lists them',
  'type-scale': 'every text in the Default style, or too many font sizes on one screen',
  'widget-count': `more than ${manyWidgets / 2} widgets on a screen is an info, more than ${manyWidgets} a warning`,
};

/**
 * Gives each id with its text in brackets, in the order of the ids and not of the table; the id
 * "grid" with fixTexts gives "grid (snap x, y, w, h to the 4 px grid)". The shared type parameter
 * makes the compiler demand a text for every id that is passed. It must stay above the tools,
 * which call it while the module loads.
 */
const listTexts = <Id extends string>(ids: readonly Id[], texts: Readonly<Record<Id, string>>) =>
  ids.map((id) => `${id} (${texts[id]})`).join(', ');

/**
 * Caps the list of issues, not the counting: with 130 issues found, 100 are listed and the summary
 * still counts 130.
 */
export const defaultMaxIssues = 100;

/**
 * Spread into the inputs of both judging tools so that they select screens and limit output alike.
 * The repair tool leaves it out, as it has no choice of screen.
 */
const scope = {
  screen: reference('Screen id or name; default all screens.').optional(),
  maxIssues: z
    .int()
    .min(1)
    .max(200)
    .optional()
    .describe(
      `Most issues to list, default ${defaultMaxIssues}; the summary still counts everything.`,
    ),
};

/**
 * Moves the tool from the toolset of readsDesign to 'project', and replaces the inherited
 * annotations as a whole. An empty checks array is refused, so running every check means leaving
 * the field out; ids outside validationCheckIds are refused as well.
 */
export const projectValidate = defineTool({
  ...readsDesign,
  name: 'project_validate',
  toolset: 'project',
  annotations: { readOnlyHint: true },
  description: oneLine`
    Find problems before you generate or compile code, including unsaved edits of the active screen.
    Never changes anything. Checks: ${listTexts(validationCheckIds, checkTexts)}. Hidden widgets,
    keyboards, message boxes and floating widgets are skipped by bounds and overlap; children that
    extend past a scrolling container are reported at a lower severity. Each issue has check,
    severity (error, warning or info), screen, widget (id and varName), message and, where a fix is
    obvious, hint. Errors come first; ok is true when there are no errors.`,
  input: {
    checks: z
      .array(z.enum(validationCheckIds))
      .min(1)
      .optional()
      .describe('Checks to run; default all.'),
    ...scope,
  },
});

/**
 * A fix names widget_update or widget_set_style, and both are in the list that ops_apply permits;
 * dropping either there would break the advice to pass a fix on as it is. As with the checks,
 * rules must hold at least one id or be left out.
 */
export const designLint = defineTool({
  ...readsDesign,
  name: 'design_lint',
  toolset: 'project',
  annotations: { readOnlyHint: true },
  description: oneLine`
    Judge how good the design is for a small embedded display, as a complement to project_validate.
    Never changes anything. It applies the rules of the design-guidelines resource:
    ${listTexts(lintRuleIds, ruleTexts)}. Each issue has rule, severity (warning or info), screen,
    widget (id and varName), message, hint and, where the fix is exact, fix {tool, args} that names
    widget_update or widget_set_style: pass it to ops_apply as is, or leave it to design_autofix.
    Texts that events set and hidden widgets that events show are judged as well, and so is what
    lies in a component: such an issue names it in component. Warnings come first; ok is true when
    there are no warnings.`,
  input: {
    rules: z.array(z.enum(lintRuleIds)).min(1).optional().describe('Rules to run; default all.'),
    ...scope,
  },
});

/**
 * Says what the repair does, where ruleTexts says what is wrong, so the same id has a text in each
 * table. A rule that joins autofixRuleIds needs its entry here too.
 */
const fixTexts: Readonly<Record<(typeof autofixRuleIds)[number], string>> = {
  margin: 'move a widget off the screen edge',
  grid: 'snap x, y, w, h to the 4 px grid',
  'touch-size': 'enlarge a tappable widget to the minimum',
  contrast: 'switch the text color to a readable one',
  'text-fit':
    'widen a one-line text that wraps, enlarge a widget that is too small for its contents',
  glyph: 'swap a symbol that the font cannot show for the matching LVGL built-in icon',
};

/**
 * Rules that lint reports but the repair cannot mend, in the order of lintRuleIds. Of the eleven
 * with a rule text, six have a fix text, which leaves touch-gap, cjk-font, dead-control,
 * type-scale and widget-count. Comparing with some avoids a type error that includes can give when
 * the fixable ids are a narrower type than LintRule.
 */
const rulesWithoutFix = lintRuleIds.filter((rule) => !autofixRuleIds.some((id) => id === rule));

/**
 * Half of the 100 that a call may ask for. Each fix is followed by a new examination of the
 * screen, so the number also bounds the work of one call.
 */
export const defaultMaxFixes = 50;

/**
 * Keeps the annotations of editsDocument, unlike ops_apply, which marks itself destructive. The
 * rules input takes only ids from autofixRuleIds, so asking for a rule without a fix, such as
 * widget-count, fails validation instead of doing nothing. The list of unfixable rules in the text
 * is computed, so it shrinks by itself when a rule gains a fix.
 */
export const designAutofix = defineTool({
  ...editsDocument,
  name: 'design_autofix',
  description: oneLine`
    Fix the problems on the active screen that design_lint can fix exactly, and double-check every
    fix. Rules: ${listTexts(autofixRuleIds, fixTexts)}. Each fix is applied on its own, then the
    screen is examined again with design_lint and project_validate; the fix stays only when it
    removes its problem and creates no new warning or error, otherwise it is rolled back and
    reported in skipped with the reason (such as "would overlap X"). It changes only geometry, text
    colors and unshowable symbols of widgets that design_lint flagged, never other texts, widgets,
    events or screens. Problems without an exact fix (${rulesWithoutFix.join(', ')}, and text that
    cannot be widened) stay in remaining. The whole call is ONE undo step; dryRun does
    everything and rolls it all back. Returns applied (rule, widget, the change), skipped and
    remaining (the design_lint summary and issues after the fixes).`,
  input: {
    rules: z
      .array(z.enum(autofixRuleIds))
      .min(1)
      .optional()
      .describe('Rules to fix; default all of them.'),
    dryRun: z
      .boolean()
      .optional()
      .describe('Do it and roll it back, changing nothing; default false.'),
    maxFixes: z
      .int()
      .min(1)
      .max(100)
      .optional()
      .describe(`Most fixes to apply, default ${defaultMaxFixes}.`),
  },
});
