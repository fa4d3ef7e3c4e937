import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { escapeCText } from '../c/c-text.ts';
import { propString } from './widget-props.ts';

/** The options of a dropdown or a roller, one a line. Older projects have them in a property. */
export function optionsText(widget: WidgetNode, options: readonly string[] = []): string {
  const text = options.length > 0 ? options.join('\n') : propString(widget, 'options');
  return escapeCText(text ?? '');
}
