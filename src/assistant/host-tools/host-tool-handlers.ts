/*
 * Ties each host tool name to the function that does its work and gives these functions one shared
 * context. hostToolHandlers takes what the host supplies, adds askPage, which wraps the RPC to the
 * page, and returns a table whose entries pass their arguments on. A handler works in the host
 * itself and turns to the page through askPage for what only a page tool can answer or do. Entries
 * that take a signal hand it on, so that the work behind them can be cancelled.
 */
import type { ImageOperations } from '../../bridge/image-operations.ts';
import type { ToolCommand } from '../../bridge/mcp-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { ShellWindow } from '../../platform/shell/shell.ts';
import type { RendererToolRpc } from '../calls/renderer-tool-rpc.ts';
import type { ToolResult } from '../calls/tool-result.ts';
import type { HostToolHandlers } from '../calls/tool-runtime.ts';
import { type ArgsOf, type PageToolName, pageToolSpecs } from '../catalogue/catalogue.ts';
import { compareAppWizardScreens } from './app-wizard/compare-screens.ts';
import { convertAppWizard, inspectAppWizard } from './app-wizard/convert.ts';
import { canvasScreenshot } from './canvas-screenshot.ts';
import { customCodeWrite } from './custom-code-write.ts';
import { fileRead } from './file-read.ts';
import { imageSettingsSet } from './image-settings-set.ts';
import { fontImport, imageImport } from './import-assets.ts';

/** Has the page do a part of the work. */
export type AskPage = <Name extends PageToolName>(
  tool: Name,
  args: ArgsOf<Name>,
) => Promise<ToolResult>;

/** The plug-ins that the host has loaded. */
export interface Plugins {
  /** What they can do together. */
  features(): readonly string[];
  /** Answers also when there is no such plug-in. */
  invoke(id: string, method: string, args: object): Promise<unknown>;
}

/**
 * Handlers ask for just the members they use, by Pick, so a new member here doesn't touch them.
 */
export interface HostToolContext {
  readonly askPage: AskPage;
  /** None while the open project was never saved. */
  getProjectDir(): string | undefined;
  /** As the page has it done. */
  readonly importImage: Handlers<ImageOperations>['imageImport'];
  readonly window: ShellWindow;
  readonly plugins?: Plugins;
}

const askPageOver =
  (rpc: RendererToolRpc): AskPage =>
  (tool, args) => {
    // A tool that isn't in pageToolSpecs is still called, with a spec that holds nothing but its
    // name.
    const spec = pageToolSpecs.find(({ name }) => name === tool) ?? { name: tool };
    return rpc.call(spec, args as ToolCommand['args']);
  };

export function hostToolHandlers(
  rpc: RendererToolRpc,
  host: Omit<HostToolContext, 'askPage'>,
): Required<HostToolHandlers> {
  // Built once and shared by the handlers below. The spread copies own properties only, so host
  // has to be a plain object: methods on a class prototype would not arrive. The project folder is
  // a function and not a value because the user may save or switch projects between two calls.
  const context = { ...host, askPage: askPageOver(rpc) };
  return {
    canvas_screenshot: () => canvasScreenshot(context),
    file_read: (args) => fileRead(context, args),
    custom_code_write: (args, signal) => customCodeWrite(context, args, signal),
    image_import: (args, signal) => imageImport(context, args, signal),
    font_import: (args, signal) => fontImport(context, args, signal),
    appwizard_inspect: (args) => inspectAppWizard(context, args),
    appwizard_convert: (args, signal) => convertAppWizard(context, args, signal),
    appwizard_compare_screens: (args, signal) => compareAppWizardScreens(context, args, signal),
    image_settings_set: (args, signal) => imageSettingsSet(context, args, signal),
  };
}
