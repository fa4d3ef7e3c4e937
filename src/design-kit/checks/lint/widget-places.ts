import { placeInside } from '../../../model/geometry/box.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { hexColorPattern } from '../../applied-theme.ts';
import {
  fillColor,
  fixedContentColor,
  mainColor,
  usualFillOf,
  usualTextColor,
} from '../device/main-style.ts';
import type { TextContext } from '../device/text-context.ts';
import { areaFor } from '../layout/children-room.ts';
import { colorBehindContent, groundsOf } from '../layout/ground-of.ts';
import { asShown, isHidden, isShownInLayout } from '../layout/layout-widgets.ts';
import type { LintContext } from './lint-context.ts';
import type { PlacedWidget, WidgetPlace } from './rules/rule.ts';

// What widgets have around them, as the rules need to know it.

export function placeOnScreen(
  { background = '', backgroundOpacity, backgroundImage, backgroundGradDir = 'NONE' }: Screen,
  { width: w, height: h, theme }: LintContext,
): WidgetPlace {
  const isBare = backgroundOpacity === 0 && !backgroundImage;
  const color = !isBare && hexColorPattern.test(background) ? background : '#FFFFFF';
  const hasOneColor = !backgroundImage && (isBare || backgroundGradDir === 'NONE');
  return {
    isScreen: true,
    room: { w, h },
    // Only a theme tells that nothing else was meant to lie behind a transparent screen.
    color: !hasOneColor || (isBare && !theme) ? undefined : color,
    isBare,
    textColor: usualTextColor('lv_obj'),
  };
}

export function placeInWidget(
  { widget, place, ground }: PlacedWidget,
  context: TextContext,
): WidgetPlace {
  const color = colorBehindContent(widget, ground);
  const usualColor = usualTextColor(widget.type);
  const textColor = (!fixedContentColor(widget) && mainColor(widget, 'text_color')) || usualColor;
  return {
    isScreen: false,
    room: areaFor(widget, context).content,
    color,
    isBare: place.isBare && !fillColor(widget),
    textColor,
    isUsual: color === usualFillOf(widget.type) && textColor === usualColor,
  };
}

/** The siblings that are shown, at first or by an event, with what each of them lies on. */
export function placeSiblings(
  tree: WidgetTree,
  place: WidgetPlace,
  context: TextContext,
): readonly PlacedWidget[] {
  const grounds = groundsOf(tree, place.color);
  const all = tree.map((widget, index) => ({ widget, place, ...grounds[index] }));
  const shown = all.filter(({ widget }) => isShownInLayout(widget));
  return [...shown, ...layersShownLater(all, context)];
}

/**
 * The hidden widgets that events show, as if they were shown: each by itself, as its siblings may be
 * pages that are hidden by then.
 */
function layersShownLater(
  siblings: readonly PlacedWidget[],
  { effects: { isSwitched } }: TextContext,
): readonly PlacedWidget[] {
  return siblings.flatMap((hidden, at) => {
    if (!isHidden(hidden.widget) || !isSwitched(hidden.widget.id)) return [];
    const widget = asShown(hidden.widget);
    if (!isShownInLayout(widget)) return [];
    const isGroundUnsure = siblings
      .slice(0, at)
      .some((below) => isSwitched(below.widget.id) && isInside(widget, below.widget));
    return { ...hidden, widget, ...(isGroundUnsure && { ground: undefined }) };
  });
}

const isInside = (widget: WidgetNode, other: WidgetNode) => placeInside(widget, other) === 'inside';
