import { oncePerRecord } from '../../base/once-per-record.ts';
import type { ProjectDocument } from '../project/project-document.ts';

/**
 * Asks of a whole design whether some text in it has letters of a kind. The user's code and the
 * characters that a typography is to have besides count as well.
 */
export function designHas(
  isOfKind: (text: string) => boolean,
): (project: ProjectDocument) => boolean {
  const hasText = (value: unknown): boolean =>
    typeof value === 'string'
      ? isOfKind(value)
      : typeof value === 'object' && value !== null && Object.values(value).some(hasText);
  // After an edit most screens are the same.
  const partHasText = oncePerRecord((part: object) => hasText(part));
  return ({ screens, components = [], timers = [], typographies = [], i18n = {} }) =>
    [...screens, ...components, timers, typographies, i18n].some((part) => partHasText(part));
}
