import { Globe } from 'lucide-react';
import { readI18n } from '../../../model/texts/languages.ts';
import { type Command, isAvailable } from '../../controls/command.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { MenuButton } from '../../controls/menu-button.tsx';
import { Toolbar } from '../../controls/toolbar.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign, useProjectFields } from '../../state/use-design.ts';
import { buildCommands } from '../commands/build-commands.tsx';
import { editCommands } from '../commands/edit-commands.tsx';
import { viewCommands } from '../commands/view-commands.tsx';
import { ZoomPicker } from './zoom-picker.tsx';

/** The tools of the canvas while it is shown, and what makes a program of the design. */
export function CanvasToolbar() {
  const isCanvas = useDesign((state) => state.activeCenterTab === 'canvas');
  return (
    <Toolbar className="toolbar" aria-orientation="vertical">
      {isCanvas && <CanvasTools />}
      {isCanvas && <hr />}
      <div className="build-tools">
        <Tool command={buildCommands.generateCode} tooltip="toolbar.generateCodeTooltip" />
        <Tool command={buildCommands.compile} tooltip="toolbar.compileTooltip" />
        <Tool command={buildCommands.run} tooltip="toolbar.runTooltip" />
      </div>
    </Toolbar>
  );
}

function CanvasTools() {
  return (
    <div className="canvas-tools">
      <Tool command={editCommands.copy} tooltip="toolbar.copyTooltip" />
      <Tool command={editCommands.paste} tooltip="toolbar.pasteTooltip" />
      <Tool command={editCommands.bringForward} tooltip="toolbar.bringForwardTooltip" />
      <Tool command={editCommands.sendBackward} tooltip="toolbar.sendBackwardTooltip" />
      <hr />
      <Tool command={editCommands.undo} tooltip="toolbar.undoTooltip" />
      <Tool command={editCommands.redo} tooltip="toolbar.redoTooltip" />
      <hr />
      <Tool command={viewCommands.zoomOut} tooltip="toolbar.zoomOut" />
      <ZoomPicker />
      <Tool command={viewCommands.zoomIn} tooltip="toolbar.zoomIn" />
      <Tool command={viewCommands.zoomReset} tooltip="toolbar.zoomReset" />
      <hr />
      <Tool command={viewCommands.rulers} tooltip="toolbar.toggleRulersTooltip" />
      <Tool command={viewCommands.widgetOutlines} tooltip="toolbar.toggleWidgetOutlinesTooltip" />
      <PreviewLanguagePicker />
    </div>
  );
}

function Tool({ command, tooltip }: { readonly command: Command; readonly tooltip: TextKey }) {
  const t = useTexts();
  const canRun = useDesign((state) => isAvailable(command, state));
  const isChosen = useDesign((state) => command.isChosen?.(state));
  return (
    <IconButton label={t(tooltip)} disabled={!canRun} aria-pressed={isChosen} onClick={command.run}>
      {command.icon}
    </IconButton>
  );
}

/** The language in which the canvas shows a project that has several. */
function PreviewLanguagePicker() {
  const t = useTexts();
  const project = useProjectFields('i18n', 'settings');
  const chosen = useDesign((state) => state.previewLanguage);
  const { languages } = readI18n(project);
  if (!project?.settings?.useMultiLanguage || languages.length === 0) return null;
  const entries = languages.map(({ code, displayName }): Command => ({
    id: `preview-language.${code}`,
    label: { text: displayName },
    isChosen: (state) => state.previewLanguage === code,
    run: () => design.setPreviewLanguage(code),
  }));
  const isKnown = languages.some(({ code }) => code === chosen);
  return (
    <MenuButton entries={entries}>
      <button
        type="button"
        className="btn icon ghost preview-language"
        title={t('i18nPanel.previewLanguage')}
      >
        <Globe size={14} />
        <small className="cut">{isKnown ? chosen : '--'}</small>
      </button>
    </MenuButton>
  );
}
