/*
 * Draws an open window whose title names a text key and tells how many usages it has, with those
 * usages listed inside. It keeps no state: the parent mounts it for as long as it should show, and
 * takes it away when onClose is called.
 */
import type { ResourceUsageEntry } from '../../model/resources/resource-usage-entry.ts';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { UsageList } from '../controls/usage-list.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface KeyUsageWindowProps {
  readonly textKey: string;
  readonly entries: readonly ResourceUsageEntry[];
  readonly onClose: () => void;
}

/** The texts that show a key. */
export function KeyUsageWindow({ textKey, entries, onClose }: KeyUsageWindowProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('i18nPanel.usageDialogTitle', { key: textKey, count: entries.length })}
      initialWidth={420}
      initialHeight={400}
      minWidth={340}
      minHeight={240}
    >
      <UsageList entries={entries} />
    </DialogWindow>
  );
}
