import { nowIso } from '../../base/clock.ts';
import { defaultLvglVersion } from '../lvgl/versions.ts';
import { createDefaultI18n } from '../texts/i18n-defaults.ts';
import type { BoardRef, GenerationStrategy, ProjectDocument } from './project-document.ts';
import type { Screen } from './screen.ts';
import { createDefaultSystemSettings, type SystemSettings } from './system-settings.ts';

/** The format of the project file. */
export const projectFormatVersion = '1.0.0';

export const firstScreen: Screen = {
  id: 'screen',
  name: 'screen',
  backgroundOpacity: 0,
  widgets: [],
};

/** The display of a project for which nobody chose another one. */
export const defaultDisplay = { width: 320, height: 240, colorDepth: 16 } as const;

/** What is decided about a project before it exists. */
export interface NewProjectChoices {
  readonly name: string;
  /** The version of this application. */
  readonly createdWithVersion: string;
  readonly lvglVersion?: string;
  readonly width?: number;
  readonly height?: number;
  readonly colorDepth?: number;
  readonly board?: BoardRef;
  /** What the board has left for LVGL's heap. */
  readonly boardMemSizeKb?: number;
  readonly generationStrategy?: GenerationStrategy;
  /** A project with whose whole design the new one starts. */
  readonly template?: ProjectDocument;
}

export function newProject({
  name,
  createdWithVersion,
  lvglVersion = defaultLvglVersion.id,
  width = defaultDisplay.width,
  height = defaultDisplay.height,
  colorDepth = defaultDisplay.colorDepth,
  board,
  boardMemSizeKb,
  generationStrategy,
  template,
}: NewProjectChoices): ProjectDocument {
  const now = nowIso();
  return {
    version: projectFormatVersion,
    lvglVersion,
    projectInfo: { name, createdAt: now, modifiedAt: now, createdWithVersion },
    display: { width, height, colorDepth },
    board,
    screens: template?.screens ?? [firstScreen],
    assets: template?.assets ?? { fonts: [], images: [], videos: [] },
    settings: template?.settings ?? {
      theme: 'default',
      defaultFont: '',
      useMultiLanguage: true,
      generationStrategy,
    },
    i18n: template?.i18n ?? createDefaultI18n(),
    typographies: template?.typographies,
    typographyGroups: template?.typographyGroups,
    // The template's own code comes along, and names these.
    components: template?.components,
    timers: template?.timers,
    macros: template?.macros,
    storageMedia: template?.storageMedia,
    mcpTheme: template?.mcpTheme,
    systemSettings: withMemSize(
      template?.systemSettings ?? createDefaultSystemSettings(colorDepth),
      boardMemSizeKb,
    ),
  };
}

function withMemSize(settings: SystemSettings, memSizeKb?: number): SystemSettings {
  return memSizeKb === undefined
    ? settings
    : { ...settings, lvgl: { ...settings.lvgl, memSizeKb } };
}
