import { hasReservedComponentPrefix } from '../../model/components/component-names.ts';
import { isCIdentifier } from '../../model/naming/c-identifier.ts';
import type { Lookup } from '../i18n/texts.ts';

/** Why a screen can't have this name: files, types and functions in C are called after it. */
export function screenNameProblem(name: string, t: Lookup): string | undefined {
  if (hasReservedComponentPrefix(name)) return t('properties.screenNameReserved');
  return name === '' || isCIdentifier(name) ? undefined : t('properties.screenNameInvalid');
}
