import { useTexts } from '../i18n/texts.ts';
import { CopyButton } from './copy-button.tsx';
import { McpStepSection } from './mcp-step-section.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';
import { starterPrompt } from './starter-prompt.ts';

const quickStartSteps = ['enable', 'connect', 'permission', 'chat'] as const;

/** The way from here to a first screen made by an AI. */
export function McpQuickStartTab(context: McpTabContext) {
  const t = useTexts();
  return (
    <>
      <p>{t('mcp.quickStart.intro')}</p>
      <ol>
        {quickStartSteps.map((step) => (
          <li key={step}>{t(`mcp.quickStart.steps.${step}`)}</li>
        ))}
      </ol>
      <McpStepSection
        title={t('mcp.quickStart.starterTitle')}
        action={
          <CopyButton
            {...context}
            name="starter"
            text={starterPrompt}
            label={t('mcp.quickStart.copy')}
          />
        }
      >
        <pre className="detail" tabIndex={0}>
          {starterPrompt}
        </pre>
      </McpStepSection>
      <ul className="muted">
        <li>{t('mcp.quickStart.tipPrompt')}</li>
        <li>{t('mcp.quickStart.tipRestart')}</li>
      </ul>
    </>
  );
}
