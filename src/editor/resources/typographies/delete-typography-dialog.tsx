/*
 * Asks for confirmation before a typography is removed, telling how many uses it has; being in use
 * doesn't prevent the removal.
 */
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { typographyUsage } from '../use-usage.ts';

export interface DeleteTypographyDialogProps {
  readonly id: string;
  readonly onDeleted: () => void;
  readonly onClose: () => void;
}

export function DeleteTypographyDialog({ id, onDeleted, onClose }: DeleteTypographyDialogProps) {
  const t = useTexts();
  const count = useDesign((state) => typographyUsage(state).get(id)?.length ?? 0);
  return (
    <ConfirmDialog
      heading={t('properties.typography.removeConfirmTitle')}
      subtext={t('properties.typography.removeConfirmMessage', { id, count })}
      confirmLabel={t('common.delete')}
      isDestructive
      onAnswer={(isConfirmed) => {
        // Closes on either answer. After a yes, the typography is removed first, so onDeleted
        // already runs against the design without it.
        onClose();
        if (!isConfirmed) return;
        design.removeTypography(id);
        onDeleted();
      }}
    />
  );
}
