import { componentDef } from '../components/component-def.ts';
import { macroDef } from '../macros/macro-def.ts';
import { storageMedium } from '../resources/storage-medium.ts';
import { i18nTable } from '../texts/i18n-table.ts';
import { timerDef } from '../timers/timer-def.ts';
import { typography } from '../typographies/typography.ts';
import {
  listById,
  listOf,
  newRecord,
  number,
  oneOf,
  record,
  type RecordOf,
  required,
  text,
  type ValueOf,
  yesNo,
} from './record-kinds.ts';
import { screen } from './screen.ts';
import { systemSettings } from './system-settings.ts';

/** The whole design as a project file holds it. */
export type ProjectDocument = RecordOf<typeof projectFields>;

const projectInfo = record({
  name: required(text, ''),
  createdAt: required(text, ''),
  /** Saving stamps it. */
  modifiedAt: required(text, ''),
  createdWithVersion: text,
});

export type DisplayConfig = ValueOf<typeof displayConfig>;

const displayConfig = record({
  width: required(number, 800),
  height: required(number, 480),
  /** Bits per pixel. */
  colorDepth: required(number, 16),
});

/** Copied from the board template that the project was made for. */
export type BoardRef = ValueOf<typeof boardRef>;

const boardRef = record({
  id: required(text, ''),
  deviceId: required(text, ''),
  deviceName: required(text, ''),
});

const paths = required(listOf(text), []);
export type ProjectAssets = ValueOf<typeof projectAssets>;

const projectAssets = record({ fonts: paths, images: paths, videos: paths });

/** 'resource' makes a screen when it is first shown, 'performance' makes all of them at start. */
export type GenerationStrategy = ValueOf<typeof generationStrategy>;

const generationStrategy = oneOf('resource', 'performance');

export type ProjectSettings = ValueOf<typeof projectSettings>;

const projectSettings = record({
  theme: text,
  /** Kept for older projects. */
  defaultFont: text,
  useMultiLanguage: yesNo,
  generationStrategy,
});

/** The design-kit theme that an assistant chose. */
export type McpTheme = ValueOf<typeof mcpTheme>;

const mcpTheme = record({ base: required(text, ''), accent: text, radius: text });

export const projectFields = {
  version: required(text, '1.0.0'),
  /** An id of the version table; anything else means the recommended version. */
  lvglVersion: text,
  projectInfo: required(projectInfo, newRecord(projectInfo)),
  display: required(displayConfig, newRecord(displayConfig)),
  /** Absent: made for the simulator alone. */
  board: boardRef,
  /** The first one is shown at start. */
  screens: required(listOf(screen), []),
  components: listOf(componentDef),
  /** Resource files that the project uses, relative to assets/fonts, assets/images, assets/videos. */
  assets: required(projectAssets, newRecord(projectAssets)),
  settings: projectSettings,
  systemSettings,
  i18n: i18nTable,
  typographies: listOf(typography),
  typographyGroups: listOf(text),
  /** Global timers: they run whatever screen is shown. */
  timers: listById(timerDef),
  macros: listOf(macroDef),
  storageMedia: listOf(storageMedium),
  mcpTheme,
};
