import { useSyncExternalStore } from 'react';
import { useShallow } from 'zustand/shallow';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { DesignState } from './design-state.ts';
import { designStore } from './design-store.ts';

/**
 * Draws the component again when the selected value is another one. A selector that builds a new
 * list or record each time belongs into `useShallow`.
 */
export function useDesign<Selected>(selector: (state: DesignState) => Selected): Selected {
  const select = () => selector(designStore.getState());
  return useSyncExternalStore(designStore.subscribe, select, select);
}

/** Some fields of the open project. Edits of its others, such as its screens, draw nothing again. */
export function useProjectFields<Name extends keyof ProjectDocument>(
  ...names: readonly Name[]
): Pick<ProjectDocument, Name> | null {
  return useDesign(useShallow(({ kzProject }) => kzProject && pickFields(kzProject, names)));
}

function pickFields<Fields, Name extends keyof Fields>(
  fields: Fields,
  names: readonly Name[],
): Pick<Fields, Name> {
  return Object.fromEntries(names.map((name) => [name, fields[name]])) as Pick<Fields, Name>;
}
