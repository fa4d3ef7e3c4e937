/*
 * Walks a widget tree and gathers image paths from plain properties, style changes, style-setting
 * event actions, animation frames and list entries. The helpers hand back raw values of unknown
 * type, with gaps and repeats, and collectImageRefs alone sorts them out at the end. A new place
 * that can hold an image needs a line in widgetImageRefs or listImageRefs, or its paths are
 * missing from the result.
 */
import { imageSourceProps } from '../../model/resources/widget-images.ts';
import { normalizeListItems } from '../../model/widgets/list-items.ts';
import type { EventAction } from '../../model/events/event-action.ts';
import type { StyleChange } from '../../model/styles/style-change.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../model/widgets/widget-tree.ts';

/** The paths of all images that the widgets show or that their events put into others, sorted. */
export function collectImageRefs(tree: WidgetTree): readonly string[] {
  const refs = [...walkWidgets(tree)].flatMap(widgetImageRefs);
  // Unset fields arrive as undefined and drop out here, so the helpers need no checks. Trimming
  // comes before the Set, so 'a.png ' and 'a.png' count once.
  const paths = refs.filter((ref) => typeof ref === 'string').map((ref) => ref.trim());
  return [...new Set(paths)].filter((path) => path).sort();
}

/** As they stand in the widget's fields. */
function widgetImageRefs(widget: WidgetNode): readonly unknown[] {
  const { type, properties, styleChanges, events = [], animImgSrc = [] } = widget;
  return [
    ...(imageProps[type] ?? []).map((key) => properties[key]),
    ...styleImageRefs(styleChanges),
    ...events.flatMap((event) => event.actions).flatMap(actionImageRefs),
    ...animImgSrc,
    ...listImageRefs(widget),
  ];
}

/**
 * A copy, so the shared table stays as it is while this one also covers lv_gif.
 */
const imageProps: typeof imageSourceProps = { ...imageSourceProps, lv_gif: ['src'] };

function styleImageRefs(changes: readonly StyleChange[] = []): readonly unknown[] {
  return changes
    .filter(({ property }) => property === 'bg_img_src' || property === 'arc_img_src')
    .map(({ value }) => value);
}

function actionImageRefs(action: EventAction): readonly unknown[] {
  if (action.type !== 'set-style') return [];
  const { styleChanges, valueChanges = [] } = action;
  return [
    ...styleImageRefs(styleChanges),
    ...valueChanges.filter(({ property }) => property === 'image').map(({ value }) => value),
  ];
}

function listImageRefs(widget: WidgetNode): readonly unknown[] {
  const { canvasShapes = [], winButtons = [], listItems, meterIndicators = [] } = widget;
  // The kind of an entry decides: an imageSrc left on an entry of another kind is ignored.
  return [
    ...canvasShapes.filter((shape) => shape.type === 'IMAGE'),
    ...winButtons.filter((button) => button.type === 'IMAGE'),
    ...normalizeListItems(listItems).filter((item) => item.type === 'image'),
    ...meterIndicators.filter((indicator) => indicator.kind === 'needle_img'),
  ].map((item) => item.imageSrc);
}
