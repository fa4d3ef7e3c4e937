/*
 * Gathers what a screen's event header and source need: callbacks of widgets and of the screen
 * itself, timers, and the notifications for the application. Both templates get the same object,
 * so declarations and definitions come from one list. The bodies are built as lines and turned
 * into text only at the end.
 */
import { collectAppNotifyCallbacks } from '../../../model/object-ids/app-notify-callbacks.ts';
import { buildScreenNotifyContext } from '../../../model/object-ids/notify-context.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { BuildContext } from '../build-context.ts';
import { bodyText } from '../c/c-lines.ts';
import { treeCallFunctionDeclarations } from '../events/call-functions.ts';
import { registerCallbacks } from '../events/callback-chains.ts';
import { buildEventCallbacks, buildScreenEventCallbacks } from '../events/event-callbacks.ts';
import { eventContext } from '../events/event-context.ts';
import { buildTimerCallbacks } from '../timers/timer-callbacks.ts';

/** What <screen>_event.h and <screen>_event.c are made of. */
export function buildScreenEventContext(screen: Screen, build: BuildContext) {
  const { name, widgets, events = [], timers = [] } = screen;
  const callbacks = [
    ...buildEventCallbacks(name, widgets, build),
    ...buildScreenEventCallbacks(name, events, build),
  ];
  const timerCallbacks = buildTimerCallbacks(name, timers, build);
  // Only the preview skips triggers that conflict.
  const notifications = collectAppNotifyCallbacks(name, widgets, {
    ...eventContext(build),
    skipTriggerConflicts: build.isPreview,
  });
  // The names of the timer IDs are taken out here because they go into the single timers below,
  // matched by index. Their order therefore has to be that of timerCallbacks.
  const { timerIdNames, ...notifyContext } = buildScreenNotifyContext(
    build.ids,
    name,
    notifications,
  );
  // A callback name that occurs more than once is declared once. A timer with activeOnly starts
  // paused even when autoStart is set.
  return {
    prefix: name,
    structType: `${name}_t`,
    declarations: [...new Set(callbacks.map(({ callbackName }) => callbackName))],
    functionPrototypes: treeCallFunctionDeclarations(screen, build),
    ...notifyContext,
    callbacks: callbacks.map((callback) => ({ ...callback, bodyText: bodyText(callback.body) })),
    ...registerCallbacks(name, [...notifyContext.appNotifications, ...callbacks], build),
    hasTimers: timers.length > 0,
    hasActiveOnlyTimers: timerCallbacks.some(({ activeOnly }) => activeOnly),
    timers: timerCallbacks.map((timer, index) => ({
      ...timer,
      idName: timerIdNames[index],
      startsPaused: timer.activeOnly || !timer.autoStart,
      bodyText: bodyText(timer.body),
    })),
  };
}
