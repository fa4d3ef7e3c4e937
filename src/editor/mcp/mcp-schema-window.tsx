import { useEffect, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import { FloatingWindow } from '../controls/floating-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { askHost, host } from '../state/ask-host.ts';
import './mcp-schema-window.css';

const noticeShownMs = 2000;

/** Every tool with its parameters, for those who write scripts. Open for as long as it is mounted. */
export function McpSchemaWindow({ onClose }: { readonly onClose: () => void }) {
  const t = useTexts();
  const [file, setFile] = useState<{ readonly fileName: string; readonly content: string }>();
  const [error, setError] = useState<string>();
  const [notice, setNotice] = useNotice();
  useEffect(() => {
    void askHost((api) => api.mcpGetSchema()).then((answer) =>
      answer.success ? setFile(answer) : setError(answer.error || 'unknown error'),
    );
  }, []);

  const copyAll = (content: string) =>
    navigator.clipboard.writeText(content).then(
      () => setNotice(t('mcp.schema.copied')),
      () => {},
    );
  const saveAs = async () => {
    const answer = await saveSchema();
    if (answer.success) setNotice(t('mcp.schema.saved', { path: answer.path }));
    else if ('error' in answer) {
      setError(t('mcp.schema.saveFailed', { message: answer.error || 'unknown error' }));
    }
  };
  return (
    <FloatingWindow
      open
      onOpenChange={onClose}
      title={t('mcp.schema.title')}
      className="mcp-window"
      initialWidth={720}
      initialHeight={560}
      minWidth={480}
      minHeight={360}
      footer={
        <>
          <span role="status" className="mcp-notice cut">
            {notice}
          </span>
          <button
            type="button"
            className="btn"
            disabled={!file}
            onClick={() => file && void copyAll(file.content)}
          >
            {t('mcp.schema.copy')}
          </button>
          <button type="button" className="btn" disabled={!file} onClick={saveAs}>
            {t('mcp.schema.saveAs')}
          </button>
          <button type="button" className="btn primary" onClick={onClose}>
            {t('common.close')}
          </button>
        </>
      }
    >
      <div className="mcp-schema">
        {file && <code>{file.fileName}</code>}
        {error ? (
          <p role="alert" className="error">
            {error}
          </p>
        ) : (
          <pre tabIndex={0}>{file?.content ?? t('mcp.schema.loading')}</pre>
        )}
      </div>
    </FloatingWindow>
  );
}

async function saveSchema() {
  try {
    return await host().mcpSaveSchema();
  } catch (error) {
    return { success: false, error: errorText(error) } as const;
  }
}

function useNotice() {
  const state = useState<string>();
  const [notice, setNotice] = state;
  useEffect(() => {
    if (notice === undefined) return;
    const timer = setTimeout(() => setNotice(undefined), noticeShownMs);
    return () => clearTimeout(timer);
  }, [notice, setNotice]);
  return state;
}
