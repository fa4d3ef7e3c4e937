import type { WidgetLook } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

/** The options of a dropdown or a roller, never none. Older projects have them in a property. */
export function optionTexts(
  look: WidgetLook,
  field: 'dropdownOptions' | 'rollerOptions',
  usualKey: 'canvas.previewDropdownOptions' | 'canvas.previewRollerOptions',
): readonly string[] {
  const { widget, context } = look;
  const options = widget[field] ?? [];
  if (options.length > 0) return look.texts(field, options);
  return (textProp(widget, 'options') || context.t(usualKey)).split('\n');
}
