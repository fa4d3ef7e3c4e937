import { oncePerRecord } from '../../base/once-per-record.ts';
import type { ProjectDocument } from './project-document.ts';

/** Keeps what a function makes of a project. A project never changes, and many files ask for it. */
export const oncePerProject = <Result>(
  make: (project: ProjectDocument) => Result,
): ((project: ProjectDocument) => Result) => oncePerRecord(make);
