/*
 * Judges a screen as a whole: buttons that do nothing, texts of one style or too many sizes, and
 * too many widgets. Two predicates look at single widgets, to tell idle buttons and marked tabs;
 * deadControl takes a list of idle buttons from its caller and compares it with what other screens
 * open. Nothing is kept between calls, and the problems carry a hint but no fix.
 */
import { firstNames } from '../../../../base/first-names.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import { defaultTypographyId } from '../../../../model/typographies/default-typography.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { countWidgets, walkWidgets } from '../../../../model/widgets/widget-tree.ts';
import type { ProblemOf } from '../lint-finding.ts';
import type { PlacedText } from './rule.ts';

// What only the whole screen tells.

/** A button that nobody has given anything to do. One that stays pressed shows what was chosen. */
export function isIdle({ type, events, flags }: WidgetNode): boolean {
  const isButton = type === 'lv_btn' || type === 'lv_imgbtn';
  // An empty list of events counts like a missing one.
  return isButton && !events?.length && !flags?.includes('checkable');
}

/** The tab that is open, which a line along its edge marks. It has nothing to do. */
export function isMarkedTab(tab: WidgetNode, siblings: readonly WidgetNode[]): boolean {
  // The mark has the tab's exact x and width and is less than a quarter as high: beside a tab of
  // 40, 9px passes and 10px doesn't.
  const isMark = ({ type, x, w, h }: WidgetNode) =>
    type === 'lv_obj' && x === tab.x && w === tab.w && h < tab.h / 4;
  // The line alone could be decoration, so some sibling must also open a screen before this counts
  // as a row of tabs.
  return siblings.some(isMark) && siblings.some((other) => screensOpenedBy(other).length > 0);
}

const screensOpenedBy = ({ events = [] }: WidgetNode) =>
  events
    .flatMap(({ actions }) => actions)
    .flatMap((action) => (action.type === 'screen-jump' && action.targetScreenId) || []);

/**
 * Limits the names in the message; details still carries the full list.
 */
const maxShownNames = 12;

export function deadControl(
  idleButtons: readonly WidgetNode[],
  screen: Screen,
  screens: readonly Screen[],
): (ProblemOf<'dead-control'> & { readonly widget: WidgetNode }) | undefined {
  if (idleButtons.length === 0) return undefined;
  const leadHere = textsThatOpen(screen, screens);
  // Buttons are matched by text alone. textsThatOpen leaves out empty texts, so a button without
  // one can't be excused here.
  const dead = idleButtons.filter(({ properties }) => !leadHere.has(properties.text));
  // The whole screen gets one problem, attached to the first dead button.
  const [widget] = dead;
  if (!widget) return undefined;
  const names = dead.map(({ varName }) => varName);
  const shown = firstNames(names, maxShownNames);
  const buttons = names.length > 1 ? `${names.length} buttons do` : '1 button does';
  return {
    widget,
    severity: 'info',
    message: `${buttons} nothing when tapped (no event): ${shown}.`,
    hint: 'Give each one an event with widget_set_events: screen-jump to open another screen, set-value text / value to change another widget, set-general visible to show or hide one, set-style to recolor one. Tell the user which ones are left for their own code.',
    details: { widgets: names },
  };
}

/**
 * The texts of the buttons on other screens that open this one. On the screen itself such a button is
 * the tab that is active.
 */
function textsThatOpen(screen: Screen, screens: readonly Screen[]): ReadonlySet<unknown> {
  return new Set(
    screens
      .filter(({ id }) => id !== screen.id)
      .flatMap(({ widgets }) => [...walkWidgets(widgets)])
      .filter((widget) => screensOpenedBy(widget).includes(screen.id))
      .flatMap(({ properties: { text } }) => text || []),
  );
}

export function typeScaleProblems(
  texts: readonly PlacedText[],
): readonly ProblemOf<'type-scale'>[] {
  if (texts.length < 3) return [];
  // Looks at the first version of each text; a font without a typography counts as the default
  // one.
  const isFlat = texts.every(
    ({ versions: [{ font }] }) =>
      (font.typographyId ?? defaultTypographyId) === defaultTypographyId,
  );
  // Without the comparison, sort would order numbers as strings and put 12 before 8.
  const sizes = [...new Set(texts.map(({ versions: [{ font }] }) => font.size))].sort(
    (a, b) => a - b,
  );
  const problems: ProblemOf<'type-scale'>[] = [];
  if (isFlat) {
    problems.push({
      severity: 'info',
      message: `All ${texts.length} texts on this screen use the Default style, so there is no visual hierarchy.`,
      hint: 'Create Title / Body / Caption with typography_set (or theme_apply) and apply them with widget_set_style text_font "typo:<id>".',
    });
  }
  // Four different sizes pass, a fifth is reported. This is checked apart from the flat style
  // above.
  if (sizes.length > 4) {
    problems.push({
      severity: 'info',
      message: `This screen uses ${sizes.length} different font sizes (${sizes.join(', ')}); more than 4 looks messy and costs flash.`,
      hint: 'Reuse the same few text styles (Title / Body / Caption).',
      details: { sizes },
    });
  }
  return problems;
}

/** More of them slow down the editor and the device. */
export const manyWidgets = 100;

export function widgetCount({ widgets }: Screen): ProblemOf<'widget-count'> | undefined {
  const count = countWidgets(widgets);
  // Up to 50 widgets pass, 51 to 100 give an info, and from 101 on it is a warning.
  if (count <= manyWidgets / 2) return undefined;
  const isHeavy = count > manyWidgets;
  return {
    severity: isHeavy ? 'warning' : 'info',
    message: `This screen has ${count} widgets${isHeavy ? ', which is heavy for a small MCU' : ''}.`,
    hint: 'Split the content over several screens, or use fewer, larger containers.',
    details: { count },
  };
}
