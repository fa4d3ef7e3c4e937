import { oncePerRecord } from '../../base/once-per-record.ts';
import type { ProjectDocument } from '../project/project-document.ts';

/**
 * Asks of a whole design whether some text in it has letters of a kind. The user's code and the
 * characters that a typography is to have besides count as well.
 */
export function designHas(
  isOfKind: (text: string) => boolean,
): (project: ProjectDocument) => boolean {
  // After an edit most records are the same.
  const hasText = oncePerRecord((record: object): boolean =>
    Object.values(record).some((value: unknown) =>
      typeof value === 'string'
        ? isOfKind(value)
        : typeof value === 'object' && value !== null && hasText(value),
    ),
  );
  return ({ screens, components = [], timers = [], typographies = [], i18n = {} }) =>
    [screens, components, timers, typographies, i18n].some(hasText);
}
