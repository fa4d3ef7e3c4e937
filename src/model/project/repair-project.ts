import { normalizeProject, type RepairResult } from './normalize-project.ts';
import { type ProjectDocument, projectFields } from './project-document.ts';
import { record } from './record-kinds.ts';
import { type RepairKind, RepairLog } from './repair-log.ts';
import type { RepairOptions } from './repair-run.ts';
import { separateIds } from './separate-ids.ts';

/**
 * Makes a project of what a file holds, in three steps: the outline of the document, every record
 * in it, and the ids that some share. Code that gets the project can count on its types.
 */
export function repairProject(value: unknown, options?: RepairOptions): RepairResult {
  const normalized = normalizeProject(value, options);
  if (!normalized.ok) return normalized;
  const log = new RepairLog(normalized.repairs);
  const project = fieldRepairs.reduce((repaired, { read, kind }) => {
    const damage = { count: 0 };
    const next = read(repaired, damage) as ProjectDocument;
    if (damage.count > 0) log.add(kind, damage.count);
    return next;
  }, normalized.project);
  return { ok: true, project: separateIds(project, log), repairs: log.toList() };
}

/** Under which message the user reads of damage in a field. */
const repairKinds: Readonly<Record<keyof ProjectDocument, RepairKind>> = {
  version: 'version',
  lvglVersion: 'version',
  projectInfo: 'projectInfo',
  display: 'display',
  board: 'otherFields',
  screens: 'screens',
  components: 'components',
  assets: 'assets',
  settings: 'settings',
  systemSettings: 'settings',
  i18n: 'i18n',
  typographies: 'typographies',
  typographyGroups: 'typographies',
  timers: 'otherFields',
  macros: 'otherFields',
  storageMedia: 'otherFields',
  mcpTheme: 'otherFields',
};

const fieldRepairs = Object.entries(projectFields).map(([field, description]) => ({
  read: record({ [field]: description }),
  kind: repairKinds[field as keyof ProjectDocument],
}));
