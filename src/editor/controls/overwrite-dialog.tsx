import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { TakenNames } from '../../bridge/image-operations.ts';
import { useTexts } from '../i18n/texts.ts';
import { ConfirmDialog } from './confirm-dialog.tsx';
import { askUser, type OpenedDialogProps } from './open-dialog.tsx';

/** Has the host write files. Where it finds others, it writes none before the user agrees. */
export async function askToOverwrite<Data extends object>(
  write: (overwrite: boolean) => Promise<HostResult<Data> | TakenNames>,
): Promise<HostResult<Data>> {
  for (let overwrite = false; ; overwrite = true) {
    const answer = await write(overwrite);
    if (!('conflict' in answer)) return answer;
    if (!(await askUser(OverwriteDialog, { names: answer.names }))) return canceled;
  }
}

interface OverwriteDialogProps extends OpenedDialogProps<boolean> {
  readonly names: readonly string[];
}

export function OverwriteDialog({ names, onClose }: OverwriteDialogProps) {
  const t = useTexts();
  const [name = '', ...others] = names;
  const isOne = others.length === 0;
  return (
    <ConfirmDialog
      heading={t('resource.conflictTitle')}
      subtext={
        isOne
          ? t('resource.conflictMessage', { name })
          : t('resource.conflictMulti', { count: names.length })
      }
      confirmLabel={t('resource.overwrite')}
      isDestructive
      onAnswer={onClose}
    >
      {!isOne && <p className="detail">{names.join('\n')}</p>}
    </ConfirmDialog>
  );
}
