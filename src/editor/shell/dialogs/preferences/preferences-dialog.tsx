import { Tabs } from 'radix-ui';
import type { ComponentType } from 'react';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import type { PreferencesTab } from '../../../state/design-state.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';
import { AutoSavePreferencesTab } from './auto-save-preferences-tab.tsx';
import { CanvasPreferencesTab } from './canvas-preferences-tab.tsx';
import { CodePreviewPreferencesTab } from './code-preview-preferences-tab.tsx';
import { GenerationPreferencesTab } from './generation-preferences-tab.tsx';
import { WarningsPreferencesTab } from './warnings-preferences-tab.tsx';
import '../../../controls/side-tabs.css';
import './preferences-dialog.css';

/** In the order in which the dialog lists them. */
const pages: Readonly<Record<PreferencesTab, ComponentType>> = {
  warnings: WarningsPreferencesTab,
  autoSave: AutoSavePreferencesTab,
  codePreview: CodePreviewPreferencesTab,
  canvas: CanvasPreferencesTab,
  generation: GenerationPreferencesTab,
};

const tabs = Object.entries(pages) as [PreferencesTab, ComponentType][];

export function PreferencesDialog() {
  const t = useTexts();
  const isOpen = useDesign((state) => state.preferencesDialogOpen);
  const initialTab = useDesign((state) => state.preferencesInitialTab);
  return (
    <DialogWindow
      open={isOpen}
      onClose={design.closePreferencesDialog}
      title={t('preferences.title')}
      initialWidth={560}
      initialHeight={380}
      minWidth={480}
      minHeight={300}
    >
      {/* Whoever opens the dialog, or opens it again, chooses the tab. */}
      <Tabs.Root
        key={initialTab}
        defaultValue={initialTab}
        orientation="vertical"
        className="preferences"
      >
        <Tabs.List className="side-tabs">
          {tabs.map(([key]) => (
            <Tabs.Trigger key={key} value={key}>
              {t(`preferences.tabs.${key}`)}
            </Tabs.Trigger>
          ))}
        </Tabs.List>
        {tabs.map(([key, Page]) => (
          <Tabs.Content key={key} value={key}>
            <Page />
          </Tabs.Content>
        ))}
      </Tabs.Root>
    </DialogWindow>
  );
}
