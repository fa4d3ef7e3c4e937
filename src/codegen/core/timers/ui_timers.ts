/*
 * Makes the C header and source for the global timers. Both templates are rendered from one
 * context, so the names they declare and define come from the same callbacks.
 */
import { globalTimerIdNames } from '../../../model/object-ids/notify-context.ts';
import { bodyText } from '../c/c-lines.ts';
import { globalScopeName } from '../events/action-context.ts';
import { zoomCallbackFor } from '../events/animations.ts';
import { treeCallFunctionDeclarations } from '../events/call-functions.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import { buildTimerCallbacks } from './timer-callbacks.ts';
import uiTimersC from './ui_timers.c.hbs?raw';
import uiTimersH from './ui_timers.h.hbs?raw';

/** The global timers, which belong to no screen. */
export const uiTimersFiles: FileMaker = (build) => {
  const { timers = [] } = build.created;
  // Without global timers neither file is made.
  if (timers.length === 0) return [];
  const idNames = globalTimerIdNames(build.ids);
  // The global scope leaves self undefined in buildTimerCallbacks, because there is no scr->obj
  // here. The order of the result matters: idNames is matched to it by index.
  const callbacks = buildTimerCallbacks('ui', timers, build, globalScopeName);
  const context = {
    functionPrototypes: treeCallFunctionDeclarations({ widgets: [], timers }, build),
    zoomCallback: zoomCallbackFor(callbacks, build),
    timers: callbacks.map((timer, index) => ({
      ...timer,
      idName: idNames[index],
      bodyText: bodyText(timer.body),
    })),
  };
  return [
    textFile('generated/ui_timers.h', uiTimersH, context),
    textFile('generated/ui_timers.c', uiTimersC, context),
  ];
};
