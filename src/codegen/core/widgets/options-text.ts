import { escapeCText } from '../c/c-text.ts';

/** The options of a dropdown or a roller, one a line. Older projects have them as one text. */
export function optionsText(options: readonly string[] | undefined, olderText: string): string {
  return escapeCText(options?.length ? options.join('\n') : olderText);
}
