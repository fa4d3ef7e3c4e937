/*
 * Answers the operations that the page asks of the host, mostly by passing them to the window, the
 * dialogs or the waiting launch file. The handlers keep no state of their own: the language lives
 * in the context object, where changeLanguage replaces `current` and later questions read it.
 * Closing has two ways, one that asks the page first and one that does not.
 */
import type { AppOperations, UiLanguage } from '../../bridge/app-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import { imageDataUrl } from '../files/image-data-url.ts';
import { orFailure } from '../files/or-failure.ts';
import type { HostBridge } from '../server/host-bridge.ts';
import { editCommands, type ShellWindow } from '../shell/shell.ts';
import type { LaunchFiles } from './launch-files.ts';
import { bringToFront, requestClose } from './main-window.ts';

export interface AppContext {
  readonly window: ShellWindow;
  readonly bridge: HostBridge;
  readonly dialogs: Dialogs;
  readonly launchFiles: LaunchFiles;
  /** The page's language, in which the host asks its questions. */
  readonly language: { current: UiLanguage };
}

export function appHandlers(context: AppContext): Handlers<AppOperations> {
  const { window, bridge, dialogs, launchFiles, language } = context;
  // Asked anew each time rather than remembered, since the user can also change the mode outside
  // the page.
  const isMaximized = async () => (await window.place()).mode === 'maximised';
  return {
    changeLanguage(chosen) {
      language.current = chosen;
    },
    getSystemLanguage: () => language.current,
    takeLaunchFile: () => launchFiles.take(),

    minimizeWindow: () => window.setMode('minimised'),
    maximizeWindow: async () => window.setMode((await isMaximized()) ? 'normal' : 'maximised'),
    closeWindow: () => requestClose(window, bridge),
    forceCloseWindow: () => window.close(),
    // A window that can't tell its place counts as not maximised. maximizeWindow uses the inner
    // function, so there the same failure reaches the caller.
    isMaximized: () => isMaximized().catch(() => false),

    async selectFolder() {
      // bringToFront swallows its failures, so the dialog is asked for even when the window can't
      // be raised.
      await bringToFront(window);
      return (await dialogs.pickFolder({ title: folderTitles[language.current] })) ?? null;
    },
    clipboardEditAction: (action) =>
      orFailure(async () => {
        // The type does not bind what the page sends at run time. orFailure turns this error into
        // an answer with `success: false`.
        if (!editCommands.includes(action)) throw new Error(`unknown clipboard action: ${action}`);
        await window.edit(action);
        return { success: true };
      }),
    // The page empties its own view; the files stay.
    clearLog: () => ({ success: true }),
    imageGetThumbnail: imageDataUrl,
  };
}

const folderTitles: Record<UiLanguage, string> = {
  'zh-CN': '选择工程路径',
  'en-US': 'Select Project Path',
};
