import { PropertiesWindow } from '../properties/properties-dock.tsx';
import { ConflictDialog } from '../resources/conflict-dialog.tsx';
import { DragArea } from '../structure/drag/drag-area.tsx';
import { DeleteScreenDialog } from '../structure/screens/delete-screen-dialog.tsx';
import { AutoSaveController } from './auto-save/auto-save-controller.tsx';
import { PoppedOutPanel } from './layout/panel-places.tsx';
import { Workspace } from './layout/workspace.tsx';
import { panels } from './panels.tsx';

/** What the page shows while a project is open. */
export function ProjectPage() {
  return (
    <DragArea>
      <AutoSaveController />
      <Workspace />
      {Object.entries(panels).map(([name, panel]) => (
        <PoppedOutPanel key={name} panel={panel} />
      ))}
      <PropertiesWindow />
      <DeleteScreenDialog />
      <ConflictDialog />
    </DragArea>
  );
}
