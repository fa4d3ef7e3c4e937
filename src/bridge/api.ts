/*
 * Joins the operations of the separate areas into one interface for the page and one table that
 * tells the kind of an operation at run time. An area brings a pair of the same name: its
 * interface goes into `Api`, its constant into `apiOperations`, so a new area has to be added in
 * both places. The types for the host's side, `HostHandlers` and `HostEvents`, are derived from
 * `Api` and follow it without further edits. They also take in `WindowOperations`, which is
 * imported as a type alone and has no part in `Api` or the table.
 */
import { type AppOperations, appOperations } from './app-operations.ts';
import {
  type BoardTemplateOperations,
  boardTemplateOperations,
} from './board-template-operations.ts';
import { type BuildOperations, buildOperations } from './build-operations.ts';
import { type CanvasOperations, canvasOperations } from './canvas-operations.ts';
import { type CodegenOperations, codegenOperations } from './codegen-operations.ts';
import {
  type ComponentPackageOperations,
  componentPackageOperations,
} from './component-package-operations.ts';
import { type EventTypeOperations, eventTypeOperations } from './event-type-operations.ts';
import { type ExampleOperations, exampleOperations } from './example-operations.ts';
import { type FontOperations, fontOperations } from './font-operations.ts';
import { type HelpOperations, helpOperations } from './help-operations.ts';
import { type ImageOperations, imageOperations } from './image-operations.ts';
import { type LogOperations, logOperations } from './log-operations.ts';
import { type McpOperations, mcpOperations } from './mcp-operations.ts';
import type { EventsOf, Handlers, Kinds } from './operation.ts';
import { type PluginOperations, pluginOperations } from './plugin-operations.ts';
import { type PreviewOperations, previewOperations } from './preview-operations.ts';
import {
  type ProjectExportOperations,
  projectExportOperations,
} from './project-export-operations.ts';
import { type ProjectOperations, projectOperations } from './project-operations.ts';
import { type StylePresetOperations, stylePresetOperations } from './style-preset-operations.ts';
import { type TranslationOperations, translationOperations } from './translation-operations.ts';
import { type VideoOperations, videoOperations } from './video-operations.ts';
import type { WindowOperations } from './window-operations.ts';

/** Everything the page may ask of the host: the global `api`. */
export interface Api
  extends
    AppOperations,
    BoardTemplateOperations,
    BuildOperations,
    CanvasOperations,
    CodegenOperations,
    ComponentPackageOperations,
    EventTypeOperations,
    ExampleOperations,
    FontOperations,
    HelpOperations,
    ImageOperations,
    LogOperations,
    McpOperations,
    PluginOperations,
    PreviewOperations,
    ProjectExportOperations,
    ProjectOperations,
    StylePresetOperations,
    TranslationOperations,
    VideoOperations {}

/**
 * The spreads make one flat table from the name of an operation to its kind, such as `isMaximized`
 * to 'request' and `changeLanguage` to 'notice' from `appOperations`. The areas leave no trace in
 * it, so names must differ between them: of two equal names, the later spread would give the kind.
 */
export const apiOperations: Kinds<Api> = {
  ...appOperations,
  ...boardTemplateOperations,
  ...buildOperations,
  ...canvasOperations,
  ...codegenOperations,
  ...componentPackageOperations,
  ...eventTypeOperations,
  ...exampleOperations,
  ...fontOperations,
  ...helpOperations,
  ...imageOperations,
  ...logOperations,
  ...mcpOperations,
  ...pluginOperations,
  ...previewOperations,
  ...projectExportOperations,
  ...projectOperations,
  ...stylePresetOperations,
  ...translationOperations,
  ...videoOperations,
};

/** What answers the page: one handler for each request and notice. */
export type HostHandlers = Handlers<Api & WindowOperations>;

/** What the host can tell the page, with what each event carries. */
export type HostEvents = EventsOf<Api & WindowOperations>;
