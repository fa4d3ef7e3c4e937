import type { Lookup } from '../../i18n/texts.ts';

/** What a widget is told to do. The text of "toggle-hidden" stands under toggleHidden. */
export function operationLabel(operation: string, t: Lookup): string {
  const name = operation.replace(/-(.)/g, (_, letter: string) => letter.toUpperCase());
  return t(`event.operations.${name}`, { defaultValue: operation });
}
