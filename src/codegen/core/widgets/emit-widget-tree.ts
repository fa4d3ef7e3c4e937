/*
 * Turns a tree of widgets into the C lines that create it, depth first. `emitWidgetTree` renders
 * one widget and hands each child to `emitChild`, which finds the child's parent object and calls
 * `emitWidgetTree` again. A widget that can't be created leaves comments in place of itself and
 * its children, so that no later C line uses its pointer.
 */
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { bodyText } from '../c/c-lines.ts';
import { escapeCComment } from '../c/c-text.ts';
import { widgetFlags } from '../c/object-flags.ts';
import { emitComponentInstance } from '../components/component-instance.ts';
import { emitWidgetStyles } from '../styles/emit-widget-styles.ts';
import { childParent } from './child-parent.ts';
import { isCreated } from './created-widgets.ts';
import { spinboxButtons } from './lv_spinbox.ts';
import { buildWidgetContext } from './widget-contexts.ts';

/** Makes the widgets of a screen or a component. */
export function emitWidgets(widgets: WidgetTree, build: BuildContext): string {
  return widgets.map((widget) => bodyText(emitWidgetTree(widget, build))).join('\n\n');
}

/** Makes a widget with all below it. */
export function emitWidgetTree(
  widget: WidgetNode,
  build: BuildContext,
  parent = 'scr->obj',
): string[] {
  // An instance has an emitter of its own; the template, flags and styles below are not applied to
  // it here.
  if (isComponentInstance(widget)) return emitComponentInstance(widget, build, parent);
  const { type, varName, children } = widget;
  const context = buildWidgetContext(widget, build, parent);
  const ownLines = build.target.templates.renderWidget(type, context).split('\n');
  // Flags and styles are left out as well, since they would be set on an object that was never
  // made. Only direct children get a comment; what lies below them is not mentioned.
  if (!isCreated(widget, build)) {
    // Without the widget its children have no place.
    return [...ownLines, ...children.flatMap((child) => ['', skipped(child, widget, build)])];
  }
  // The object has to exist before flags, styles and children can refer to it. Each child starts
  // after an empty line.
  return [
    ...ownLines,
    ...emitFlags(widget, build),
    ...emitWidgetStyles(widget, `scr->${varName}`, build),
    ...children.flatMap((child) => ['', ...emitChild(child, widget, build)]),
  ];
}

function skipped(child: WidgetNode, parent: WidgetNode, { version }: BuildContext): string {
  // The type ends up inside a C comment, which an unescaped end mark would close too early.
  const type = escapeCComment(parent.type);
  const reason = `parent ${parent.varName} (${type}) is not generated for LVGL ${version.major}`;
  return `/* Skipped ${child.varName}: ${reason}. */`;
}

function emitFlags(widget: WidgetNode, build: BuildContext): string[] {
  const { target } = build;
  const flags = widgetFlags(widget, build);
  if (flags.length === 0) return [];
  const object = `scr->${widget.varName}`;
  // Hiding a spinbox does not hide the buttons that go with it, as they are objects of their own,
  // so each gets the flag too.
  const hiddenToo = flags.includes('LV_OBJ_FLAG_HIDDEN') ? spinboxButtons(widget, object) : [];
  return [
    ...target.flags.set(object, flags, true),
    ...hiddenToo.flatMap((button) => target.flags.set(button, ['LV_OBJ_FLAG_HIDDEN'], true)),
  ];
}

function emitChild(child: WidgetNode, parent: WidgetNode, build: BuildContext): string[] {
  const place = childParent(child, parent);
  // The child names a slot that its parent doesn't have. One comment then stands for the child and
  // all below it.
  if (place === undefined) {
    const slot = child.parentSlot ?? 0;
    return [`/* Skipped ${child.varName}: ${parent.varName} has no sub-page #${slot}. */`];
  }
  const lines = emitWidgetTree(child, build, place);
  // LVGL must not be handed the NULL of a widget that isn't there.
  if (!isCreated(child, build)) return lines;
  // The variable of a component instance is a struct whose `obj` member is the LVGL object; that
  // of another widget is the object itself.
  const object = `scr->${child.varName}${isComponentInstance(child) ? '.obj' : ''}`;
  // Keeps a layout of the parent from moving the child away from its set position. Widgets at the
  // top don't pass through here and don't get the flag.
  return [...lines, ...build.target.flags.set(object, ['LV_OBJ_FLAG_IGNORE_LAYOUT'], true)];
}
