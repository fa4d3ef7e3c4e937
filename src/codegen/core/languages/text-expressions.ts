import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';

/** A text property as a C expression, ready to stand in a call. */
export function textExpr(widget: WidgetNode, property: string, build: BuildContext): string {
  const text = widget.properties[property];
  return translatedTextExpr(
    typeof text === 'string' ? text : '',
    widget.textKeys?.[property],
    build,
  );
}

/** The text in the current language when it is bound to a key, or else the text itself. */
export function translatedTextExpr(
  text: string,
  key: string | undefined,
  { textKeys }: BuildContext,
): string {
  // A key that was deleted has no constant.
  const constant = textKeys.get(key ?? '');
  return constant ? `orv_get_translation(${constant})` : toCStringLiteral(text);
}
