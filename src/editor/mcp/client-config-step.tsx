import { useEffect, useState } from 'react';
import type { McpTransport, StdioLaunch } from '../../bridge/mcp-operations.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { Select } from '../controls/select.tsx';
import { useTexts } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import {
  httpClientSnippet,
  type McpClientKind,
  mcpClientKinds,
  stdioClientSnippet,
} from './client-snippets.ts';
import { CopyButton } from './copy-button.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';
import { WriteToVsCode } from './write-to-vs-code.tsx';

/** The launcher over stdio gives the token to nobody, so it is offered first. */
const transports = ['stdio', 'http'] as const satisfies readonly McpTransport[];

/** The configuration of one client, to copy or to have written. */
export function ClientConfigStep({ status, ...copying }: McpTabContext) {
  const t = useTexts();
  const [kind, setKind] = useState<McpClientKind>('vscode');
  const [transport, setTransport] = useState<McpTransport>('stdio');
  const launch = useStdioLaunch(transport === 'stdio');
  const snippet =
    transport === 'http'
      ? httpClientSnippet(kind, status.url)
      : launch
        ? stdioClientSnippet(kind, launch)
        : '';
  return (
    <div className="mcp-client">
      <PropertyRow label={t('mcp.client.transportLabel')}>
        <Select
          value={transport}
          onChange={setTransport}
          options={transports.map((value) => ({
            value,
            label: t(`mcp.client.transports.${value}`),
          }))}
        />
      </PropertyRow>
      {transport === 'http' && <p className="muted">{t('mcp.client.httpRisk')}</p>}
      <PropertyRow label={t('mcp.client.label')}>
        <Select
          value={kind}
          onChange={setKind}
          options={mcpClientKinds.map((value) => ({
            value,
            label: t(`mcp.client.names.${value}`),
          }))}
        />
        <CopyButton {...copying} name="snippet" text={snippet} label={t('common.copy')} />
      </PropertyRow>
      <WriteToVsCode status={status} transport={transport} isHidden={kind !== 'vscode'} />
      <pre className="detail" tabIndex={0}>
        {snippet}
      </pre>
      <p className="muted">
        {transport === 'stdio'
          ? t(kind === 'vscode' ? 'mcp.client.stdioVscodeNote' : 'mcp.client.stdioNote')
          : t(kind === 'vscode' ? 'mcp.client.vscodeNote' : `mcp.client.notes.${kind}`)}
      </p>
    </div>
  );
}

/** Known once it was needed. */
function useStdioLaunch(isNeeded: boolean): StdioLaunch | undefined {
  const [launch, setLaunch] = useState<StdioLaunch>();
  const isMissing = isNeeded && !launch;
  useEffect(() => {
    if (!isMissing) return;
    hostApi()
      ?.mcpGetStdioLaunch()
      .then(setLaunch, () => {});
  }, [isMissing]);
  return launch;
}
