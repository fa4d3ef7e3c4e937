import type { UiLanguage } from '../bridge/app-operations.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import type { LogWindow } from '../platform/log/push-log.ts';
import type { ProjectService } from './project-service.ts';

/** What it takes to ask the user about a project and to report on it. */
export interface ProjectContext {
  readonly projects: ProjectService;
  readonly dialogs: Dialogs;
  readonly window: LogWindow;
  /** Asked again for every question. */
  readonly uiLanguage: () => UiLanguage;
}
