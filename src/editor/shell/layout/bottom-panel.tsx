/*
 * Draws the tab strip below the canvas and, unless it is collapsed, the panel of the shown tab.
 * The active tab and the collapsed state live in the design store, so code elsewhere can bring a
 * tab to the front. The tab for the import report is there only while a report is known, and the
 * strip's end holds the buttons for popping out and collapsing.
 */
import { ChevronDown, ChevronUp, PanelTopClose, PictureInPicture2 } from 'lucide-react';
import { useEffect } from 'react';
import { TabStrip } from '../../controls/tab-strip.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { followReport, useHasReport } from '../../import-report/open-report.ts';
import type { BottomTab } from '../../state/design-state.ts';
import { design } from '../../state/design-store.ts';
import { projectDirOf } from '../../state/project-paths.ts';
import { useDesign } from '../../state/use-design.ts';
import { bottomTabs, type PanelDef } from '../panels.tsx';
import { useShell } from '../shell-store.ts';
import { DockedPanel, useIsPoppedOut } from './panel-places.tsx';

/** The panels below the canvas, one at a time. */
export function BottomPanel() {
  const t = useTexts();
  const isCollapsed = useDesign((state) => state.bottomPanelCollapsed);
  const activeTab = useDesign((state) => state.activeBottomTab);
  const hasReport = useProjectReport();
  // `Object.entries` gives its keys as plain strings; the cast brings back the tab names.
  const allTabs = Object.entries(bottomTabs) as [BottomTab, PanelDef][];
  // If the report goes away while its tab is active, the store keeps that choice and the lookup
  // below falls back to the log.
  const tabs = allTabs.filter(([key]) => key !== 'importReport' || hasReport);
  // A tab can be chosen whose panel has nothing to show at the moment.
  const [shownTab, panel] = tabs.find(([key]) => key === activeTab) ?? ['log', bottomTabs.log];
  return (
    <section className="bottom-panel">
      <TabStrip
        items={tabs.map(([key, tab]) => ({
          key,
          label: t(tab.popOut ? `${tab.texts}.title` : tab.title),
        }))}
        active={shownTab}
        onChange={design.setActiveBottomTab}
        endContent={
          <>
            <PopOutButton panel={panel} />
            <CollapseButton isCollapsed={isCollapsed} />
          </>
        }
      />
      {!isCollapsed && (
        <div className="panel-body">
          <DockedPanel key={shownTab} panel={panel} />
        </div>
      )}
    </section>
  );
}

/** Whether the open project was converted from another program's, and its findings are known. */
function useProjectReport(): boolean {
  const convertsAppWizard = useShell((state) => state.convertsAppWizard);
  const filePath = useDesign((state) => state.projectFilePath);
  // Undefined without a plugin that converts such projects, or while the project has no file. The
  // plugin list may arrive after the project is opened; the folder is then found on the render
  // that follows.
  const projectDir = convertsAppWizard && filePath ? projectDirOf(filePath) : undefined;
  // What `followReport` returns becomes the effect's cleanup, so following one folder ends before
  // the next begins, and also when the panel is unmounted.
  useEffect(() => (projectDir ? followReport(projectDir) : undefined), [projectDir]);
  return useHasReport();
}

function PopOutButton({ panel: { texts, popOut } }: { readonly panel: PanelDef }) {
  const t = useTexts();
  const isPoppedOut = useIsPoppedOut(popOut);
  // This return has to come after the hooks, which React needs in the same order on each render,
  // also when the panel changes to one that can't be popped out.
  if (!popOut) return null;
  // `texts` is the prefix of the panel's text keys. The label names what a click will do, not the
  // present state: docking back while the panel is popped out, else popping it out.
  const label = t(isPoppedOut ? `${texts}.dockBack` : `${texts}.popOut`);
  return (
    <button type="button" className="btn ghost small" title={label} onClick={popOut.toggle}>
      {isPoppedOut ? <PanelTopClose size={14} /> : <PictureInPicture2 size={14} />}
      <span>{label}</span>
    </button>
  );
}

/**
 * Sits in the tab strip, which stays when the panel body is hidden, so the panel can be expanded
 * again.
 */
function CollapseButton({ isCollapsed }: { readonly isCollapsed: boolean }) {
  const t = useTexts();
  return (
    <button
      type="button"
      className="btn ghost small"
      title={t(isCollapsed ? 'bottomPanel.expandHint' : 'bottomPanel.collapseHint')}
      onClick={design.toggleBottomPanelCollapse}
    >
      {isCollapsed ? <ChevronUp size={14} /> : <ChevronDown size={14} />}
      <span>{t(isCollapsed ? 'bottomPanel.expand' : 'bottomPanel.collapse')}</span>
    </button>
  );
}
