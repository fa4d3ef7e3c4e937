import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { errorText } from '../../base/error-text.ts';
import type { Api } from '../../bridge/api.ts';
import type { RecentProjectEntry } from '../../bridge/project-operations.ts';
import { t } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';

interface RecentProjects {
  /** Newest first; none until the host has told them. */
  readonly entries?: readonly RecentProjectEntry[];
}

const store = createStore<RecentProjects>(() => ({}));

/** The projects that were opened last, the same for every list on the page. */
export const useRecentProjects = (): RecentProjects['entries'] =>
  useStore(store, ({ entries }) => entries);

export function loadRecentProjects(): Promise<void> {
  return changeRecentProjects(async () => {});
}

export function removeRecentProject(filePath: string): Promise<void> {
  return changeRecentProjects((api) => api.removeRecentProject(filePath));
}

export function clearRecentProjects(): Promise<void> {
  return changeRecentProjects((api) => api.clearRecentProjects());
}

async function changeRecentProjects(change: (api: Api) => Promise<unknown>): Promise<void> {
  const api = hostApi();
  if (!api) return;
  try {
    await change(api);
    store.setState({ entries: await api.getRecentProjects() });
  } catch (error) {
    design.addLog(t('logs.openRecentProjectFailed', { detail: errorText(error) }), 'error');
  }
}
