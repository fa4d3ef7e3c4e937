/*
 * Shows the preferences in a dialog with its tabs at the side, all built from one table of pages.
 * A key of that table is the value of its tab, part of its text key and a possible value of the
 * `tab` prop, so a new page takes an entry there and a text. The dialog is open for as long as it
 * is mounted, and closing it is left to `onClose`.
 */
import { Tabs } from 'radix-ui';
import type { ComponentType } from 'react';
import { DialogWindow } from '../controls/dialog-window.tsx';
import type { OpenedDialogProps } from '../controls/open-dialog.tsx';
import { useTexts } from '../i18n/texts.ts';
import { AutoSavePreferencesTab } from './auto-save-preferences-tab.tsx';
import { CanvasPreferencesTab } from './canvas-preferences-tab.tsx';
import { CodePreviewPreferencesTab } from './code-preview-preferences-tab.tsx';
import { GenerationPreferencesTab } from './generation-preferences-tab.tsx';
import { WarningsPreferencesTab } from './warnings-preferences-tab.tsx';
import '../controls/side-tabs.css';
import './preferences-dialog.css';

/** In the order in which the dialog lists them. */
const pages = {
  warnings: WarningsPreferencesTab,
  autoSave: AutoSavePreferencesTab,
  codePreview: CodePreviewPreferencesTab,
  canvas: CanvasPreferencesTab,
  generation: GenerationPreferencesTab,
} as const satisfies Readonly<Record<string, ComponentType>>;

type PreferencesTab = keyof typeof pages;

/**
 * `Object.entries` types the keys as plain strings, and the cast gives them their type back.
 */
const tabs = Object.entries(pages) as [PreferencesTab, ComponentType][];

interface PreferencesDialogProps extends OpenedDialogProps {
  /** The tab in front. */
  readonly tab?: PreferencesTab;
}

/**
 * `tab` only says where to start; from then on the tabs keep their own selection. A different
 * `tab` mounts them anew, while the same one leaves the user's selection alone. Radix mounts only
 * the page in front, so a page loses its local state when the user turns to another.
 */
export function PreferencesDialog({ tab = 'warnings', onClose }: PreferencesDialogProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('preferences.title')}
      initialWidth={560}
      initialHeight={380}
      minWidth={480}
      minHeight={300}
    >
      {/* Whoever opens the dialog, or opens it again, chooses the tab. */}
      <Tabs.Root key={tab} defaultValue={tab} orientation="vertical" className="preferences">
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
