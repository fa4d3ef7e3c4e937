import type { ComponentDef } from '../components/component-def.ts';
import type { MacroDef } from '../macros/macro-def.ts';
import type { StorageMedium } from '../resources/storage-medium.ts';
import type { I18nTable } from '../texts/i18n-table.ts';
import type { TimerDef } from '../timers/timer-def.ts';
import type { Typography } from '../typographies/typography.ts';
import type { Screen } from './screen.ts';

/** The whole design as a project file holds it. */
export interface ProjectDocument {
  readonly version: string;
  /** An id of the version table; anything else means the recommended version. */
  readonly lvglVersion?: string;
  readonly projectInfo: ProjectInfo;
  readonly display: DisplayConfig;
  /** Absent: made for the simulator alone. */
  readonly board?: BoardRef;
  /** The first one is shown at start. */
  readonly screens: readonly Screen[];
  readonly components?: readonly ComponentDef[];
  readonly assets: ProjectAssets;
  readonly settings?: ProjectSettings;
  readonly systemSettings?: SystemSettings;
  readonly i18n?: I18nTable;
  readonly typographies?: readonly Typography[];
  readonly typographyGroups?: readonly string[];
  /** Global timers: they run whatever screen is shown. */
  readonly timers?: readonly TimerDef[];
  readonly macros?: readonly MacroDef[];
  readonly storageMedia?: readonly StorageMedium[];
  readonly mcpTheme?: McpTheme;
}

export interface ProjectInfo {
  readonly name: string;
  readonly createdAt: string;
  /** Saving stamps it. */
  readonly modifiedAt: string;
  readonly createdWithVersion?: string;
}

export interface DisplayConfig {
  readonly width: number;
  readonly height: number;
  /** Bits per pixel. */
  readonly colorDepth: number;
}

/** Copied from the board template that the project was made for. */
export interface BoardRef {
  readonly id: string;
  readonly deviceId: string;
  readonly deviceName: string;
}

/** Resource files that the project uses, relative to assets/fonts, assets/images, assets/videos. */
export interface ProjectAssets {
  readonly fonts: readonly string[];
  readonly images: readonly string[];
  readonly videos: readonly string[];
}

/** 'resource' makes a screen when it is first shown, 'performance' makes all of them at start. */
export type GenerationStrategy = 'resource' | 'performance';

export interface ProjectSettings {
  readonly theme?: string;
  /** Kept for older projects. */
  readonly defaultFont?: string;
  readonly useMultiLanguage?: boolean;
  readonly generationStrategy?: GenerationStrategy;
}

export interface SystemSettings {
  readonly project: { readonly colorDepth: number; readonly showKeyboard: boolean };
  readonly ide: { readonly defaultFont: string };
  readonly lvgl: LvglSettings;
}

export interface LvglSettings {
  readonly refreshPeriodMs: number;
  readonly perfMonitor: boolean;
  readonly memMonitor: boolean;
  readonly memSizeKb: number;
  readonly imgCacheSize: number;
}

/** The design-kit theme that an assistant chose. */
export interface McpTheme {
  readonly base: string;
  readonly accent?: string;
  readonly radius?: string;
}
