import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';

export function CompilerFailureDialog() {
  const t = useTexts();
  const message = useDesign((state) => state.compilerFailureMessage);
  if (message === null) return null;
  return (
    <NoticeDialog
      heading={t('compilerDialog.failureTitle')}
      subtext={t('compilerDialog.failureDescription')}
      detail={message}
      onClose={design.clearCompilerFailure}
    />
  );
}
