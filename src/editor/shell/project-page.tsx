import { useEffect } from 'react';
import { assignUiIds } from '../../model/object-ids/assign-ui-ids.ts';
import { LastingWindows } from '../controls/lasting-windows.tsx';
import { PropertiesWindow } from '../properties/properties-dock.tsx';
import { designStore } from '../state/design-store.ts';
import { AutoSaveController } from './auto-save/auto-save-controller.tsx';
import { warnOfManyWidgets } from './dialogs/build/widget-count-dialog.tsx';
import { tellRepairs } from './dialogs/project/project-notices.tsx';
import { PoppedOutPanel } from './layout/panel-places.tsx';
import { Workspace } from './layout/workspace.tsx';
import { tellNameChanges } from './name-changes.ts';
import { panels } from './panels.tsx';

/** What the page shows while a project is open. */
export function ProjectPage() {
  useEffect(warnOfManyWidgets, []);
  useEffect(tellRepairs, []);
  useEffect(nameObjectsInTime, []);
  useEffect(tellNameChanges, []);
  return (
    <>
      <AutoSaveController />
      <LastingWindows>
        <Workspace />
        {Object.entries(panels).map(([name, panel]) => (
          <PoppedOutPanel key={name} panel={panel} />
        ))}
        <PropertiesWindow />
      </LastingWindows>
    </>
  );
}

/** Otherwise the first click on a widget, which shows its ID, would wait for those of a large project. */
function nameObjectsInTime(): () => void {
  const turn = requestIdleCallback(() => {
    const { kzProject } = designStore.getState();
    if (kzProject) assignUiIds(kzProject);
  });
  return () => cancelIdleCallback(turn);
}
