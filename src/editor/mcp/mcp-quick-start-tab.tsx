import { useTexts } from '../i18n/texts.ts';
import { CopyButton } from './copy-button.tsx';
import { McpStepSection } from './mcp-step-section.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';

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

/** For the AI, so it is English in every language. The user goes on after its last word. */
const starterPrompt = `Use the tarnwick MCP tools to work on the LVGL project that is currently open in the app.
1. Start with project_get_info to see the display size and the screens.
2. Before designing, call design_start with my request: it asks me for the style - Safe (ready-made layouts) or Individual (you design freely) - the content and the interactions. If it returns a message for me, show it word for word and wait for my answer; never answer it yourself. The design tools refuse to run until it is done.
3. Safe: design_options gives a few random directions (layout, base theme, accent, corners) for my kind of screen with ready calls; pick one and build it. Individual: design_options with mode "brief" gives a design brief only; lay the screen out yourself with ops_apply and the small parts from pattern_list (mode "free"). theme_apply once with a base theme and your own accent color; pattern_insert builds a part. Give every button an event with widget_set_events.
4. Every change returns designCheck; fix what it reports with design_autofix and design_lint, and check the layout with canvas_describe and project_validate.
5. Compile with build_compile only when I ask. Never edit generated/; change custom/ code only with custom_code_write.
6. If a tool returns busy, tell me what the app is waiting for instead of retrying in a loop.

My task: `;
