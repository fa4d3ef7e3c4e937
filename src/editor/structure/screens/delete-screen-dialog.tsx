import { countWidgets } from '../../../model/widgets/widget-tree.ts';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { createPromptSlot, usePrompt } from '../../state/prompt-slot.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';

interface ScreenContents {
  readonly name: string;
  readonly count: number;
}

const question = createPromptSlot<ScreenContents, boolean>(false);

/** A screen can't be brought back, so one that isn't empty is asked about. */
export async function deleteScreenAfterAsking(id: string): Promise<void> {
  const { screens = [] } = designStore.getState().kzProject ?? {};
  const screen = screens.find((other) => other.id === id);
  if (!screen || screens.length === 1) return;
  const { name, widgets } = screen;
  const count = countWidgets(widgets);
  if (count === 0 || (await question.request({ name, count }))) design.deleteScreen(id);
}

export function DeleteScreenDialog() {
  const t = useTexts();
  const asked = usePrompt(question.register, false);
  if (!asked) return null;
  const { name, count } = asked.question;
  return (
    <ConfirmDialog
      heading={t('layer.deleteTitle', { name })}
      subtext={t('layer.deleteHint', { count })}
      confirmLabel={t('common.delete')}
      isDestructive
      onAnswer={asked.answer}
    />
  );
}
