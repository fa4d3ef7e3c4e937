/*
 * Replays tool operations in memory and returns the widget tree they leave behind. drawnWidgets
 * takes the operations in order, finds the function for each tool in edits, and keeps the widgets
 * in one map and their parents in another; the nesting is built at the end. A tool, property or
 * style that isn't known throws instead of being skipped. designedProject wraps finished screens
 * in a project that follows a theme.
 */
import { newId } from '../base/ids.ts';
import type { ToolOperation } from '../bridge/tool-operation.ts';
import { type DesignContext, typographyRoles } from '../design-kit/metrics.ts';
import type { EventAction } from '../model/events/event-action.ts';
import type { Box } from '../model/geometry/box.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Screen } from '../model/project/screen.ts';
import { getStyleGroups } from '../model/styles/offered-groups.ts';
import type { StyleValue } from '../model/styles/style-change.ts';
import { mergeStyleChanges } from '../model/styles/style-rules.ts';
import { newDefaultTypographyVariant } from '../model/typographies/default-typography.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import { findWidgetDef } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode, WidgetProperties, WidgetTree } from '../model/widgets/widget-node.ts';
import { aProject } from './records.ts';

/**
 * The widgets that the edits of a ready-made part leave on a screen. A property or a style that the
 * type lacks is an error, as in the editor. Several parts on a screen need a prefix each.
 */
export function drawnWidgets(operations: readonly ToolOperation[], prefix = 'ui'): WidgetTree {
  const widgets = new Map<string, WidgetNode>();
  const parents = new Map<string, string>();
  // The ref $title becomes ui_title with the default prefix, and a ref without the $ gives the
  // same id.
  const idOf = (ref: string) => `${prefix}_${ref.replace('$', '')}`;
  for (const { tool, args, as } of operations) {
    const edit = args as unknown as Edit;
    // An operation with a name in "as" makes a new widget under that name. One without it changes
    // the widget that edit.id refers to, so the operation that adds it has to come earlier.
    const id = idOf(as ?? edit.id);
    const widget = as === undefined ? widgets.get(id) : addedWidget(edit);
    const change = edits[tool];
    // Reached when an edit refers to a widget that wasn't added before, when newWidget gives
    // nothing for the type, or when edits has no entry for the tool.
    if (!widget || !change) throw new Error(`can't do ${tool} on ${id}`);
    // The id comes after the change and so wins over the one from newWidget. Setting a key that
    // the map already has keeps its place, so a later edit doesn't move a widget among its
    // siblings.
    widgets.set(id, { ...widget, ...change(widget, edit, idOf), id, varName: id });
    if (edit.parentId) parents.set(id, idOf(edit.parentId));
  }
  // Starts with the widgets that have no parent and goes down from there. Siblings come in the
  // order in which they were added.
  const childrenOf = (parent: string | undefined): WidgetTree =>
    [...widgets.values()]
      .filter(({ id }) => parents.get(id) === parent)
      .map((widget) => ({ ...widget, children: childrenOf(widget.id) }));
  return childrenOf(undefined);
}

/** What the arguments of the four tools hold. */
interface Edit extends Box {
  /**
   * Read only when the operation has no "as".
   */
  readonly id: string;
  readonly type: string;
  readonly parentId?: string;
  readonly properties?: WidgetProperties;
  readonly flags?: readonly string[];
  readonly styles: Readonly<Record<string, StyleValue>>;
  readonly part?: string;
  readonly state?: string;
  readonly add: readonly { readonly code: string; readonly actions: readonly Action[] }[];
}

interface Action {
  readonly type: string;
  readonly screen?: string;
  readonly target?: string;
  readonly value?: string;
  readonly autoDelete?: boolean;
}

type IdOf = (ref: string) => string;

/**
 * Each function returns just the fields that change, and drawnWidgets lays them over the widget. A
 * field that is left out stays as it was.
 */
const edits: Readonly<
  Record<string, (widget: WidgetNode, edit: Edit, idOf: IdOf) => Partial<WidgetNode>>
> = {
  // The size has to be set here, as newWidget is given a position but no size.
  widget_add: (widget, { x, y, w, h, properties }) => ({
    ...withProperties(widget, properties),
    ...{ x, y, w, h },
  }),
  // Given flags replace the old list as a whole. Without them the key is left out, since a spread
  // undefined would wipe the flags that the widget has.
  widget_update: (widget, { properties, flags }) => ({
    ...withProperties(widget, properties),
    ...(flags && { flags }),
  }),
  widget_set_style({ type, styleChanges = [] }, { styles, part = 'main', state = 'default' }) {
    const changes = Object.entries(styles).map(([property, value]) => ({
      ...{ property, part, state, value },
    }));
    // Checked before anything is merged, against the part that the edit names and not just the
    // type.
    const offered = offeredStyles(type, part);
    const unknown = changes.find((change) => !offered.includes(change.property));
    if (unknown) throw new Error(`${type} has no ${part} ${unknown.property}`);
    // The changes of earlier calls are handed over too, so a second call builds on the first.
    return { styleChanges: mergeStyleChanges(styleChanges, changes) };
  },
  // New events are appended to those of earlier calls; two entries with the same code stay apart.
  widget_set_events: ({ events = [] }, { add }, idOf) => ({
    events: [
      ...events,
      ...add.map(({ code, actions }) => ({
        id: newId(),
        code,
        actions: actions.map((action) => storedAction(action, idOf)),
      })),
    ],
  }),
};

/**
 * The set of taken names is new on each call, so newWidget can't tell which names are in use. That
 * does no harm, because drawnWidgets replaces both id and varName.
 */
function addedWidget({ type, x, y }: Edit): WidgetNode | undefined {
  const display = { width: 480, height: 320 };
  const takenNames = new Set<string>();
  return newWidget({ type, versionId: undefined, x, y, documentName: '', takenNames, display });
}

function offeredStyles(type: string, part: string): readonly string[] {
  const { p0Groups, p1Groups } = getStyleGroups(type, part);
  const groups = [...p0Groups, ...p1Groups];
  const keys = groups.flatMap(({ properties }) => properties.map(({ key }) => key));
  // A part that offers the border group accepts radius too, whether or not a group lists it.
  return groups.some(({ groupKey }) => groupKey === 'border') ? [...keys, 'radius'] : keys;
}

/**
 * A type that the catalogue lacks has no known keys, so any property given for it throws. Without
 * changed properties nothing can be unknown, and the widget keeps what it has.
 */
function withProperties(widget: WidgetNode, changed: WidgetProperties = {}): Partial<WidgetNode> {
  const known = findWidgetDef(widget.type, undefined)?.props.map(({ key }) => key) ?? [];
  const unknown = Object.keys(changed).find((key) => !known.includes(key));
  if (unknown) throw new Error(`${widget.type} has no ${unknown}`);
  return { properties: { ...widget.properties, ...changed } };
}

/**
 * Turns an action of a tool into the form that a project stores. Whatever isn't a screen-jump
 * becomes a set-style that changes visible. A target goes through idOf, so $menu points to ui_menu
 * with the default prefix, while the screen of a jump is kept as given.
 */
function storedAction(action: Action, idOf: IdOf): EventAction {
  const id = newId();
  if (action.type === 'screen-jump') {
    const { screen: targetScreenId, autoDelete: screenAutoDelete } = action;
    return { id, type: 'screen-jump', targetScreenId, screenAutoDelete };
  }
  const targetWidgetId = idOf(action.target ?? '');
  const generalChanges = [{ property: 'visible', value: action.value ?? '' }] as const;
  return {
    id,
    type: 'set-style',
    targetWidgetId,
    targetWidgetVarName: targetWidgetId,
    generalChanges,
  };
}

/** The screens with the background and the typographies of a theme. */
export function designedProject(
  { width, height, theme, sizes }: DesignContext,
  screens: readonly Screen[],
): ProjectDocument {
  // The base of all typographies; the roles differ in id and size alone.
  const variant = newDefaultTypographyVariant();
  // The theme's background goes in before the fields of the screen, so a screen that brings its
  // own keeps it.
  return aProject({
    display: { width, height, colorDepth: 32 },
    screens: screens.map((screen) => ({ background: theme.colors.background, ...screen })),
    typographies: typographyRoles.map((id) => ({
      id,
      variants: [{ ...variant, size: sizes[id] }],
    })),
  });
}
