import { type FormEvent, useState } from 'react';
import { mcpPorts } from '../../bridge/mcp-operations.ts';
import { tidyNumericText } from '../controls/numeric-text.ts';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { askHost } from '../state/ask-host.ts';
import { ClientConfigStep } from './client-config-step.tsx';
import { CopyButton } from './copy-button.tsx';
import { McpStepSection } from './mcp-step-section.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';
import { parsePortInput } from './parse-port-input.ts';
import './mcp-connect-tab.css';

/** What an AI client needs to reach this application. */
export function McpConnectTab(context: McpTabContext) {
  const t = useTexts();
  return (
    <>
      <p>{t('mcp.connectTab.intro')}</p>
      <McpStepSection
        step={1}
        title={t('mcp.connectTab.portTitle')}
        description={t('mcp.connectTab.portDesc')}
      >
        <PortForm {...context} />
      </McpStepSection>
      <McpStepSection
        step={2}
        title={t('mcp.connectTab.tokenTitle')}
        description={t('mcp.connectTab.tokenDesc')}
      >
        {context.status.token ? (
          <TokenRow {...context} />
        ) : (
          <p className="muted">{t('mcp.token.empty')}</p>
        )}
        <p className="muted">{t('mcp.token.rotateHint')}</p>
      </McpStepSection>
      <McpStepSection
        step={3}
        title={t('mcp.connectTab.clientTitle')}
        description={t('mcp.connectTab.clientDesc')}
      >
        <ClientConfigStep {...context} />
      </McpStepSection>
    </>
  );
}

function PortForm({ status, update }: McpTabContext) {
  const t = useTexts();
  const [text, setText] = useState(String(status.port));
  const [knownPort, setKnownPort] = useState(status.port);
  if (status.port !== knownPort) {
    setKnownPort(status.port);
    setText(String(status.port));
  }
  const port = parsePortInput(text);
  const isChanged = port !== undefined && port !== status.port;
  const save = (event: FormEvent) => {
    event.preventDefault();
    if (isChanged) update({ port });
  };
  return (
    <form noValidate className="mcp-line" onSubmit={save}>
      <Input
        type="number"
        aria-label={t('mcp.port.label')}
        aria-invalid={port === undefined}
        {...mcpPorts}
        value={text}
        onChange={(event) => setText(tidyNumericText(event.target.value, {}))}
      />
      <button type="submit" className="btn" disabled={!isChanged}>
        {t('common.save')}
      </button>
      <span className={port === undefined ? 'error' : 'muted'}>{t('mcp.port.hint', mcpPorts)}</span>
    </form>
  );
}

/** Shown in place of the token, and as long for every one. */
const maskedToken = '•'.repeat(16);

function TokenRow({ status: { token }, receive, ...copying }: McpTabContext) {
  const t = useTexts();
  const [isShown, setIsShown] = useState(false);
  const rotate = () => void askHost((api) => api.mcpRotateToken()).then(receive);
  return (
    <div className="mcp-line">
      <code className="mcp-token cut">{isShown ? token : maskedToken}</code>
      <button type="button" className="btn" onClick={() => setIsShown(!isShown)}>
        {t(isShown ? 'mcp.token.hide' : 'mcp.token.show')}
      </button>
      <CopyButton {...copying} name="token" text={token} label={t('common.copy')} />
      <button type="button" className="btn" onClick={rotate}>
        {t('mcp.token.rotate')}
      </button>
    </div>
  );
}
