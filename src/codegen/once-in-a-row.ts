import { isDeepStrictEqual } from 'node:util';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { todaysCalendarDate } from '../model/widgets/calendar-date.ts';

/**
 * Keeps the last thing that a function made. The editor asks for the same code again and again: to
 * show it, to plan it, to write it, to build it.
 */
export function onceInARow<Inputs extends { readonly project: ProjectDocument }, Made>(
  make: (inputs: Inputs) => Made,
): (inputs: Inputs) => Made {
  let last: { readonly key: object; readonly made: Made } | undefined;
  return (inputs) => {
    const { project } = inputs;
    // No code tells when the project was changed. A calendar without a date shows today's.
    const projectInfo = { ...project.projectInfo, modifiedAt: '' };
    const key = { ...inputs, project: { ...project, projectInfo }, today: todaysCalendarDate() };
    if (!last || !isDeepStrictEqual(key, last.key)) last = { key, made: make(inputs) };
    return last.made;
  };
}
