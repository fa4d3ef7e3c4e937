import { Monitor } from 'lucide-react';
import { groupBy } from '../../base/lists.ts';
import type { TextBindingRow } from '../../model/texts/text-bindings.ts';
import { CollapsibleSection } from '../controls/collapsible-section.tsx';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface KeyUsageWindowProps {
  readonly textKey: string;
  readonly rows: readonly TextBindingRow[];
  readonly onJump: (row: TextBindingRow) => void;
  readonly onClose: () => void;
}

/** The texts that show a key, screen by screen. */
export function KeyUsageWindow({ textKey, rows, onJump, onClose }: KeyUsageWindowProps) {
  const t = useTexts();
  const screens = groupBy(rows, ({ screenId }) => screenId);
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('i18nPanel.usageDialogTitle', { key: textKey, count: rows.length })}
      initialWidth={420}
      initialHeight={400}
      minWidth={340}
      minHeight={240}
    >
      {[...screens].map(([screenId, [first, ...others]]) => (
        <CollapsibleSection
          key={screenId}
          icon={<Monitor size={14} />}
          title={first.screenName}
          count={others.length + 1}
        >
          <ul className="list">
            {[first, ...others].map((row) => (
              <li key={JSON.stringify([row.widgetId, row.field, row.index])}>
                <button type="button" className="btn ghost" onClick={() => onJump(row)}>
                  {row.widgetVarName}
                </button>
              </li>
            ))}
          </ul>
        </CollapsibleSection>
      ))}
    </DialogWindow>
  );
}
