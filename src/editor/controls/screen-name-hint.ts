import { screenNameProblem } from '../../model/project/screen-name-problem.ts';
import type { Lookup } from '../i18n/texts.ts';

const hints = {
  reservedName: 'properties.screenNameReserved',
  invalidName: 'properties.screenNameInvalid',
} as const;

/** What is wrong with a name that is being typed. An empty field needs no words. */
export function screenNameHint(name: string, t: Lookup): string | undefined {
  const problem = name === '' ? undefined : screenNameProblem(name);
  return problem && t(hints[problem]);
}
