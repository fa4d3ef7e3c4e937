import type { ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import type { TakenNames } from '../widgets/widget-names.ts';
import { idNamesOf } from './assign-ui-ids.ts';
import { memberIdName } from './ui-id-names.ts';

type ProjectNames = Pick<ProjectDocument, 'screens' | 'components'>;

/**
 * The names that a new widget of a screen can't get. IDs join them to the name of the screen, so
 * that "copy_ok" on "home" can be "ok" on "home_copy". The screen may differ from the project's.
 */
export function takenNamesOn(screen: Screen, { screens, components }: ProjectNames): TakenNames {
  // While a name is typed, it may pass that of another screen, which then clashes as a whole.
  const others = screens.filter(({ id, name }) => id !== screen.id && name !== screen.name);
  const ids = new Set([...others, screen].flatMap((each) => idNamesOf(each, components)));
  const idOf = (name: string) => memberIdName(screen.name, name);
  return { has: (name) => ids.has(idOf(name)), add: (name) => ids.add(idOf(name)) };
}

/** The names that a new screen with these contents can't get. */
export function takenScreenNames(
  screen: Screen,
  { screens, components }: ProjectNames,
): Pick<TakenNames, 'has'> {
  const ids = new Set(screens.flatMap((each) => idNamesOf(each, components)));
  return { has: (name) => idNamesOf({ ...screen, name }, components).some((id) => ids.has(id)) };
}
