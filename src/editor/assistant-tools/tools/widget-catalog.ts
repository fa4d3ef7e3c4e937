import { groupBy } from '../../../base/lists.ts';
import { eventAvailability, type EventObstacle } from '../../../model/events/event-availability.ts';
import { offeredEventTypes } from '../../../model/events/trigger-events.ts';
import { profileEventTypes } from '../../../model/lvgl/profiles.ts';
import { getStyleGroups } from '../../../model/styles/offered-groups.ts';
import { styleGroupTable, type StylePropDef } from '../../../model/styles/style-groups.ts';
import { getStyleParts } from '../../../model/styles/style-parts.ts';
import { isStylePropApplicable } from '../../../model/styles/style-rules.ts';
import { getStyleStates } from '../../../model/styles/style-states.ts';
import { newWidgetSize } from '../../../model/widgets/new-widget.ts';
import { getWidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../../../model/widgets/widget-def.ts';
import { editorProfileFor } from '../../preview/editor-profiles.ts';
import { requireProject, requireWidgetDef } from '../finding.ts';
import type { ReadHandler } from '../tool-handlers.ts';
import { notesOnType } from '../widget-properties.ts';

export const widgetCatalog: ReadHandler<'widget_catalog'> = (state, { type }) => {
  const { lvglVersion, display } = requireProject(state);
  const nameType = (def: WidgetDef) => ({
    type: def.type,
    displayName: def.displayName,
    category: def.category,
    defaultSize: newWidgetSize(def, display),
    ...(def.container && { container: true }),
  });
  if (type !== undefined) {
    const def = requireWidgetDef(state, type);
    return { ...nameType(def), ...describeType(def, lvglVersion) };
  }
  const defs = getWidgetRegistry(lvglVersion).getAllWidgets();
  return { lvglVersion, count: defs.length, widgets: defs.map(nameType) };
};

function describeType({ type, props }: WidgetDef, lvglVersion: string | undefined) {
  const events = offeredEvents(type, lvglVersion);
  const flags = events.flatMap(({ code, flag }) => (flag ? [[code, flag] as const] : []));
  const parts = getStyleParts(type, editorProfileFor(lvglVersion).style);
  const notes = notesOnType(type, lvglVersion);
  const byCategory = groupBy(events, ({ category }) => category);
  return {
    lvglVersion,
    properties: props.map(describeProp),
    ...(notes.length > 0 && { notes }),
    styles: Object.fromEntries(
      parts.map((part) => [part, describeStyles(type, part, lvglVersion)]),
    ),
    events: Object.fromEntries(
      [...byCategory].map(([category, offered]) => [category, offered.map(({ code }) => code)]),
    ),
    ...(flags.length > 0 && { eventsRequireFlag: Object.fromEntries(flags) }),
  };
}

const describeProp = (prop: PropDef) => ({
  key: prop.key,
  type: prop.type,
  default: prop.defaultValue,
  ...(prop.options && { options: prop.options }),
  ...(prop.min !== undefined && { min: prop.min }),
  ...(prop.max !== undefined && { max: prop.max }),
  ...(prop.resourceKind && { resourceKind: prop.resourceKind }),
  ...(prop.visibleWhen && { conditional: true }),
});

function describeStyles(type: string, part: string, lvglVersion: string | undefined) {
  const props = offeredStyleProps(type, part, lvglVersion);
  return {
    states: getStyleStates(type, part),
    properties: Object.fromEntries(props.map((prop) => [prop.key, describeValueType(prop)])),
  };
}

function describeValueType({ valueType, options, multiSelect }: StylePropDef): string {
  if (valueType !== 'ENUM' || !options) return valueType;
  return `ENUM(${options.join('|')})${multiSelect ? ' combinable with |' : ''}`;
}

/** The style properties that clients can set on one part: those that the style editor shows. */
export function offeredStyleProps(
  type: string,
  part: string,
  lvglVersion: string | undefined,
): readonly StylePropDef[] {
  const { style } = editorProfileFor(lvglVersion);
  const { p0Groups, p1Groups } = getStyleGroups(type, part);
  const hasCorners = p0Groups.some(({ groupKey }) => groupKey === 'border');
  const general = styleGroupTable.find(({ groupKey }) => groupKey === 'general');
  const corners = hasCorners && general?.properties.find(({ key }) => key === 'radius');
  const props = [...p0Groups, ...p1Groups].flatMap(({ properties }) => properties);
  return [...props, ...(corners ? [corners] : [])].filter(
    ({ key, unsupported }) => !unsupported && isStylePropApplicable(type, key, part, style),
  );
}

export interface OfferedEvent {
  readonly code: string;
  readonly category: string;
  /** Without it the widget never sends the event. */
  readonly flag?: string;
}

/** The events that clients can bind on widgets of a type. */
export function offeredEvents(
  type: string,
  lvglVersion: string | undefined,
): readonly OfferedEvent[] {
  return offeredEventTypes(profileEventTypes(lvglVersion)).flatMap(({ code, category }) => {
    const obstacle = eventAvailability(code, type);
    if (!obstacle) return [{ code, category }];
    const flag = liftingFlags[obstacle];
    return flag ? [{ code, category, flag }] : [];
  });
}

const liftingFlags: Readonly<Partial<Record<EventObstacle, string>>> = {
  needClickable: 'clickable',
  needCheckable: 'checkable',
  needScrollable: 'scrollable',
};
