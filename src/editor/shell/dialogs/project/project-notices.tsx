import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';
import { openErrorDetail } from './open-error-detail.ts';

export function ProjectOpenErrorDialog() {
  const t = useTexts();
  const message = useDesign((state) => state.projectOpenErrorMessage);
  if (message === null) return null;
  return (
    <NoticeDialog
      heading={t('projectOpenErrorDialog.title')}
      subtext={t('projectOpenErrorDialog.description')}
      detail={openErrorDetail(message, t)}
      onClose={design.clearProjectOpenError}
    />
  );
}

/** Tells what was repaired in a project that was opened all the same. */
export function ProjectRepairDialog() {
  const t = useTexts();
  const repairs = useDesign((state) => state.projectRepairNotice);
  if (!repairs) return null;
  return (
    <NoticeDialog
      heading={t('projectRepairDialog.title')}
      subtext={t('projectRepairDialog.description')}
      onClose={design.clearProjectRepairNotice}
    >
      <ul>
        {repairs.map(({ kind, count }) => (
          <li key={kind}>{t(`logs.project.repair.${kind}`, { count })}</li>
        ))}
      </ul>
    </NoticeDialog>
  );
}
