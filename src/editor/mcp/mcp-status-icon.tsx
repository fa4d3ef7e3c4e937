import { Sparkles } from 'lucide-react';
import './mcp-status-icon.css';

export interface McpStatusIconProps {
  readonly running: boolean;
  readonly shape: 'square' | 'circle';
  readonly iconSize: number;
}

/** The assistant's sign. It glows while AI clients can connect. */
export function McpStatusIcon({ running, shape, iconSize }: McpStatusIconProps) {
  return (
    <span className="mcp-status-icon" data-shape={shape} data-running={running || undefined}>
      <span>
        <Sparkles size={iconSize} aria-hidden />
      </span>
    </span>
  );
}
