/*
 * Writes the C that changes the language, and the C that makes a list show the current one. A
 * switch names its language outright or takes it from the dropdown or roller whose event is being
 * handled. Both directions treat the selected index and the language number as the same value, so
 * the list's options have to follow the order of `lang_type_t`.
 */
import type { ActionOf } from '../../../model/events/event-action.ts';
import { raisedEventOf } from '../../../model/object-ids/raised-event.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { languageConstants } from '../languages/language-codes.ts';
import type { ActionContext } from './action-context.ts';
import { eventContext } from './event-context.ts';

/** Takes a fixed language, or the one at the selected place of the list that raised the event. */
export function emitSwitchLanguage(
  { languageMode, languageCode }: ActionOf<'switch-language'>,
  { build, event }: ActionContext,
): string[] {
  if (languageMode === 'fixed') {
    if (!languageCode) return [];
    const constant = languageConstants(build.created).get(languageCode);
    return constant
      ? [`ui_set_language(${constant});`]
      : ['/* TODO: switch-language target language is not defined in the project */'];
  }
  // Without a fixed language the choice is read from an event, and a timer callback has none. The
  // C comment keeps the output compilable and tells the user why nothing happens.
  if (!event) {
    return ['/* TODO: switch-language in a timer callback needs a fixed language */'];
  }
  const { widgetType } = event.object;
  if (!choosesLanguage(widgetType)) {
    return [
      '/* TODO: switch-language needs a fixed language, or the event of a dropdown or roller */',
    ];
  }
  const list = `${build.target.lv('lv_event_get_target')}(e)`;
  // The index is cast as it is: the third option, index 2, selects the language numbered 2. The
  // widget type doubles as the prefix of the C function.
  return [`ui_set_language((lang_type_t)${widgetType}_get_selected(${list}));`];
}

/** Has the list with which a language is chosen show the one that is `lang`. */
export function emitChosenLanguage(widget: WidgetNode, build: BuildContext): string[] {
  const choices = (widget.events ?? []).filter(({ actions }) =>
    actions.some((action) => action.type === 'switch-language' && action.languageMode !== 'fixed'),
  );
  const lines = choices.flatMap((binding) => {
    // The object that raises the event is looked up, as it is the one whose selection the switch
    // reads.
    const object = raisedEventOf(widget, binding, eventContext(build))?.object;
    if (!object || !choosesLanguage(object.widgetType)) return [];
    // The roller's setter takes an animation argument, the dropdown's doesn't.
    const animation = object.widgetType === 'lv_roller' ? ', LV_ANIM_OFF' : '';
    return `${object.widgetType}_set_selected(scr->${object.varName}, lang${animation});`;
  });
  // Two events of one dropdown that both switch the language give the same line, which is needed
  // once.
  return [...new Set(lines)];
}

function choosesLanguage(widgetType: string): boolean {
  return widgetType === 'lv_dropdown' || widgetType === 'lv_roller';
}
