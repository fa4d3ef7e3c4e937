import type { BrowserPage } from './browser-page.ts';
import { type ShellOptions, tooLate, type WindowMode } from './shell.ts';

/** Tells the host what the user and the page do to the window. */
export function reportWindowEvents(
  window: BrowserPage,
  options: ShellOptions,
  readMode: () => Promise<WindowMode>,
): void {
  const { events, targetId } = window;
  reportCloseRequests(window, options);
  reportModeChanges(window, options, readMode);
  keepToOneWindow(window);
  events.on('Page.windowOpen', ({ url }) => options.onLinkOpened?.(url));
  events.on('Target.targetCrashed', (page) => {
    if (page.targetId === targetId) options.onPageDied?.(page.status, page.errorCode);
  });
}

/** The page refuses to be left, so the browser asks whether to close the window all the same. */
function reportCloseRequests({ events, page }: BrowserPage, options: ShellOptions): void {
  let isNavigating = false;
  const setNavigating = (value: boolean) => () => {
    isNavigating = value;
  };
  events.on('Page.frameRequestedNavigation', setNavigating(true));
  events.on('Page.frameStartedNavigating', setNavigating(true));
  events.on('Page.frameStoppedLoading', setNavigating(false));
  events.on('Page.lifecycleEvent', ({ name }) => {
    // Without a gesture of the user the browser would close the window without asking.
    if (name === 'load') {
      page('Runtime.evaluate', { expression: '1', userGesture: true }).catch(tooLate);
    }
  });
  events.on('Page.javascriptDialogOpening', ({ type }) => {
    if (type !== 'beforeunload') return;
    page('Page.handleJavaScriptDialog', { accept: false }).catch(tooLate);
    // The same question comes when the page is about to be reloaded or replaced. It just stays.
    if (!isNavigating) options.onCloseAsked?.();
    isNavigating = false;
  });
}

function reportModeChanges(
  { events }: BrowserPage,
  options: ShellOptions,
  readMode: () => Promise<WindowMode>,
): void {
  let lastMode: WindowMode = 'normal';
  const report = async () => {
    const mode = await readMode();
    if (mode === lastMode) return;
    lastMode = mode;
    options.onModeChanged?.(mode);
  };
  events.on('Page.frameResized', () => report().catch(tooLate));
  // A page that is still loading isn't told of its new size.
  events.on('Page.lifecycleEvent', ({ name }) => {
    if (name === 'load') report().catch(tooLate);
  });
}

/** Links and shortcuts such as Ctrl+N would open windows of an ordinary browser. */
function keepToOneWindow({ events, browser, targetId: own }: BrowserPage): void {
  events.on('Target.targetCreated', ({ targetInfo: { type, targetId } }) => {
    if (type === 'page' && targetId !== own) {
      browser('Target.closeTarget', { targetId }).catch(tooLate);
    }
  });
  events.on('Target.targetDestroyed', ({ targetId }) => {
    if (targetId === own) browser('Browser.close').catch(tooLate);
  });
}
