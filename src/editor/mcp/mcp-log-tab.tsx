import type { AuditEntry, CallStats, ToolStats } from '../../bridge/mcp-operations.ts';
import { useTexts, useUiLanguage } from '../i18n/texts.ts';
import { McpStepSection } from './mcp-step-section.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';
import './mcp-log-tab.css';

const shownCalls = 10;

/** What AI clients have done here. */
export function McpLogTab({ status: { recentCalls, callStats } }: McpTabContext) {
  const t = useTexts();
  const none = <p className="muted">{t('mcp.recent.empty')}</p>;
  return (
    <>
      <p>{t('mcp.logTab.intro')}</p>
      <McpStepSection title={t('mcp.recent.title')}>
        {recentCalls.length === 0 ? (
          none
        ) : (
          <ul className="mcp-calls">
            {recentCalls.slice(0, shownCalls).map((call, index) => (
              <Call key={index} {...call} />
            ))}
          </ul>
        )}
      </McpStepSection>
      <McpStepSection title={t('mcp.stats.title')}>
        {callStats.total === 0 ? none : <Statistics {...callStats} />}
      </McpStepSection>
    </>
  );
}

function Call({ startedAt, tool, ok, durationMs, errorCode }: AuditEntry) {
  const t = useTexts();
  const language = useUiLanguage();
  return (
    <li>
      <time className="muted">{new Date(startedAt).toLocaleTimeString(language)}</time>
      <code className="cut">{tool}</code>
      {ok ? (
        <span className="muted">{t('mcp.recent.ok', { ms: durationMs })}</span>
      ) : (
        <span className="error">{t('mcp.recent.failed', { code: errorCode ?? 'error' })}</span>
      )}
    </li>
  );
}

function Statistics({ total, failures, tools, errorCodes }: CallStats) {
  const t = useTexts();
  return (
    <>
      <p>{t('mcp.stats.summary', { total, failures, rate: failureRate(failures, total) })}</p>
      <table className="mcp-stats">
        <thead>
          <tr>
            <th>{t('mcp.stats.tool')}</th>
            <th>{t('mcp.stats.calls')}</th>
            <th>{t('mcp.stats.failureRate')}</th>
            <th>{t('mcp.stats.avgMs')}</th>
          </tr>
        </thead>
        <tbody>
          {tools.map((stats) => (
            <ToolRow key={stats.tool} {...stats} />
          ))}
        </tbody>
      </table>
      {errorCodes.length > 0 && (
        <div className="mcp-error-codes">
          <span className="muted">{t('mcp.stats.errorCodes')}</span>
          {errorCodes.map(({ code, count }) => (
            <code key={code}>
              {code} × {count}
            </code>
          ))}
        </div>
      )}
    </>
  );
}

function ToolRow({ tool, calls, failures, avgMs }: ToolStats) {
  return (
    <tr>
      <td>
        <code>{tool}</code>
      </td>
      <td>{calls}</td>
      <td className={failures > 0 ? 'error' : undefined}>
        {failures}/{calls} ({failureRate(failures, calls)}%)
      </td>
      <td>{avgMs}</td>
    </tr>
  );
}

/** How many calls fail, in whole per cent. */
const failureRate = (failures: number, calls: number) => Math.round((failures / calls) * 100);
