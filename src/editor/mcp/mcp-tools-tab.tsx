/*
 * Draws the three steps in which the user sets how far AI clients may go: the permission, the tool
 * mode and the toolsets. Each choice leaves through the context's `update` as a patch with one
 * setting, and no chosen setting is kept here, so a radio or a switch moves only when a new
 * `status` comes back down. From that same status the tab works out which tools are left, and
 * hands each toolset row its own share. The one piece of local state is whether the window with
 * the tool reference is open.
 */
import { useId, useState } from 'react';
import { toolsByToolset } from '../../assistant/catalogue/access.ts';
import {
  mcpPermissions,
  mcpToolModes,
  type McpToolset,
  mcpToolsets,
} from '../../bridge/mcp-operations.ts';
import { StyledSwitch } from '../controls/switches.tsx';
import { useTexts } from '../i18n/texts.ts';
import { McpSchemaWindow } from './mcp-schema-window.tsx';
import { McpStepSection } from './mcp-step-section.tsx';
import type { McpTabContext } from './mcp-tab-context.ts';
import './mcp-tools-tab.css';

/** How far the AI may go. */
export function McpToolsTab({ status, update }: McpTabContext) {
  const t = useTexts();
  const { permission, toolMode, toolsets } = status;
  // Depends on the permission and the mode alone, so the row of a toolset that is switched off can
  // still name the tools it would give.
  const visibleTools = toolsByToolset(permission, toolMode);
  const visibleCount = Object.values(visibleTools).flat().length;
  const setToolset = (toolset: McpToolset, isOn: boolean) => {
    // Taking the toolset out first keeps it from standing in the list twice. The patch carries the
    // whole list, so the others go along: with a and b on, switching b off sends [a], and
    // switching it on again sends [a, b].
    const others = toolsets.filter((each) => each !== toolset);
    update({ toolsets: isOn ? [...others, toolset] : others });
  };
  return (
    <>
      <p>{t('mcp.toolsTab.intro')}</p>
      <McpStepSection
        step={1}
        title={t('mcp.toolsTab.permissionTitle')}
        description={t('mcp.toolsTab.permissionDesc')}
      >
        <RadioRow
          label={t('mcp.permission.label')}
          value={permission}
          options={mcpPermissions.map((value) => ({
            value,
            label: t(`mcp.permission.levels.${value}`),
          }))}
          onChoose={(permission) => update({ permission })}
        />
        <p className="muted">{t(`mcp.permission.hints.${permission}`)}</p>
        {permission !== 'read' && <p className="mcp-risk">{t('mcp.permission.riskNotice')}</p>}
      </McpStepSection>
      <McpStepSection
        step={2}
        title={t('mcp.toolsTab.modeTitle')}
        description={t('mcp.toolsTab.modeDesc')}
      >
        <RadioRow
          label={t('mcp.toolMode.label')}
          value={toolMode}
          options={mcpToolModes.map((value) => ({
            value,
            label: t(`mcp.toolMode.modes.${value}`),
          }))}
          onChoose={(toolMode) => update({ toolMode })}
        />
        <p className="muted">{t(`mcp.toolMode.hints.${toolMode}`)}</p>
        <p>{t('mcp.toolMode.visibleCount', { n: visibleCount })}</p>
      </McpStepSection>
      <McpStepSection
        step={3}
        title={t('mcp.toolsTab.toolsetsTitle')}
        description={t('mcp.toolsTab.toolsetsDesc')}
      >
        <ToolsReference />
        {mcpToolsets.map((toolset) => (
          <ToolsetRow
            key={toolset}
            toolset={toolset}
            tools={visibleTools[toolset]}
            isOn={toolsets.includes(toolset)}
            onChange={(isOn) => setToolset(toolset, isOn)}
          />
        ))}
      </McpStepSection>
    </>
  );
}

/**
 * The type parameter ties the options to the value, so `onChoose` gives back the same literal type
 * and the caller can put it into a patch without a cast.
 */
interface RadioRowProps<Value extends string> {
  readonly label: string;
  readonly value: Value;
  readonly options: readonly { readonly value: Value; readonly label: string }[];
  readonly onChoose: (value: Value) => void;
}

/**
 * The radios are controlled: a click only reports, and the mark stays where `value` has it until a
 * new status arrives. The report hangs on `onClick` because a radio that is already chosen fires
 * no change event, and `readOnly` tells React that the missing `onChange` is meant.
 */
function RadioRow<Value extends string>({ label, value, options, onChoose }: RadioRowProps<Value>) {
  // Browsers group radios by name, so each row needs its own. With a shared one, the permission
  // and the mode would be a single group.
  const name = useId();
  return (
    <div role="radiogroup" aria-label={label} className="mcp-radios">
      {options.map((option) => (
        <label key={option.value} className="check">
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            readOnly
            // The chosen one as well: the server then tries again what it could not do before.
            onClick={() => onChoose(option.value)}
          />
          {option.label}
        </label>
      ))}
    </div>
  );
}

function ToolsReference() {
  const t = useTexts();
  // The window is mounted only while this is true, so its state starts afresh at each opening.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className="mcp-reference">
      <div>
        <strong>{t('mcp.schema.sectionTitle')}</strong>
        <p className="muted">{t('mcp.schema.sectionDesc')}</p>
      </div>
      <button type="button" className="btn" onClick={() => setIsOpen(true)}>
        {t('mcp.schema.view')}
      </button>
      {isOpen && <McpSchemaWindow onClose={() => setIsOpen(false)} />}
    </div>
  );
}

interface ToolsetRowProps {
  readonly toolset: McpToolset;
  /** The tools that the permission and the mode leave. */
  readonly tools: readonly string[];
  readonly isOn: boolean;
  readonly onChange: (isOn: boolean) => void;
}

/**
 * The row stays when the permission and the mode leave no tool in the set: a text says so, the
 * names go, and the switch still works. `data-off` gets undefined while the set is on, because
 * React would write out a false, and a selector for the bare attribute would match that as well.
 */
function ToolsetRow({ toolset, tools, isOn, onChange }: ToolsetRowProps) {
  const t = useTexts();
  const id = useId();
  const name = t(`mcp.toolsets.names.${toolset}`);
  return (
    <div className="mcp-toolset">
      <label htmlFor={id}>{name}</label>
      <span className="muted">
        {tools.length > 0
          ? t('mcp.toolsets.toolCount', { n: tools.length })
          : t('mcp.toolsets.noneAtPermission')}
      </span>
      <StyledSwitch id={id} aria-label={name} checked={isOn} onCheckedChange={onChange} />
      {tools.length > 0 && <code data-off={!isOn || undefined}>{tools.join(', ')}</code>}
    </div>
  );
}
