import { Sparkles } from 'lucide-react';
import { useStore } from 'zustand';
import { useTexts } from '../../i18n/texts.ts';
import { mcpActivityStore } from '../../state/mcp-activity.ts';
import './mcp-activity-indicator.css';

/** Tells the user who changes the design at the moment. */
export function McpActivityIndicator() {
  const t = useTexts();
  const isActive = useStore(mcpActivityStore, ({ lastMutationAt }) => lastMutationAt !== undefined);
  // The region is there before its text, or screen readers would not read it out.
  return (
    <div role="status" className="mcp-activity">
      {isActive && (
        <span>
          <Sparkles size={12} aria-hidden />
          {t('mcp.activity.editing')}
        </span>
      )}
    </div>
  );
}
