/*
 * Defines the tools that read and change widgets on the screen the editor shows. The usual path is
 * to read the tree or the catalogue first, take ids, property keys and ranges from there, and pass
 * them to an editing call. Every edit is described as one undo step, and none reaches another
 * screen: to work there, the active screen has to be switched first. The position, size and id
 * schemas are shared by several tools, so a change to one of them alters more than one input.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { manyWidgets } from '../../../design-kit/checks/lint/rules/screen-rules.ts';
import { widgetFlagNames } from '../../../model/events/change-props.ts';
import {
  defineTool,
  destructive,
  editsDocument,
  propertyValues,
  readsDesign,
  reference,
} from '../tool-spec.ts';

// The widgets of the screen or component that the editor shows.

export const widgetTree = defineTool({
  ...readsDesign,
  name: 'widget_tree',
  description: oneLine`
    Get the widget tree of the ACTIVE screen as the editor holds it, unsaved edits included. Each
    node has id, varName, type, x, y, w, h (relative to the parent) and optionally hidden, slot
    (page index inside lv_tabview or lv_tileview) and text. Component instances (type ui_component)
    carry component {id, name, overrideCount} and no children; widget_get shows their inner widgets.
    Nodes cut off by maxDepth report childCount instead of children. Siblings stand in the order in
    which they are drawn: the last one lies on top. Widgets of other screens are not included.`,
  input: {
    maxDepth: z
      .int()
      .min(1)
      .max(20)
      .optional()
      .describe(
        'Deepest nesting level to return, 1 = top-level widgets only. Default unlimited (up to 20).',
      ),
  },
});

/**
 * Both fields are optional in the schema, yet exactly one must be given; that rule is stated only
 * in the description. The editing tools below take a single field for either form instead.
 */
export const widgetGet = defineTool({
  ...readsDesign,
  name: 'widget_get',
  description: oneLine`
    Get the complete data of one widget of the ACTIVE screen, unsaved edits included: id, varName,
    type, x, y, w, h (relative to the parent), the parent (id and varName, or null for the screen),
    a children summary (id, varName, type), "properties" with the default of every property filled
    in, its style overrides (styleChanges), its events and its type-specific data such as
    tableCells, chartSeries or dropdownOptions. Provide exactly one of id and varName. A reference
    that matches no widget returns candidate varNames in the error hint.`,
  input: {
    id: reference('Widget id as widget_tree returns it.').optional(),
    varName: reference('Widget varName as widget_tree returns it.').optional(),
  },
});

/**
 * Meant to be called twice: without type to choose one, then with it to get the property keys and
 * ranges that widgetAdd checks against. The answer depends on the LVGL version of the open
 * project, so it should not be carried over to another project.
 */
export const widgetCatalog = defineTool({
  ...readsDesign,
  name: 'widget_catalog',
  description: oneLine`
    Find out which widget types the open project can use. That depends on its LVGL version: V9 has
    lv_scale but no lv_meter. Without type: every available type with displayName, category, default
    size and whether it is a container. With type, its full definition: "properties" (key, type
    TEXT, INT, COLOR, BOOL, ENUM or RESOURCE, default, allowed options, min and max, resourceKind;
    "conditional" marks a property shown only for some values of other properties), "styles" (per
    part the allowed states and the commonly used style properties, the ones the editor shows by
    default, with their value types) and "events" (event codes by category). Call it before
    widget_add.`,
  input: {
    type: reference('Widget type such as lv_slider. Omit it to list all types.').optional(),
  },
});

/**
 * Shared by the tools that act on an existing widget. A varName works as well as an id, but it
 * changes when widgetUpdate renames the widget; the id is the steadier choice over several calls.
 */
const widgetId = reference('Widget id or varName.');
/**
 * Already optional, so callers add no .optional() of their own. Zero and negative sizes are
 * refused, and so are fractions.
 */
const size = (description: string) => z.int().positive().optional().describe(description);

/**
 * Required as it stands, for widgetAdd. In widgetUpdate .optional() returns a new schema and
 * leaves this one required. Negative values pass.
 */
const x = z.int().describe('X relative to the parent content area.');
const y = z.int().describe('Y relative to the parent content area.');

/**
 * The limit comes from the lint rule, so the tool text and the design check name the same number.
 * It counts as "more than": at a limit of 50, the 51st widget brings the warning. Used by
 * widgetAdd and widgetDuplicate, the two tools that raise the number of widgets.
 */
const fullScreenWarning = `When the page then holds more than ${manyWidgets} widgets the result carries a warnings entry: move some of them to another screen.`;

/**
 * Coordinates count from the content area of the parent, not from the screen: x 10 in a container
 * whose content starts at 100 shows at 110. Keys in properties depend on the widget type, so this
 * schema cannot list them; a wrong key comes back as an error with the valid ones.
 */
export const widgetAdd = defineTool({
  ...editsDocument,
  name: 'widget_add',
  description: oneLine`
    Add one widget to the ACTIVE screen. The parent must be a container widget; adding into anything
    else is an error. properties are the type's own, such as {"text":"OK"}: widget_catalog gives
    keys and ranges, and a key that the type does not have or an invalid value returns the valid
    keys in the error hint. lv_keyboard can only be added to the screen itself (no parentId); its
    position and size are free, its usual place is the lower half of the screen. Returns the new id,
    varName and final geometry (lv_meter and barcodes adjust it by their own rules, listed in
    notes). ${fullScreenWarning} One undo step.`,
  input: {
    type: reference('Widget type, e.g. lv_btn, lv_label, lv_obj.'),
    parentId: reference('Parent container id or varName; default the screen.').optional(),
    x,
    y,
    w: size("Width; default the widget type's default."),
    h: size("Height; default the widget type's default."),
    properties: propertyValues('Widget properties to set, by property name.').optional(),
  },
});

// Whether a widget is hidden is an argument of its own.
const extraFlags = widgetFlagNames.filter((flag) => flag !== 'hidden');

/**
 * Fields that are left out stay as they are, but the two collections behave differently.
 * properties are merged, while flags replace the whole list: if flags A and B are set, sending
 * only B clears A. The enum leaves out "hidden", so that flag can be changed only through its own
 * field.
 */
export const widgetUpdate = defineTool({
  ...editsDocument,
  name: 'widget_update',
  description: oneLine`
    Change a widget of the ACTIVE screen. Give at least one of: varName (rename; event targets that
    reference the widget follow), x or y (one alone keeps the other), w or h, hidden, flags (for
    example add "clickable" so that a label receives clicks), properties (merged into the existing
    ones). Styles belong to widget_set_style, events to widget_set_events. lv_meter and barcodes
    keep their own geometry rules; the result lists any adjustment in notes. One undo step.`,
  input: {
    id: widgetId,
    varName: reference('New variable name: a valid C identifier, unique on its screen.').optional(),
    x: x.optional(),
    y: y.optional(),
    w: size('Width.'),
    h: size('Height.'),
    hidden: z.boolean().optional().describe('Hide or show the widget.'),
    flags: z
      .array(z.enum(extraFlags))
      .optional()
      .describe('Complete list of extra object flags, replacing the previous list; [] clears it.'),
    properties: propertyValues('Widget properties to change, by property name.').optional(),
  },
});

/**
 * Event actions that target the widget go with it, but hand-written code that mentions it blocks
 * the call, since removing the widget would leave that code with a name that no longer exists. The
 * children are deleted too, so the count returned can be more than one.
 */
export const widgetDelete = defineTool({
  ...editsDocument,
  name: 'widget_delete',
  annotations: destructive,
  description: oneLine`
    Delete a widget with all its children from the ACTIVE screen. Event actions of this screen that
    target a deleted widget are removed too. When hand-written event code still mentions the widget
    the call is refused with "precondition-failed" and lists where: ask the user to fix that code
    first. Returns how many widgets were deleted. One undo step.`,
  input: { id: widgetId },
});

/**
 * x and y are required here, because the old numbers mean another place under a new parent. A
 * widget at x 10 in a container whose content starts at 100 needs x 110 to stay where it is when
 * moved to the screen. Descendants are refused as parents, since the tree would then contain a
 * loop.
 */
export const widgetReparent = defineTool({
  ...editsDocument,
  name: 'widget_reparent',
  description: oneLine`
    Move a widget with its children into another container, or onto the screen when parentId is left
    out. The new parent must be a container and neither the widget itself nor one of its
    descendants. lv_keyboard can only stay on the screen. Inside a tabview or tileview the widget
    lands on the page that the editor shows. It then lies on top of its new siblings: to bring a
    widget to the front, name the parent that it has, with its own x and y. Returns the new parent
    and the final position. One undo step.`,
  input: {
    id: widgetId,
    parentId: reference('New parent container id or varName; default the screen.').optional(),
    x: z.int().describe("X relative to the new parent's content area."),
    y: z.int().describe("Y relative to the new parent's content area."),
  },
});

/**
 * A source at 40, 60 gives a copy at 50, 70. Giving only x or only y still leads to that offset,
 * so both are needed to choose the place. Of siblings A, B and C, drawn in this order, duplicating
 * A gives A, copy, B, C; use widgetReparent with the same parent to bring the copy to the front.
 */
export const widgetDuplicate = defineTool({
  ...editsDocument,
  name: 'widget_duplicate',
  description: oneLine`
    Duplicate a widget with its children into the same parent. The copy gets new ids and unique
    varNames and keeps properties, styles and events; event targets inside the copied subtree point
    to the copy. It is placed 10 px right of and below the source unless both x and y are given, and
    lies right above it, so below what lay on top of the source. The user's clipboard is left
    untouched. Returns the copy's id and varName and how many widgets were created.
    ${fullScreenWarning} One undo step.`,
  input: {
    id: widgetId,
    x: z.int().optional().describe('X of the copy; give it together with y.'),
    y: z.int().optional().describe('Y of the copy; give it together with x.'),
  },
});

/**
 * Each call works on one part and one state; to style both "default" and "pressed" it takes two
 * calls. Styles that are not named stay as they are, unlike the flags of widgetUpdate. Removing a
 * style does not blank it but brings back the theme value of that part and state. One invalid
 * property refuses the whole call, so a failed call needs no undo.
 */
export const widgetSetStyle = defineTool({
  ...editsDocument,
  name: 'widget_set_style',
  description: oneLine`
    Set or remove a widget's default styles for one part and state (the style section of the
    editor). widget_catalog lists the valid parts and states and, per part, the style properties
    with their value types; only those commonly used properties are accepted, anything else is
    refused with the valid list. Values by type: COLOR "#RRGGBB", OPA an integer 0-255, INT an
    integer, BOOL a boolean, ENUM one of the listed options (combinable ones as "A|B"), FONT a
    typography id from resource_list (such as "Title") or "typo:Title", TEXT a text. After
    theme_apply, COLOR and INT also take "token:<name>". An existing value for the same property,
    part and state is replaced; remove resets the listed properties to the theme default of that
    part and state. The whole call is validated before anything changes. One undo step.`,
  input: {
    id: widgetId,
    part: reference('Style part, default "main".').optional(),
    state: reference('Style state, default "default".').optional(),
    styles: propertyValues('Style property name to value.').optional(),
    remove: z.array(z.string().min(1)).optional().describe('Style property names to remove.'),
  },
});
