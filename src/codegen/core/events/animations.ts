import type {
  ActionAnimation,
  AnimationTrack,
  EventAction,
} from '../../../model/events/event-action.ts';
import { isCName } from '../../../model/object-ids/c-name.ts';
import type { BuildContext } from '../build-context.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import { spinboxButtons } from '../widgets/lv_spinbox.ts';
import { toDuration, toInt32, toSize } from '../widgets/whole-numbers.ts';
import type { ActionContext } from './action-context.ts';
import type { ActionTarget } from './action-targets.ts';
import zoomAnimationC from './zoom-animation.c.hbs?raw';

/** Starts the animations that are switched on. */
export function emitAnimations(
  { move, zoom }: ActionAnimation,
  target: ActionTarget,
  context: ActionContext,
): string[] {
  return [
    ...(move?.enabled ? emitMove(move, target, context) : []),
    ...(zoom?.enabled ? emitAnimation(zoom, target.object, zoomCallbackName, context) : []),
  ];
}

function emitMove(
  track: AnimationTrack,
  { object, widget }: ActionTarget,
  context: ActionContext,
): string[] {
  // The setter takes other types than animations hand over. Compilers warn unless this is between.
  const setX = '(lv_anim_exec_xcb_t)(void (*)(void))lv_obj_set_x';
  const buttons = widget ? spinboxButtons(widget, object) : [];
  const silent = { startCbName: '', readyCbName: '', deleteCbName: '' };
  return [
    // First, as the spinbox jumps to where it starts.
    ...buttons.flatMap((button) => {
      const [x, ownX] = [button, object].map((each) => `lv_obj_get_style_x(${each}, LV_PART_MAIN)`);
      return emitAnimation({ ...track, ...silent }, button, setX, context, ` + ${x} - ${ownX}`);
    }),
    ...emitAnimation(track, object, setX, context),
  ];
}

/** A function of the file in which the animation is started. */
const zoomCallbackName = 'kz54_anim_zoom_exec_cb';

/** The function that zoom animations call, for a file with these callbacks; empty without any. */
export function zoomCallbackFor(
  callbacks: readonly { readonly body: readonly string[] }[],
  { target }: BuildContext,
): string {
  const isUsed = callbacks.some(({ body }) => body.some((line) => line.includes(zoomCallbackName)));
  return isUsed ? renderTemplate(target.lvText(zoomAnimationC), { traits: target.traits }) : '';
}

function emitAnimation(
  track: AnimationTrack,
  object: string,
  execCallback: string,
  { build, event, nextAnimation }: ActionContext,
  offset = '',
): string[] {
  const { timeMs = 1000, repeatCount = 1, easing = 'linear' } = track;
  const { startCbName, readyCbName, deleteCbName } = track;
  const name = `anim_${nextAnimation()}`;
  const call = (lvFunction: string, ...values: (string | number)[]) =>
    `${build.target.lv(lvFunction)}(${[`&${name}`, ...values].join(', ')});`;
  const callWith = (lvFunction: string, userFunction?: string) =>
    userFunctions([userFunction]).map((callback) => call(lvFunction, callback));
  return [
    `lv_anim_t ${name};`,
    call('lv_anim_init'),
    call('lv_anim_set_var', object),
    call('lv_anim_set_exec_cb', execCallback),
    call('lv_anim_set_values', toInt32(track.from) + offset, toInt32(track.to) + offset),
    call('lv_anim_set_time', toDuration(timeMs)),
    call('lv_anim_set_delay', toInt32(track.delayMs)),
    call('lv_anim_set_path_cb', `lv_anim_path_${easing}`),
    call('lv_anim_set_playback_time', toDuration(track.playbackTimeMs)),
    call('lv_anim_set_playback_delay', toDuration(track.playbackDelayMs)),
    call('lv_anim_set_repeat_count', toSize(repeatCount) || 'LV_ANIM_REPEAT_INFINITE'),
    call('lv_anim_set_repeat_delay', toDuration(track.repeatDelayMs)),
    ...callWith('lv_anim_set_start_cb', startCbName),
    ...callWith('lv_anim_set_ready_cb', readyCbName),
    ...callWith('lv_anim_set_deleted_cb', deleteCbName),
    // Its own steps would begin it anew, and LVGL 8 goes on reading in the one that it has freed.
    ...(sentByAnimations.includes(event?.source.eventCode ?? '')
      ? [`if (lv_anim_get(${object}, ${execCallback}) == NULL)`, `    ${call('lv_anim_start')}`]
      : [call('lv_anim_start')]),
  ];
}

/**
 * What LVGL sends whenever a widget moves or changes its size, and what follows when the actions for
 * that open a list, as a change of language does.
 */
const sentByAnimations = [
  'LV_EVENT_ALL',
  'LV_EVENT_CHILD_CHANGED',
  'LV_EVENT_CHILD_CREATED',
  'LV_EVENT_CHILD_DELETED',
  'LV_EVENT_LAYOUT_CHANGED',
  'LV_EVENT_SCROLL',
  'LV_EVENT_SIZE_CHANGED',
  'LV_EVENT_STYLE_CHANGED',
];

export function animatesZoom(action: EventAction): boolean {
  return 'animation' in action && action.animation?.zoom?.enabled === true;
}

/** The functions of the user that an action's animations call. */
export function animationFunctions(action: EventAction): string[] {
  if (action.type !== 'set-style' && action.type !== 'play-animation') return [];
  const { move, zoom } = action.animation ?? {};
  return [move, zoom].flatMap((track) =>
    track?.enabled ? userFunctions([track.startCbName, track.readyCbName, track.deleteCbName]) : [],
  );
}

function userFunctions(names: readonly (string | undefined)[]): string[] {
  return names.map((name = '') => name.trim()).filter(isCName);
}
