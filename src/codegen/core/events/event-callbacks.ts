import type { EventBinding } from '../../../model/events/event-binding.ts';
import { screenAsWidget } from '../../../model/events/event-owner.ts';
import { eventHandlerName } from '../../../model/events/handler-names.ts';
import { boundKeyboardId } from '../../../model/events/keyboard-binding.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { toCIdentifier } from '../../../model/naming/c-identifier.ts';
import { freeName } from '../../../model/naming/free-name.ts';
import { raisedEventOf } from '../../../model/object-ids/raised-event.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { isOn } from '../../../model/widgets/props-of.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { typesPinyin } from '../widgets/lv_keyboard.ts';
import { storedWidget } from './action-targets.ts';
import { emitEventBody } from './event-body.ts';
import { eventContext } from './event-context.ts';

/** The function that runs the actions of one event. */
export interface EventCallback {
  /** The member of the struct that raises the event. */
  readonly varName: string;
  /** A component instance is a struct of its own, with its object in it. */
  readonly objSuffix: '' | '.obj';
  readonly callbackName: string;
  /** What it is registered for. */
  readonly eventCodes: readonly string[];
  /** C statements; none when the event does nothing. */
  readonly body: readonly string[];
}

/** The callbacks of the widgets of a screen or a component, whose C name is the scope. */
export function buildEventCallbacks(
  scope: string,
  widgets: WidgetTree,
  build: BuildContext,
): EventCallback[] {
  const takenNames = namesOfSubScreens(scope, build);
  const context = eventContext(build);
  return [...walkWidgets(widgets)].flatMap((widget) =>
    wiredBindings(widget, build).flatMap((binding) => {
      const event = raisedEventOf(widget, binding, context);
      if (!event) return [];
      const ownName = event.trigger
        ? event.callbackBase
        : eventHandlerName(widget, storedEvent(binding, widget, build));
      const baseName = toCIdentifier(`${scope}_${ownName}`);
      const callbackName = freeName(baseName, (name) => takenNames.has(name));
      takenNames.add(callbackName);
      const { varName, objSuffix } = event.object;
      const { eventCode } = event.source;
      return {
        varName,
        objSuffix,
        callbackName,
        eventCodes: [eventCode, ...furtherKeyboardCodes(binding, widgets, build)],
        body: emitEventBody(binding, event, { build, scope, widget, callbackName }),
      };
    }),
  );
}

/**
 * The callbacks of home_menu, for home: its widget "menu_ok" could want the same name as an "ok"
 * there. All of them are public, so the product couldn't be linked.
 */
function namesOfSubScreens(scope: string, build: BuildContext): Set<string> {
  const screens = build.created.screens.filter(({ name }) => name.startsWith(`${scope}_`));
  return new Set(screens.flatMap((screen) => callbackNames(screen, build)));
}

/** Each screen asks for the names of those below it, which would ask again and again for theirs. */
function callbackNames(
  { name, widgets, events = [] }: Screen,
  build: BuildContext,
): readonly string[] {
  const known = knownNames(build.created);
  const names =
    known.get(name) ??
    [
      ...buildEventCallbacks(name, widgets, build),
      ...buildScreenEventCallbacks(name, events, build),
    ].map(({ callbackName }) => callbackName);
  known.set(name, names);
  return names;
}

const knownNames = oncePerProject(() => new Map<string, readonly string[]>());

/** The callbacks for the events of the screen itself. */
export function buildScreenEventCallbacks(
  scope: string,
  events: readonly EventBinding[],
  build: BuildContext,
): EventCallback[] {
  // The struct begins with the screen's own object.
  return buildEventCallbacks(scope, [screenAsWidget({ id: '', name: 'obj', events })], build);
}

/** The events that get a callback. A clickable widget without any has one to be filled by hand. */
function wiredBindings(widget: WidgetNode, { project }: BuildContext): readonly EventBinding[] {
  const { events = [] } = widget;
  if (events.length === 0) return isOn(widget.properties.clickable) ? [clicked] : [];
  const hasKeyboards = project.systemSettings?.project.showKeyboard !== false;
  return events.filter(
    (event) => event.code && (hasKeyboards || boundKeyboardId(event) === undefined),
  );
}

const clicked: EventBinding = { id: '', code: 'LV_EVENT_CLICKED', actions: [] };

/** A translation may give the button of an event another number, but must not rename its function. */
function storedEvent(event: EventBinding, widget: WidgetNode, build: BuildContext): EventBinding {
  return storedWidget(widget, build).events?.find(({ id }) => id === event.id) ?? event;
}

/** What else shows or hides the keyboard of a text area, beside the focus that comes and goes. */
function furtherKeyboardCodes(
  binding: EventBinding,
  widgets: WidgetTree,
  { version }: BuildContext,
): readonly string[] {
  const keyboardId = boundKeyboardId(binding);
  if (keyboardId === undefined) return [];
  // Hidden by one of its keys, it has left the focus where it was.
  if (binding.code === 'LV_EVENT_FOCUSED') return ['LV_EVENT_CLICKED'];
  const keyboard = [...walkWidgets(widgets)].find(({ id }) => id === keyboardId);
  // With Pinyin its second key changes between 26 keys and nine.
  const changesKeys =
    keyboard && typesPinyin(keyboard) && profileCapabilities(version.id).pinyinNineKeys;
  return changesKeys ? ['LV_EVENT_READY'] : ['LV_EVENT_READY', 'LV_EVENT_CANCEL'];
}
