/*
 * Lists for each image the widgets that use it. collectWidgetImages gathers the raw values from
 * one widget, filters them and returns a set, and usageCollector applies it to the project.
 */
import type { EventAction } from '../events/event-action.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { baseWidgetRegistry } from '../widgets/widget-catalogue.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { isImageStyle } from './image-refs.ts';
import { type CollectUsage, usageCollector } from './usage-map.ts';

/** The widgets that use each image, by the path of the image. */
export const imageUsageMap: CollectUsage = usageCollector(collectWidgetImages);

/** The images that a widget names itself, in its styles, in its events or inside an instance. */
function collectWidgetImages(widget: WidgetNode): ReadonlySet<string> {
  const { type, properties, styleChanges, componentOverrides = {}, events = [] } = widget;
  // The properties to read depend on the widget's type. For an override only src is read, whatever
  // the type of the inner widget.
  const values = [
    ...imageProps(type).map((key) => properties[key]),
    ...styleImages(styleChanges),
    ...Object.values(componentOverrides).flatMap((override) => [
      override.properties?.src,
      ...styleImages(override.styleChanges),
    ]),
    ...events.flatMap((event) => event.actions).flatMap(actionImages),
  ];
  // A property that isn't set gives undefined here, and values of other types can occur too, so
  // only strings go on.
  const paths = values.filter((value) => typeof value === 'string');
  return new Set(paths.filter((path) => path.trim() !== ''));
}

function imageProps(type: string): readonly string[] {
  // A type that the registry doesn't know has no image properties, but its styles and events still
  // count.
  const props = baseWidgetRegistry.findByType(type)?.props ?? [];
  return props.filter((prop) => prop.resourceKind === 'image').map((prop) => prop.key);
}

/**
 * The default covers widgets, overrides and actions without style changes.
 */
function styleImages(changes: readonly StyleChange[] = []): readonly unknown[] {
  return changes.filter(({ property }) => isImageStyle(property)).map(({ value }) => value);
}

function actionImages(action: EventAction): readonly unknown[] {
  return action.type === 'set-style' ? styleImages(action.styleChanges) : [];
}
