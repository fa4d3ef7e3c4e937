import type { WidgetLook } from './widget-look.ts';

/** Whether a switch or checkbox is on, and the style state that its parts are drawn in. */
export function checkedLook({ widget, context: { state } }: WidgetLook) {
  const isChecked = widget.properties.checked === true || state === 'checked';
  return { isChecked, state: isChecked && state === 'default' ? 'checked' : state };
}
