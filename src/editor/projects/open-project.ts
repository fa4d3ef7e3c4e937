import type { Api } from '../../bridge/api.ts';
import type { OpenProjectResult } from '../../bridge/project-operations.ts';
import { t, type TextKey } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { errorText } from './error-text.ts';
import { hasNonAsciiChars } from './has-non-ascii-chars.ts';

/** The path of a project that can't be opened where it lies. */
type RefusedPath = string | undefined;

export function openProjectByBrowsing(): Promise<RefusedPath> {
  return open('logs.openProjectFailed', (api) => api.openProject());
}

export function openRecentProject(filePath: string): Promise<RefusedPath> {
  return open('logs.openRecentProjectFailed', (api) => api.openProjectFromPath(filePath));
}

async function open(
  failure: TextKey,
  ask: (api: Api) => Promise<OpenProjectResult>,
): Promise<RefusedPath> {
  const api = hostApi();
  if (!api) return undefined;
  try {
    const answer = await ask(api);
    if (!answer.success) throw new Error(answer.error);
    const { data, filePath, recoveredFromAutosave } = answer;
    if (hasNonAsciiChars(filePath)) return filePath;
    // Another project may have been opened while the host read this one. It has edits by now.
    if (designStore.getState().projectOpened) return undefined;
    design.createProject(data, filePath, { recoveredFromAutosave });
  } catch (error) {
    tellFailure(failure, errorText(error));
  }
  return undefined;
}

function tellFailure(failure: TextKey, detail: string): void {
  // The user closed the dialog.
  if (detail === 'canceled') return;
  design.addLog(t(failure, { detail }), 'error');
  design.showProjectOpenError(detail);
}
