import { pageToolSpecs } from '../../assistant/catalogue/catalogue.ts';
import { t } from '../i18n/texts.ts';
import { buildRevealStore } from '../state/build-reveal.ts';
import type { DesignState } from '../state/design-state.ts';
import { design, designStore } from '../state/design-store.ts';
import { markMutation } from '../state/mcp-activity.ts';
import { pageTools } from './page-tools.ts';
import { ToolExecutor, type ToolExecutorOptions } from './tool-executor.ts';
import { widgetsAddedSince } from './tools/widget-edits.ts';
import type { UserActivity } from './user-activity.ts';

/** Carries out tool calls on the design that this page shows. */
export function createPageExecutor(
  user: Pick<UserActivity, 'busyReason'> & Partial<UserActivity>,
): ToolExecutor {
  return new ToolExecutor({
    tools: pageToolSpecs,
    // The executor checks the arguments by the tool of the same name.
    handlers: pageTools as ToolExecutorOptions['handlers'],
    store: designStore,
    busyReason() {
      const { compileStage, isSimulationLocked } = designStore.getState();
      if (compileStage) return 'build';
      return isSimulationLocked ? 'simulation' : user.busyReason();
    },
    dialogTitle: user.dialogTitle,
    isUserInField: user.isInField,
    onIdle: (tool) => leavingTools.includes(tool) && user.finishTyping?.(),
    onEdit: markMutation,
    onEdited: revealNewWidgets,
    onRefused: (tool, { message }) =>
      design.addLog(t('logs.mcp.refused', { tool, message }), 'warn'),
  });
}

/** They can take what the user is typing into off the page. All others leave the field alone. */
const leavingTools = [
  'screen_set_active',
  'screen_delete',
  'component_create',
  'component_open',
  'component_close',
  'component_delete',
  'project_close',
];

/** Whole parts of a screen appear step by step, so that the user can follow. */
function revealNewWidgets(tool: string, previous: DesignState, next: DesignState): void {
  if (tool !== 'ops_apply' && tool !== 'pattern_insert') return;
  const added = widgetsAddedSince(previous, next);
  buildRevealStore.getState().start(added.map(({ id }) => id));
}
