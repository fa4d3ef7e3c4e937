import type { z } from 'zod';
import type { ToolSpec } from './tool-spec.ts';
import { appWizardCompareScreens, appWizardConvert, appWizardInspect } from './tools/app-wizard.ts';
import { fontImport, imageImport, imageSettingsSet } from './tools/assets.ts';
import { opsApply } from './tools/batches.ts';
import {
  buildCompile,
  buildGenerate,
  simulationStart,
  simulationStatus,
  simulationStop,
} from './tools/builds.ts';
import { canvasDescribe, canvasScreenshot } from './tools/canvas.ts';
import { designAutofix, designLint, projectValidate } from './tools/checks.ts';
import { customCodeWrite, fileRead } from './tools/code-files.ts';
import {
  componentClose,
  componentCreate,
  componentDelete,
  componentInstanceAdd,
  componentList,
  componentOpen,
  componentUpdate,
} from './tools/components.ts';
import { widgetSetEvents } from './tools/events.ts';
import {
  designOptions,
  designStart,
  patternInsert,
  patternList,
  themeApply,
} from './tools/guided-design.ts';
import {
  assetRegister,
  canvasGetRect,
  canvasRestoreView,
  customCodeGetState,
  imageSettingsSync,
} from './tools/internal.ts';
import {
  projectClose,
  projectCreate,
  projectGetInfo,
  projectListRecent,
  projectOpen,
  projectSave,
  resourceList,
} from './tools/project.ts';
import { screenCreate, screenDelete, screenSetActive, screenUpdate } from './tools/screens.ts';
import { i18nSetEntries } from './tools/translations.ts';
import { typographySet } from './tools/typographies.ts';
import {
  widgetAdd,
  widgetCatalog,
  widgetDelete,
  widgetDuplicate,
  widgetGet,
  widgetReparent,
  widgetSetStyle,
  widgetTree,
  widgetUpdate,
} from './tools/widgets.ts';

/** In the order in which clients see them. */
export const allToolSpecs = [
  projectGetInfo,
  projectCreate,
  projectListRecent,
  projectOpen,
  projectSave,
  projectClose,
  projectValidate,
  designLint,
  widgetTree,
  widgetGet,
  widgetCatalog,
  resourceList,
  widgetAdd,
  widgetUpdate,
  widgetDelete,
  widgetReparent,
  widgetDuplicate,
  widgetSetStyle,
  widgetSetEvents,
  componentList,
  componentCreate,
  componentOpen,
  componentClose,
  componentDelete,
  componentUpdate,
  componentInstanceAdd,
  typographySet,
  themeApply,
  designStart,
  designOptions,
  patternList,
  patternInsert,
  designAutofix,
  imageImport,
  imageSettingsSet,
  fontImport,
  screenCreate,
  screenUpdate,
  screenDelete,
  screenSetActive,
  opsApply,
  canvasScreenshot,
  canvasDescribe,
  fileRead,
  customCodeWrite,
  i18nSetEntries,
  buildGenerate,
  buildCompile,
  simulationStart,
  simulationStop,
  simulationStatus,
] as const;

/** Clients see them after the others, while a plug-in can convert such projects. */
const appWizardToolSpecs = [appWizardInspect, appWizardConvert, appWizardCompareScreens] as const;

/** The host calls them in the page; no client can. */
export const internalToolSpecs = [
  canvasGetRect,
  canvasRestoreView,
  customCodeGetState,
  assetRegister,
  imageSettingsSync,
] as const;

/** All that clients can call. */
export const clientToolSpecs: readonly ToolSpec[] = [...allToolSpecs, ...appWizardToolSpecs];

/** All that the page can be asked for. Those that run in the host never reach it. */
export const pageToolSpecs: readonly ToolSpec[] = [...allToolSpecs, ...internalToolSpecs];

type AnyTool =
  | (typeof allToolSpecs)[number]
  | (typeof appWizardToolSpecs)[number]
  | (typeof internalToolSpecs)[number];

export type ToolName = AnyTool['name'];

/** The tools that the page needs a handler for. */
export type PageToolName = Extract<AnyTool, { runsIn: 'renderer' }>['name'];

/** The page's tools that change the design: they have to answer at once. */
export type PageEditName = Extract<AnyTool, { runsIn: 'renderer'; mutates: true }>['name'];

/** The tools that the host needs a handler for. */
export type HostToolName = Extract<AnyTool, { runsIn: 'main' }>['name'];

/** What the handler of a tool receives, once the arguments are checked. */
export type ArgsOf<Name extends ToolName> = z.output<Extract<AnyTool, { name: Name }>['args']>;
