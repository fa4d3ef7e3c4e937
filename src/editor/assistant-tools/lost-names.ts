import type { LostNameReference } from '../../model/events/deleted-references.ts';
import { toolFailure } from './tool-failure.ts';

/** Refuses an edit that the window would ask its user about, with the places that it would break. */
export function requireNoLostNames(
  references: readonly LostNameReference[],
  message: string,
  hint: string,
): void {
  if (references.length === 0) return;
  const mentions = references
    .slice(0, 5)
    .map(
      ({ ownerLabel, eventCode, deletedVarName }) =>
        `${ownerLabel}${eventCode && ` (${eventCode})`} mentions ${deletedVarName}`,
    );
  throw toolFailure('precondition-failed', `${message}: ${mentions.join('; ')}.`, hint, {
    references,
  });
}
