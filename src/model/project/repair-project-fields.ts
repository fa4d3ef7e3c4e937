/*
 * Repairs top-level fields of a project one after another: each exported function takes the
 * project and the run, and gives back the project with its part put right. Where nothing differs,
 * withFields returns the same object, so an unchanged part stays recognisable by comparison.
 * Changes worth telling go to run.setField together with their kind of repair, while mere
 * differences of older files go through withFields alone. The functions build on each other's
 * results: the colour depth is fitted to the LVGL version that repairVersions leaves, and is read
 * from the system settings before repairSettings may drop them.
 */
import { nowIso } from '../../base/clock.ts';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import {
  defaultLvglVersion,
  findVersionId,
  fitColorDepth,
  lvglVersions,
} from '../lvgl/versions.ts';
import { projectFormatVersion } from './new-project.ts';
import {
  asBoolean,
  asList,
  asRecord,
  asRecords,
  asText,
  isFilledText,
  isText,
  keepItems,
  readNumber,
  withFields,
} from './repair-fields.ts';
import type { RepairRun } from './repair-run.ts';

export function repairVersions(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const version = asText(project.version) ?? projectFormatVersion;
  const repaired = run.setField(project, 'version', version, 'version');
  const { lvglVersion } = project;
  // An absent version stays absent, as the field is optional.
  if (lvglVersion === undefined) return repaired;
  if (!isText(lvglVersion)) {
    return run.setField(repaired, 'lvglVersion', defaultLvglVersion.id, 'version');
  }
  // People change it by hand when they move to another LVGL: 9.6.0 is no damage.
  return withFields(repaired, { lvglVersion: findVersionId(lvglVersion) ?? lvglVersion });
}

/**
 * Fields other than these three, such as createdWithVersion, stay as they are. Both dates fall
 * back to one `now`, so they are equal when both are missing. An empty fallbackName counts as
 * none, hence `||`.
 */
export function repairProjectInfo(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const { now = nowIso(), fallbackName } = run.options;
  const info = asRecord(project.projectInfo) ?? {};
  const repaired = withFields(info, {
    name: isFilledText(info.name) ? info.name : fallbackName || 'Untitled',
    createdAt: asText(info.createdAt) ?? now,
    modifiedAt: asText(info.modifiedAt) ?? now,
  });
  return run.setField(project, 'projectInfo', repaired, 'projectInfo');
}

/**
 * A display of { width: '1024', height: 0 } becomes 1024 by 480: the text spells a number, and 0
 * is no size.
 */
export function repairDisplay(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const display = asRecord(project.display) ?? {};
  const repaired = withFields(display, {
    width: readSize(display.width) ?? 800,
    height: readSize(display.height) ?? 480,
    // A depth that only another LVGL version offers is left as it is.
    colorDepth: isColorDepth(display.colorDepth) ? display.colorDepth : likelyColorDepth(project),
  });
  return run.setField(project, 'display', repaired, 'display');
}

function readSize(value: unknown): number | undefined {
  const size = readNumber(value);
  // The limit is checked before rounding: 0.6 is refused although it would round to 1, while 799.6
  // gives 800.
  return size !== undefined && size >= 1 ? Math.round(size) : undefined;
}

function isColorDepth(value: unknown): value is number {
  // The comparison is strict, so the text '16' is no depth and gets replaced.
  return lvglVersions.some(({ colorDepths }) => colorDepths.some((depth) => depth === value));
}

/**
 * Prefers the depth in the system settings to 16. They are still unrepaired here, so each level
 * goes through asRecord, and even an incomplete record can supply its depth.
 */
function likelyColorDepth({ systemSettings, lvglVersion }: UnknownRecord): number {
  const chosen = asRecord(asRecord(systemSettings)?.project)?.colorDepth;
  return fitColorDepth(isColorDepth(chosen) ? chosen : 16, asText(lvglVersion));
}

export function repairAssets(project: UnknownRecord, run: RepairRun): UnknownRecord {
  // The empty video list is added before the comparison below, so its absence alone is not passed
  // on as a repair.
  const complete = withVideoList(project);
  const assets = asRecord(complete.assets) ?? {};
  const repaired = withFields(assets, {
    fonts: keepItems(assets.fonts, isText),
    images: keepItems(assets.images, isText),
    videos: keepItems(assets.videos, isText),
  });
  return run.setField(complete, 'assets', repaired, 'assets');
}

/** Older projects know no videos. That is no damage to tell of. */
function withVideoList(project: UnknownRecord): UnknownRecord {
  const assets = asRecord(project.assets);
  return assets && assets.videos === undefined
    ? withFields(project, { assets: withFields(assets, { videos: [] }) })
    : project;
}

export function repairSettings(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const settings = asRecord(project.settings);
  // A wrong setting is removed, not replaced: useMultiLanguage 'yes' becomes undefined, which
  // withFields deletes.
  const repaired =
    settings &&
    withFields(settings, {
      useMultiLanguage: asBoolean(settings.useMultiLanguage),
      theme: asText(settings.theme),
      defaultFont: asText(settings.defaultFont),
    });
  return repairSystemSettings(run.setField(project, 'settings', repaired, 'settings'), run);
}

function repairSystemSettings(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const settings = asRecord(project.systemSettings);
  // All three parts or none: if one is no record, the whole field is given up.
  const isComplete = [settings?.project, settings?.ide, settings?.lvgl].every(isRecord);
  return run.setField(project, 'systemSettings', isComplete ? settings : undefined, 'settings');
}

export function repairOtherFields(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const { timers, macros, storageMedia, board, mcpTheme, typographyGroups } = project;
  const repaired = withFields(project, {
    timers: asRecords(timers),
    macros: asRecords(macros),
    storageMedia: asRecords(storageMedia),
    board: asRecord(board),
    mcpTheme: asRecord(mcpTheme),
    typographyGroups: asList(typographyGroups),
  });
  // Counts one repair however many of the six fields changed. Absent fields read as undefined and
  // so are no change.
  if (repaired !== project) run.log.add('otherFields');
  return repaired;
}
