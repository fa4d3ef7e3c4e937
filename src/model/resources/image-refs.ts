/*
 * Finds and rewrites the image names in widgets with one piece of code. rewriteImageRefs lists the
 * fields that can name an image and sends each name through a mapper, which can rename, drop or
 * keep it. collectImageRefs runs the same rewriting over the whole tree with a mapper that only
 * notes the names, so a field added to rewriteImageRefs is collected too.
 */
import { type Change, changeFields, each, eachValue } from '../../base/change-fields.ts';
import type { EventAction, ValueChange } from '../events/event-action.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type {
  PropValue,
  WidgetNode,
  WidgetProperties,
  WidgetTree,
} from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { mapChangedRefs, mapRef, type RefMapper, refsMet } from './ref-mapper.ts';
import { imageSourceProps } from './widget-images.ts';

/** The images that the widgets show or that their events put into others, sorted. */
export function collectImageRefs(tree: WidgetTree): readonly string[] {
  // The rewritten widgets are thrown away; only the names that the mapper meets matter here.
  const refs = refsMet((mapper) => {
    for (const widget of walkWidgets(tree)) rewriteImageRefs(widget, mapper);
  });
  return [...refs].sort();
}

/** Maps every image that a widget names, in whatever field. Its children are not looked at. */
export function rewriteImageRefs(widget: WidgetNode, mapper: RefMapper): WidgetNode {
  // A record whose image is dropped stays, with an empty name, unlike a style change or a frame.
  const source = { imageSrc: (path: string) => mapRef(path, mapper) ?? '' };
  const styleChanges = mapChangedRefs<StyleChange>(isImageStyle, mapper);
  const action = mapActionImages(mapper);
  return changeFields(widget, {
    properties: mapProps(imageProps[widget.type] ?? [], mapper),
    styleChanges,
    componentOverrides: eachValue((override) =>
      changeFields(override, { properties: mapProps(allImageProps, mapper), styleChanges }),
    ),
    events: each((event) => changeFields(event, { actions: each(action) })),
    // Dropped frames close up, so the later ones move forward. flatMap builds a new array even if
    // no name changes, so the contents are compared and the old array is handed back. That lets an
    // unchanged widget stay the same object.
    animImgSrc: (frames) => {
      const mapped = frames.flatMap((frame) => mapRef(frame, mapper) ?? []);
      return mapped.join('\n') === frames.join('\n') ? frames : mapped;
    },
    canvasShapes: each((shape) => (shape.type === 'IMAGE' ? changeFields(shape, source) : shape)),
    winButtons: each((button) => (button.type === 'IMAGE' ? changeFields(button, source) : button)),
    listItems: each((item) => (item.type === 'image' ? changeFields(item, source) : item)),
    meterIndicators: each((indicator) =>
      indicator.kind === 'needle_img' ? changeFields(indicator, source) : indicator,
    ),
  });
}

/**
 * Actions of other types are returned as they are.
 */
function mapActionImages(mapper: RefMapper): Change<EventAction> {
  return (action) =>
    action.type === 'set-style'
      ? changeFields(action, {
          styleChanges: mapChangedRefs<StyleChange>(isImageStyle, mapper),
          valueChanges: mapChangedRefs<ValueChange>((property) => property === 'image', mapper),
        })
      : action;
}

export const isImageStyle = (property: string): boolean =>
  property === 'bg_img_src' || property === 'arc_img_src';

/**
 * The spread makes a copy, so the shared table gets no lv_gif entry.
 */
const imageProps: typeof imageSourceProps = { ...imageSourceProps, lv_gif: ['src'] };

/** An override doesn't say which type the widget inside the instance has. */
const allImageProps = [...new Set(Object.values(imageProps).flat())];

/**
 * Builds one change per key: ["src"] becomes { src: map }, and properties under other keys are
 * left alone. A dropped image leaves an empty string, so the key remains.
 */
function mapProps(keys: readonly string[], mapper: RefMapper): Change<WidgetProperties> {
  const map = (value: PropValue) => mapRef(value, mapper) ?? '';
  const changes = Object.fromEntries(keys.map((key) => [key, map]));
  return (properties) => changeFields(properties, changes);
}
