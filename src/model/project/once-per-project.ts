import type { ProjectDocument } from './project-document.ts';

/** Keeps what a function makes of a project. A project never changes, and many files ask for it. */
export function oncePerProject<T extends object>(
  make: (project: ProjectDocument) => T,
): (project: ProjectDocument) => T {
  const made = new WeakMap<ProjectDocument, T>();
  return (project) => {
    const result = made.get(project) ?? make(project);
    made.set(project, result);
    return result;
  };
}
