import { useEffect } from 'react';
import { PropertiesWindow } from '../properties/properties-dock.tsx';
import { DragArea } from '../structure/drag/drag-area.tsx';
import { AutoSaveController } from './auto-save/auto-save-controller.tsx';
import { warnOfManyWidgets } from './dialogs/build/widget-count-dialog.tsx';
import { tellRepairs } from './dialogs/project/project-notices.tsx';
import { PoppedOutPanel } from './layout/panel-places.tsx';
import { Workspace } from './layout/workspace.tsx';
import { panels } from './panels.tsx';

/** What the page shows while a project is open. */
export function ProjectPage() {
  useEffect(warnOfManyWidgets, []);
  useEffect(tellRepairs, []);
  return (
    <DragArea>
      <AutoSaveController />
      <Workspace />
      {Object.entries(panels).map(([name, panel]) => (
        <PoppedOutPanel key={name} panel={panel} />
      ))}
      <PropertiesWindow />
    </DragArea>
  );
}
