import { handlerLabel, listJumpsTo } from '../../../model/events/handlers.ts';
import { countWidgets } from '../../../model/widgets/widget-tree.ts';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { askUser, type OpenedDialogProps } from '../../controls/open-dialog.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';

/** A screen can't be brought back, so one that would be missed is asked about. */
export async function deleteScreenAfterAsking(id: string): Promise<void> {
  const { kzProject } = designStore.getState();
  const screen = kzProject?.screens.find((other) => other.id === id);
  if (!kzProject || !screen || kzProject.screens.length === 1) return;
  const { name, widgets } = screen;
  const count = countWidgets(widgets);
  const jumps = listJumpsTo(kzProject, id).map(handlerLabel);
  const isMissed = count > 0 || jumps.length > 0;
  if (!isMissed || (await askUser(DeleteScreenDialog, { name, count, jumps }))) {
    design.deleteScreen(id);
  }
}

interface DeleteScreenDialogProps extends OpenedDialogProps<boolean> {
  readonly name: string;
  readonly count: number;
  /** The actions elsewhere that go to the screen. */
  readonly jumps: readonly string[];
}

function DeleteScreenDialog({ name, count, jumps, onClose }: DeleteScreenDialogProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      heading={t('layer.deleteTitle', { name })}
      subtext={count > 0 && t('layer.deleteHint', { count })}
      confirmLabel={t('common.delete')}
      isDestructive
      onAnswer={onClose}
    >
      {jumps.length > 0 && (
        <>
          <p>{t('layer.deleteJumps')}</p>
          <ul>
            {jumps.map((jump, index) => (
              <li key={index}>{jump}</li>
            ))}
          </ul>
        </>
      )}
    </ConfirmDialog>
  );
}
