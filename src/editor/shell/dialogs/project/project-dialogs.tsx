import { NonAsciiPathDialog } from '../../../projects/non-ascii-path-dialog.tsx';
import { designStore } from '../../../state/design-store.ts';
import { projectCommands } from '../../commands/project-commands.tsx';
import { switchProject } from '../../project-actions/leaving.ts';
import { openProjectFromPathAction } from '../../project-actions/opening.ts';
import { shellStore, useShell } from '../../shell-store.ts';
import {
  ComponentConversionDialog,
  CustomCodeReferenceDialog,
} from './custom-code-reference-dialog.tsx';
import { ProjectOpenErrorDialog, ProjectRepairDialog } from './project-notices.tsx';
import { ProjectPropertiesDialog } from './project-properties-dialog.tsx';
import { RecentProjectsDialog } from './recent-projects-dialog.tsx';

/** What the Project menu opens, and what there is to say about an opened project. */
export function ProjectDialogs() {
  const { isProjectPropertiesOpen, isRecentProjectsOpen } = useShell((state) => state);
  return (
    <>
      <ProjectPropertiesDialog
        open={isProjectPropertiesOpen}
        onClose={() => shellStore.setState({ isProjectPropertiesOpen: false })}
      />
      <RecentProjectsDialog
        open={isRecentProjectsOpen}
        onClose={() => shellStore.setState({ isRecentProjectsOpen: false })}
        onOpenRecent={(filePath) => switchProject(() => openProjectFromPathAction(filePath))}
      />
      <RefusedPathDialog />
      <ProjectOpenErrorDialog />
      <ProjectRepairDialog />
      <CustomCodeReferenceDialog />
      <ComponentConversionDialog />
    </>
  );
}

/** Another project can be chosen where this one was. */
function RefusedPathDialog() {
  const refused = useShell((state) => state.refusedPath);
  const close = () => shellStore.setState({ refusedPath: null });
  const reselect = () => {
    close();
    if (refused?.source === 'browse') projectCommands.open.run();
    // The welcome page shows the list already.
    else if (designStore.getState().projectOpened) projectCommands.recent.run();
  };
  return <NonAsciiPathDialog filePath={refused?.filePath} onReselect={reselect} onCancel={close} />;
}
