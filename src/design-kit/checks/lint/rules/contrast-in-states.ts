/*
 * Finds children that become faint when their parent changes its main colours in a state, even
 * though their own styles stay the same. The children are placed once on the default surface and
 * once on that of each coloured state, and faintAfter compares the two. The hint is replaced, as
 * the remedy lies in the parent's bg_color.
 */
import { contextIn } from '../../device/text-context.ts';
import { textSurface } from '../../device/text-surface.ts';
import type { LintContext } from '../lint-context.ts';
import { placeInWidget } from '../widget-places.ts';
import { faintAfter, type FaintWidget, placeAll } from './changed-colors.ts';
import { coloredStates, surfaceAround } from './contrast.ts';
import type { PlacedWidget, WidgetPlace } from './rule.ts';

const main = { part: 'main' } as const;

/** What lies in a widget and can hardly be seen once that is checked, pressed and so on. */
export function contrastInStates(
  placed: PlacedWidget,
  context: LintContext,
): readonly FaintWidget[] {
  const { widget } = placed;
  const states = coloredStates(widget, main);
  if (states.length === 0) return [];
  const outside = surfaceAround(placed);
  const inner = contextIn(widget, context);
  const childrenIn = (state: string) => {
    const surface = textSurface(widget, main, state, outside, context.themeDisplay);
    // The three colour fields must follow the spread, or the children would be judged by the
    // parent's default colours in every state.
    const inside: WidgetPlace = {
      ...placeInWidget(placed, context),
      color: surface.ground,
      textColor: surface.textColor,
      isUsual: surface.isUsual,
    };
    return placeAll(widget.children, inside, inner);
  };
  const usual = childrenIn('default');
  return states.flatMap((state) => {
    const occasion = { when: `while ${widget.varName} is ${state}`, state };
    const hint = `Give ${widget.varName} another bg_color for its state ${state}.`;
    return faintAfter({ occasion }, usual, childrenIn(state), inner).map((found) => ({
      ...found,
      problem: { ...found.problem, hint },
    }));
  });
}
