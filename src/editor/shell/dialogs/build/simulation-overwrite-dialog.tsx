import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import { usePrompt } from '../../../state/prompt-slot.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { setBuildConfirmOpener } from '../../project-actions/build-confirmation.ts';

/** Asks before a build replaces the generated code. */
export function SimulationOverwriteDialog() {
  const t = useTexts();
  const asked = usePrompt(setBuildConfirmOpener, false);
  if (!asked) return null;
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('simulationConfirm.warningTitle')}
      subtext={t('simulationConfirm.overwriteGeneratedCode')}
      warning="simulationOverwrite"
      onAnswer={asked.answer}
    >
      <ul>
        <li>{t('simulationConfirm.scopeOverwritten')}</li>
        <li>{t('simulationConfirm.scopePreserved')}</li>
        <li>{t('simulationConfirm.scopeBackup')}</li>
      </ul>
    </ConfirmDialog>
  );
}
