import { hasReservedComponentPrefix } from '../components/component-names.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';

/** Why a screen can't have this name: files, types and functions in C are called after it. */
export function screenNameProblem(name: string): 'reservedName' | 'invalidName' | undefined {
  if (hasReservedComponentPrefix(name)) return 'reservedName';
  return isCIdentifier(name) ? undefined : 'invalidName';
}
