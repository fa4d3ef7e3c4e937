import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import type { ProjectDocument } from './project-document.ts';
import type { RepairCount } from './repair-log.ts';
import {
  repairAssets,
  repairDisplay,
  repairOtherFields,
  repairProjectInfo,
  repairSettings,
  repairVersions,
} from './repair-project-fields.ts';
import { type RepairOptions, RepairRun } from './repair-run.ts';
import { repairComponents, repairScreens } from './repair-screens.ts';
import { repairI18n, repairTypographies } from './repair-texts.ts';

export type RepairResult =
  | { readonly ok: false; readonly reason: 'not-object' | 'not-project' }
  | {
      readonly ok: true;
      /** The very value that was given when nothing had to be changed. */
      readonly project: ProjectDocument;
      readonly repairs: readonly RepairCount[];
    };

/** Every repair takes the project and gives back the repaired one, in the order of the report. */
const repairs = [
  repairVersions,
  repairProjectInfo,
  repairDisplay,
  repairScreens,
  repairComponents,
  repairAssets,
  repairSettings,
  repairI18n,
  repairTypographies,
  repairOtherFields,
];

/** Decides whether a JSON value is a project at all and repairs what is missing or malformed. */
export function normalizeProject(value: unknown, options: RepairOptions = {}): RepairResult {
  if (!isRecord(value)) return { ok: false, reason: 'not-object' };
  if (!hasProjectField(value) || isTooDeep(value)) {
    return { ok: false, reason: 'not-project' };
  }
  const run = new RepairRun(value, options);
  const project = repairs.reduce((repaired, repair) => repair(repaired, run), value);
  return { ok: true, project: project as unknown as ProjectDocument, repairs: run.log.toList() };
}

function hasProjectField({ screens, display, projectInfo, lvglVersion }: UnknownRecord): boolean {
  return [screens, display, projectInfo, lvglVersion].some((value) => value !== undefined);
}

// Far more than any design has, and few enough for everything that walks a project recursively.
const maxLevels = 500;

/** Whether a walk through JSON from elsewhere could end in a full stack. */
export const isTooDeep = (value: object): boolean => isDeeperThan(maxLevels, value);

/** Looks at every value of a project, so the plain loops are worth their lines. */
function isDeeperThan(levels: number, value: object): boolean {
  if (levels === 0) return true;
  if (Array.isArray(value)) {
    for (const item of value) {
      if (typeof item === 'object' && item !== null && isDeeperThan(levels - 1, item)) return true;
    }
    return false;
  }
  const record = value as UnknownRecord;
  for (const field in record) {
    const item = record[field];
    if (typeof item === 'object' && item !== null && isDeeperThan(levels - 1, item)) return true;
  }
  return false;
}
