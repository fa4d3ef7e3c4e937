import { DialogWindow } from '../controls/dialog-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { McpPanel } from './mcp-panel.tsx';

export interface McpWindowProps {
  readonly open: boolean;
  readonly onOpenChange: (open: false) => void;
}

/** Where the user lets AI clients in, and says how far. */
export function McpWindow({ open, onOpenChange }: McpWindowProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open={open}
      onClose={() => onOpenChange(false)}
      title={t('mcp.title')}
      className="mcp-window"
      initialWidth={640}
      initialHeight={680}
      minWidth={520}
      minHeight={420}
    >
      <McpPanel />
    </DialogWindow>
  );
}
