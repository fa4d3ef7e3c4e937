import type { RepairCount } from '../../../../model/project/repair-log.ts';
import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { openDialog, type OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { designStore } from '../../../state/design-store.ts';
import { openErrorDetail } from './open-error-detail.ts';

interface ProjectOpenErrorDialogProps extends OpenedDialogProps {
  readonly message: string;
}

export function ProjectOpenErrorDialog({ message, onClose }: ProjectOpenErrorDialogProps) {
  const t = useTexts();
  return (
    <NoticeDialog
      heading={t('projectOpenErrorDialog.title')}
      subtext={t('projectOpenErrorDialog.description')}
      detail={openErrorDetail(message, t)}
      onClose={onClose}
    />
  );
}

/** Tells what was repaired in a project that was opened all the same, for as long as it is open. */
export function tellRepairs(): (() => void) | undefined {
  const { projectRepairNotice: repairs } = designStore.getState();
  return repairs ? openDialog(ProjectRepairDialog, { repairs }) : undefined;
}

interface ProjectRepairDialogProps extends OpenedDialogProps {
  readonly repairs: readonly RepairCount[];
}

function ProjectRepairDialog({ repairs, onClose }: ProjectRepairDialogProps) {
  const t = useTexts();
  return (
    <NoticeDialog
      heading={t('projectRepairDialog.title')}
      subtext={t('projectRepairDialog.description')}
      onClose={onClose}
    >
      <ul>
        {repairs.map(({ kind, count }) => (
          <li key={kind}>{t(`logs.project.repair.${kind}`, { count })}</li>
        ))}
      </ul>
    </NoticeDialog>
  );
}
