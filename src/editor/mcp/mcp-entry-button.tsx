import { Sparkles } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { McpStatus } from '../../bridge/mcp-operations.ts';
import { ActionCard } from '../controls/action-card.tsx';
import { useTexts } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import type { McpWindow } from './mcp-window.tsx';
import './mcp-entry-button.css';

/** Says whether AI clients can connect, and leads to the window where the user sets that up. */
export function McpEntryButton({ variant = 'pill' }: { readonly variant?: 'pill' | 'card' }) {
  const t = useTexts();
  const isRunning = useMcpRunning();
  // It brings the catalogue of all tools, which most users never need.
  const [Window, setWindow] = useState<typeof McpWindow>();
  const [isOpen, setIsOpen] = useState(false);
  const open = async () => {
    const loaded = await import('./mcp-window.tsx');
    setWindow(() => loaded.McpWindow);
    setIsOpen(true);
  };
  const tooltip = t(isRunning ? 'mcp.entry.tooltipRunning' : 'mcp.entry.tooltipStopped');
  return (
    <>
      {variant === 'card' ? (
        <ActionCard
          icon={<McpStatusIcon running={isRunning} shape="square" iconSize={20} />}
          title={t('mcp.entry.label')}
          description={t(isRunning ? 'mcp.entry.cardDescRunning' : 'mcp.entry.cardDescStopped')}
          tooltip={tooltip}
          onClick={open}
        />
      ) : (
        <button type="button" className="mcp-pill" title={tooltip} onClick={open}>
          <McpStatusIcon running={isRunning} shape="circle" iconSize={14} />
          <span>{t('mcp.entry.label')}</span>
        </button>
      )}
      {Window && <Window open={isOpen} onOpenChange={setIsOpen} />}
    </>
  );
}

function useMcpRunning(): boolean {
  const [isRunning, setIsRunning] = useState(false);
  useEffect(() => {
    const api = hostApi();
    if (!api) return;
    const show = ({ running }: McpStatus) => setIsRunning(running);
    const unsubscribe = api.onMcpStatusChanged(show);
    api.mcpGetStatus().then(
      (answer) => answer.success && show(answer.status),
      () => {},
    );
    return unsubscribe;
  }, []);
  return isRunning;
}

interface McpStatusIconProps {
  readonly running: boolean;
  readonly shape: 'square' | 'circle';
  readonly iconSize: number;
}

/** The assistant's sign. It glows while AI clients can connect. */
function McpStatusIcon({ running, shape, iconSize }: McpStatusIconProps) {
  return (
    <span className="mcp-status-icon" data-shape={shape} data-running={running || undefined}>
      <span>
        <Sparkles size={iconSize} aria-hidden />
      </span>
    </span>
  );
}
