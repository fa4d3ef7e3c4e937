import type { ActionOf } from '../../../model/events/event-action.ts';
import { nameTimerHandles } from '../../../model/object-ids/timer-handles.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { block } from '../c/c-lines.ts';
import type { ActionContext } from '../events/action-context.ts';

/** Starts or stops a global timer, or one of the screen that the action belongs to. */
export function emitTimerControl(
  { targetTimerId, timerOperation }: ActionOf<'timer-control'>,
  { build, scope }: ActionContext,
): string[] {
  if (!targetTimerId) return [];
  const { screens, timers } = build.created;
  const isStop = timerOperation === 'stop';
  const findHandle = (prefix: string, candidates?: readonly TimerDef[]) =>
    nameTimerHandles(prefix, candidates).find(({ timer }) => timer.id === targetTimerId);

  const global = findHandle('ui', timers);
  if (global) return [`${global.handleName}_${isStop ? 'stop' : 'start'}();`];

  // In older projects the timers of a copied screen have the ids of the first ones.
  const owners = screens.filter((screen) => screen.timers?.some(({ id }) => id === targetTimerId));
  const owner = owners.find(({ name }) => name === scope) ?? owners[0];
  const own = owner && findHandle(owner.name, owner.timers);
  if (!own) return ['/* TODO: target timer not found */'];
  if (owner.name !== scope) {
    return ['/* TODO: timer-control target must belong to the same screen */'];
  }
  const { timer, fieldName, handleName } = own;
  const handle = `scr->timers.${fieldName}`;
  const pause = `if (${handle}) lv_timer_pause(${handle});`;
  const run = block(`if (${handle})`, [
    `lv_timer_reset(${handle});`,
    `lv_timer_resume(${handle});`,
  ]);
  if (!timer.activeOnly) return isStop ? [pause] : run;
  // While its screen is hidden, such a timer only remembers that it is to run.
  const isShown = `${build.target.lv('lv_scr_act')}() == ${scope}_get(&ui_manager)->obj`;
  return isStop
    ? [`${timerEnabledFlagName(handleName)} = false;`, pause]
    : [`${timerEnabledFlagName(handleName)} = true;`, ...block(`if (${isShown})`, run)];
}

/** Remembers for an active-only timer whether it is to run when its screen is shown. */
export function timerEnabledFlagName(handleName: string): string {
  return `${handleName}_enabled`;
}
