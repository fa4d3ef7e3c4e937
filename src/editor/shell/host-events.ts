import type { Api } from '../../bridge/api.ts';
import type { LogEntry } from '../../bridge/log-operations.ts';
import type { PluginList } from '../../bridge/plugin-operations.ts';
import { addCodeDiffRun, clearCodeDiffRuns } from '../codediff/code-diff-history.ts';
import { currentUiLanguage } from '../i18n/texts.ts';
import { loadRecentProjects } from '../projects/recent-projects.ts';
import { design, designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { hostWindow } from '../state/host-window.ts';
import { logText } from '../state/log-text.ts';
import { restOfPage, shellStore } from './shell-store.ts';

/** Follows what the host tells, until the returned function is called. */
export function followHost(): () => void {
  const api = hostApi();
  if (!api) return () => {};
  const page = hostWindow();
  const subscriptions = [
    api.onLogEntry(showLogEntry),
    api.onImageVariantMacros(design.applyImageVariantMacros),
    api.onCodegenDiff(addCodeDiffRun),
    api.onMaximizedChanged((isMaximized) => shellStore.setState({ isMaximized })),
    api.onCloseRequested(async () => (await restOfPage()).requestClose()),
    api.onOpenFile(openLaunchFile),
    designStore.subscribe((state, previous) => {
      if (state.projectFilePath === previous.projectFilePath) return;
      page?.setOpenProject(state.projectFilePath);
      void loadRecentProjects();
      clearCodeDiffRuns();
    }),
    page?.onHostLost((hostLoss) => shellStore.setState({ hostLoss })),
  ];
  // It asks questions of its own, from the first opened project on.
  api.changeLanguage(currentUiLanguage());
  askAtStart(api);
  return () => subscriptions.forEach((unsubscribe) => unsubscribe?.());
}

/** At the first start the host has something to tell before anybody knows in which language. */
let languageChoice: Promise<void> | undefined;

/** What the user has to see at once brings its tab to the front. */
async function showLogEntry({ level, source, ...message }: LogEntry): Promise<void> {
  await (languageChoice ??= restOfPage().then((rest) => rest.chooseLanguage()));
  if (source === 'compiler' || (source === 'app' && level === 'error')) {
    design.setActiveBottomTab('log');
  }
  design.addLog(`[${source}] ${logText(message)}`, level);
}

const openLaunchFile = async (filePath: string) => (await restOfPage()).openLaunchFile(filePath);

/** A question without an answer leaves what the page shows meanwhile. */
function askAtStart(api: Api): void {
  const ignore = () => {};
  hostWindow()
    ?.getWindowFrame()
    .then((frame) => shellStore.setState({ frame }), ignore);
  api.isMaximized().then((isMaximized) => shellStore.setState({ isMaximized }), ignore);
  api.getVersion().then(showVersion, ignore);
  api.pluginsList().then(showFeatures, ignore);
  api.takeLaunchFile().then((path) => (path ? openLaunchFile(path) : undefined), ignore);
  void loadRecentProjects();
}

function showVersion(version: string): void {
  document.title = `Tarnwick - v${version}`;
  shellStore.setState({ version });
}

function showFeatures({ plugins }: PluginList): void {
  const convertsAppWizard = plugins.some(({ features }) => features.includes('appwizard-import'));
  shellStore.setState({ convertsAppWizard });
}
