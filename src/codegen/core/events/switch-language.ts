import type { ActionOf } from '../../../model/events/event-action.ts';
import { languageConstants } from '../languages/language-codes.ts';
import type { ActionContext } from './action-context.ts';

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
  if (!event) {
    return ['/* TODO: switch-language in a timer callback needs a fixed language */'];
  }
  const { widgetType } = event.object;
  if (widgetType !== 'lv_dropdown' && widgetType !== 'lv_roller') {
    return [
      '/* TODO: switch-language needs a fixed language, or the event of a dropdown or roller */',
    ];
  }
  const list = `${build.target.lv('lv_event_get_target')}(e)`;
  return [`ui_set_language((lang_type_t)${widgetType}_get_selected(${list}));`];
}
