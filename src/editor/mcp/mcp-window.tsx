/*
 * Shows the settings of the MCP server in a dialog: a switch for the service on top, and below it
 * tabs that share one context. The panel holds the status as the host last gave it, and renews it
 * in three ways: by asking at intervals, by listening to the host's notices, and from the answer
 * to a change. A change goes out through `update` and comes back through `receive`, so the panel
 * never shows a setting ahead of the host.
 */
import { type ComponentType, useEffect, useId, useState } from 'react';
import type { McpStatus } from '../../bridge/mcp-operations.ts';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { StyledSwitch } from '../controls/switches.tsx';
import { TabStrip } from '../controls/tab-strip.tsx';
import { useCopy } from '../controls/use-copy.ts';
import { useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { hostApi } from '../state/host-api.ts';
import { McpConnectTab } from './mcp-connect-tab.tsx';
import { McpLogTab } from './mcp-log-tab.tsx';
import { McpQuickStartTab } from './mcp-quick-start-tab.tsx';
import type { McpCopyKey, McpTabContext } from './mcp-tab-context.ts';
import { McpToolsTab } from './mcp-tools-tab.tsx';
import './mcp-window.css';

export interface McpWindowProps {
  readonly open: boolean;
  /**
   * Takes nothing but false: the window can ask to be closed, while opening it is up to its owner.
   */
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

/** In the order of their tabs. */
const tabs = {
  connect: McpConnectTab,
  tools: McpToolsTab,
  start: McpQuickStartTab,
  log: McpLogTab,
} satisfies Record<string, ComponentType<McpTabContext>>;

type Tab = keyof typeof tabs;
/**
 * `Object.keys` is typed as plain strings, hence the cast. It holds because the table above is
 * written out in full.
 */
const tabKeys = Object.keys(tabs) as Tab[];

/** The settings of the assistant server, as they are on the host. */
function McpPanel() {
  const t = useTexts();
  const [status, setStatus] = useMcpStatus();
  const [actionError, setActionError] = useState<string>();
  const [active, setActive] = useState<Tab>('connect');
  const { copied, copy } = useCopy<McpCopyKey>();
  // Has to stand below the hooks, since React needs the same ones in each render. If the first
  // request fails, the loading text stays until a later poll or a notice brings a status.
  if (!status) return <p className="muted">{t('mcp.loading')}</p>;

  // A failed answer leaves the last status in place and shows its error, which the next success
  // clears. With `||`, an empty message becomes a text too; as an empty string it would hide the
  // error line.
  const receive: McpTabContext['receive'] = (answer) => {
    if (answer.success) setStatus(answer.status);
    setActionError(answer.success ? undefined : answer.error || 'unknown error');
  };
  // Gives nothing back to the caller: the outcome reaches the tabs as a new status, or the user as
  // the error line of the panel.
  const update: McpTabContext['update'] = (patch) =>
    void askHost((api) => api.mcpSetConfig(patch)).then(receive);
  const context: McpTabContext = { status, receive, update, copy, copied };
  return (
    <div className="mcp-panel">
      <ServiceSwitch {...context} />
      <p className="muted">{t('mcp.description')}</p>
      <TabStrip
        items={tabKeys.map((key) => ({ key, label: t(`mcp.tabs.${key}`) }))}
        active={active}
        onChange={setActive}
      />
      {tabKeys.map((key) => {
        // JSX takes a lower-case name for an HTML element, so the component needs a capitalised
        // one. All pages are mounted at once, and the hidden ones are drawn again with each new
        // status.
        const Page = tabs[key];
        return (
          // Hidden, it keeps what the user has chosen and typed.
          <div key={key} className="mcp-page" hidden={key !== active}>
            <Page {...context} />
          </div>
        );
      })}
      {actionError && (
        <p role="alert" className="error">
          {t('mcp.actionFailed', { message: actionError })}
        </p>
      )}
    </div>
  );
}

/** The calls of clients change it without a word from the host. */
const pollMs = 2000;

/**
 * Returns the whole state pair, so that the panel can also put in the status that comes with the
 * answer to a change.
 */
function useMcpStatus() {
  const state = useState<McpStatus>();
  const [, setStatus] = state;
  useEffect(() => {
    const ask = async () => {
      // A failed poll is dropped: the last status stays and the next round asks again. The error
      // line is thus left to the changes that the user makes.
      const answer = await askHost((api) => api.mcpGetStatus());
      if (answer.success) setStatus(answer.status);
    };
    // The interval first fires after 2000 ms, so one request goes out right away.
    void ask();
    const polling = setInterval(ask, pollMs);
    const unsubscribe = hostApi()?.onMcpStatusChanged(setStatus);
    return () => {
      clearInterval(polling);
      unsubscribe?.();
    };
  }, [setStatus]);
  return state;
}

/**
 * The switch follows `enabled`, while the dot and the text follow `error` and `running`. A service
 * that is switched on can therefore show as stopped or failed, and an error outranks `running`.
 */
function ServiceSwitch({ status, update }: McpTabContext) {
  const t = useTexts();
  const id = useId();
  const { enabled, running, error } = status;
  return (
    <div className="mcp-service">
      <i data-state={error ? 'failed' : running ? 'running' : 'stopped'} />
      <label htmlFor={id}>{t('mcp.enable')}</label>
      <p role="status" className={error ? 'error' : 'muted'}>
        <StatusLine status={status} />
      </p>
      <StyledSwitch
        id={id}
        autoFocus
        aria-label={t('mcp.enable')}
        checked={enabled}
        onCheckedChange={(enabled) => update({ enabled })}
      />
    </div>
  );
}

function StatusLine({ status: { running, port, url, error } }: Pick<McpTabContext, 'status'>) {
  const t = useTexts();
  // Has to come before the general case, which would also match and show the host's message in
  // place of the port.
  if (error?.code === 'port-in-use') return t('mcp.status.portInUse', { port });
  if (error) return t('mcp.status.startFailed', { message: error.message });
  return running ? t('mcp.status.running', { url }) : t('mcp.status.stopped');
}
