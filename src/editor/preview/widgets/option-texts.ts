import type { WidgetLook } from '../widget-look.ts';

/** The options of a dropdown or a roller, never none. Older projects have them as one text. */
export function optionTexts(
  look: WidgetLook,
  field: keyof typeof usualTexts,
  olderText: string,
): readonly string[] {
  const { widget, context } = look;
  const options = widget[field] ?? [];
  if (options.length > 0) return options;
  return (olderText || context.t(usualTexts[field])).split('\n');
}

const usualTexts = {
  dropdownOptions: 'canvas.previewDropdownOptions',
  rollerOptions: 'canvas.previewRollerOptions',
} as const;
