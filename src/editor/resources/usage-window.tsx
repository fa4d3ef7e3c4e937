import { DialogWindow } from '../controls/dialog-window.tsx';
import { UsageList, type UsageListProps } from '../controls/usage-list.tsx';

export interface UsageWindowProps extends UsageListProps {
  readonly title: string;
  readonly onClose: () => void;
}

/** Who uses an image, a font or a typography. */
export function UsageWindow({ title, onClose, ...list }: UsageWindowProps) {
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={title}
      initialWidth={440}
      initialHeight={420}
      minWidth={360}
      minHeight={260}
    >
      <UsageList {...list} />
    </DialogWindow>
  );
}
