import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';

/** Asks before a build replaces the generated code. */
export function SimulationOverwriteDialog({ onClose }: OpenedDialogProps<boolean>) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('simulationConfirm.warningTitle')}
      subtext={t('simulationConfirm.overwriteGeneratedCode')}
      warning="simulationOverwrite"
      onAnswer={onClose}
    >
      <ul>
        <li>{t('simulationConfirm.scopeOverwritten')}</li>
        <li>{t('simulationConfirm.scopePreserved')}</li>
        <li>{t('simulationConfirm.scopeBackup')}</li>
      </ul>
    </ConfirmDialog>
  );
}
