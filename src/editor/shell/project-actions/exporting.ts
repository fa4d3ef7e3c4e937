import { errorText } from '../../../base/error-text.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import type { ExportedProject } from '../../../bridge/project-export-operations.ts';
import { askUser, openDialog } from '../../controls/open-dialog.tsx';
import { t } from '../../i18n/texts.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { host, logFailure } from '../../state/ask-host.ts';
import { buildRequests } from '../../state/build-requests.ts';
import { isBuildUnderWay, runBuild } from '../../state/build-steps.ts';
import { design, designStore } from '../../state/design-store.ts';
import { codegenGaps, logText } from '../../state/log-text.ts';
import { ExportProjectErrorDialog, ExportSuccessWindow } from '../dialogs/build/export-notices.tsx';
import { type ExportChoice, ExportOptionsDialog } from '../dialogs/build/export-options-dialog.tsx';
import { shellStore } from '../shell-store.ts';
import { makeCode } from './build-program.ts';
import { confirmGifMemory } from './build-questions.ts';
import { saveProjectAction } from './saving.ts';

/** Hands the project on as an archive or a folder, with code that is up to date. */
export async function exportProjectAction(): Promise<void> {
  // It generates code, and what it packs must not be built meanwhile.
  if (isBuildUnderWay()) return design.addLog(t('logs.compiler.alreadyRunning'), 'warn');
  try {
    await runBuild(exportProject);
  } catch (error) {
    const message = errorText(error);
    logFailure('logs.exportProjectFailed', message);
    showFailure(message);
  } finally {
    shellStore.setState({ exportStep: null });
  }
}

async function exportProject(): Promise<void> {
  if (!(await saveProjectAction())) return;
  const choice = await askUser(ExportOptionsDialog);
  if (!choice || !(await keepBoard(choice))) return;
  const requests = buildRequests();
  if (!requests) return design.addLog(t('logs.codegen.projectNotReady'), 'warn');
  if (!(await confirmGifMemory(requests.codegen))) return;

  shellStore.setState({ exportStep: 'codegen' });
  const code = await makeCode(requests.codegen);
  if (!code.success) return showFailure(code.error || t('compilerDialog.codegenFailure'));
  shellStore.setState({ exportStep: 'packing' });
  const answer = await pack(choice);
  // The host has told the log already.
  if (answer.success) {
    const gaps = [...codegenGaps(code), ...(answer.warnings ?? []).map(logText)];
    openDialog(ExportSuccessWindow, { ...answer, target: choice.target, gaps });
  } else if (answer.error !== 'canceled') showFailure(answer.error);
}

function showFailure(message: string): void {
  openDialog(ExportProjectErrorDialog, { message });
  writeUiAppLog(`export project failed: ${message}`, 'error');
}

/** A project without a board gets the one that it is exported for. */
async function keepBoard({ board }: ExportChoice): Promise<boolean> {
  if (!board || designStore.getState().kzProject?.board) return true;
  design.setProjectBoard(board);
  return saveProjectAction();
}

async function pack({ board, ...choice }: ExportChoice): Promise<HostResult<ExportedProject>> {
  return host().exportProject({
    ...choice,
    projectFilePath: designStore.getState().projectFilePath ?? '',
    dialogTitle: t('menu.exportProject'),
    boardId: board?.id,
  });
}
