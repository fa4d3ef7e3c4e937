/*
 * Lets the user have the host write the client configuration, either for the user or for one
 * workspace folder, and shows how that went. Scope, folder and last result are state of the
 * component, which can be hidden without being unmounted. The result belongs to one transport and
 * is dropped when that changes, while the folder follows the host's status only as long as the
 * field is empty. Each press of the button runs `writeConfig`, whose answer, good or bad, ends up
 * in `WriteResult`.
 */
import { useEffect, useRef, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import type {
  ClientConfigRequest,
  ClientConfigResult,
  McpStatus,
  McpTransport,
} from '../../bridge/mcp-operations.ts';
import { bringIntoView } from '../controls/bring-into-view.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';

const scopes = ['user', 'workspace'] as const satisfies readonly ClientConfigRequest['scope'][];

export interface WriteToVsCodeProps {
  readonly status: McpStatus;
  readonly transport: McpTransport;
  /** The part is out of sight, and keeps what was chosen and written. */
  readonly isHidden: boolean;
}

/** Has the configuration of the one client written whose file is known. */
export function WriteToVsCode({ status, transport, isHidden }: WriteToVsCodeProps) {
  const t = useTexts();
  const [scope, setScope] = useState<ClientConfigRequest['scope']>('user');
  const [dir, setDir] = useWorkspaceDir(status.copilotWorkspaces[0] ?? '');
  const [result, setResult] = useResultOf(transport);
  // Comes after the hooks, so their state lives on while nothing is drawn.
  if (isHidden) return null;

  // The user scope needs no folder. For a workspace, blanks alone do not count, in line with the
  // trimming when the request is made.
  const hasPlace = scope === 'user' || dir.trim() !== '';
  // Over stdio the button does not ask for a token; with another transport, it stays disabled
  // while the token is empty.
  const hasToken = transport === 'stdio' || status.token !== '';
  // Only the request for a workspace carries `dir`, so a folder typed earlier is not sent along
  // with the user scope. The previous result stays in view until the new one is there.
  const write = async () =>
    setResult(
      await writeConfig(
        scope === 'user' ? { scope, transport } : { scope, dir: dir.trim(), transport },
      ),
    );
  const browse = async () => {
    const chosen = await host().mcpPickWorkspaceDir();
    // An answer without a folder leaves the field as it was.
    if (chosen.dir) setDir(chosen.dir);
  };
  return (
    <>
      <PropertyRow label={t('mcp.client.scopeLabel')}>
        <Select
          value={scope}
          onChange={setScope}
          options={scopes.map((value) => ({ value, label: t(`mcp.client.scopes.${value}`) }))}
        />
        <button type="button" className="btn" disabled={!hasPlace || !hasToken} onClick={write}>
          {t('mcp.client.writeCopilot')}
        </button>
      </PropertyRow>
      {scope === 'workspace' && (
        <div className="mcp-line">
          <Input
            placeholder={t('mcp.client.workspacePlaceholder')}
            value={dir}
            onChange={(event) => setDir(event.target.value)}
          />
          <button type="button" className="btn" onClick={browse}>
            {t('mcp.client.browse')}
          </button>
        </div>
      )}
      {result && <WriteResult result={result} />}
    </>
  );
}

/** The folder that was written to last, until the user names another. */
function useWorkspaceDir(lastWritten: string) {
  const state = useState(lastWritten);
  const [dir, setDir] = state;
  // The value of `lastWritten` that has been dealt with. Setting state while rendering makes React
  // render again at once, and this comparison ends that after one round.
  const [known, setKnown] = useState(lastWritten);
  if (lastWritten !== known) {
    setKnown(lastWritten);
    // If the field is empty and the status now names /a, the field takes /a. If the user has
    // already typed /b, that stays, and only `known` moves on.
    if (!dir) setDir(lastWritten);
  }
  return state;
}

/** The result of the last writing, until the user turns to the other transport. */
function useResultOf(transport: McpTransport) {
  const state = useState<ClientConfigResult>();
  const [, setResult] = state;
  const [known, setKnown] = useState(transport);
  if (transport !== known) {
    setKnown(transport);
    // Otherwise the outcome of writing for one transport would stand below the settings of the
    // other.
    setResult(undefined);
  }
  return state;
}

/**
 * Turns a rejected call into a failed result, so the caller has a single shape to show and the
 * click handler does not reject.
 */
async function writeConfig(request: ClientConfigRequest): Promise<ClientConfigResult> {
  try {
    return await host().mcpWriteCopilotConfig(request);
  } catch (error) {
    return { success: false, path: '', error: errorText(error) };
  }
}

function WriteResult({ result }: { readonly result: ClientConfigResult }) {
  const t = useTexts();
  const place = useRef<HTMLDivElement>(null);
  // Tied to the result object and not to its text, so a second failure with the same message is
  // brought into view again.
  useEffect(() => bringIntoView(place.current), [result]);
  const { path } = result;
  if (!result.success) {
    return (
      <div ref={place} role="alert">
        <p className="error">
          {t('mcp.client.writeCopilotFailed', { path, message: result.error })}
        </p>
      </div>
    );
  }
  // These can be read only after the return above has ruled out a failure. A successful write may
  // still have something to warn of, which is why two of the lines below look like errors.
  const { gitignore, duplicateIn } = result;
  return (
    <div ref={place} role="status">
      <p>{t('mcp.client.writeCopilotDone', { path })}</p>
      {gitignore === 'added' && <p>{t('mcp.client.gitignoreAdded')}</p>}
      {gitignore === 'no-gitignore' && <p className="error">{t('mcp.client.gitignoreMissing')}</p>}
      {duplicateIn && <p className="error">{t('mcp.client.duplicate', { path: duplicateIn })}</p>}
    </div>
  );
}
