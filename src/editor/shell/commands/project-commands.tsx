/*
 * Defines the commands that create, open, save, close and export a project, and builds the submenu
 * of recent projects. Each command is plain data with a `run` that hands the work to a project
 * action or opens a dialog. New, open, examples, close and the recent entries pass their work to
 * `switchProject` as a callback instead of starting it themselves. `recentProjectsMenu` turns the
 * list it is given into commands and puts fixed commands from this module beneath them.
 */
import {
  FileInput,
  FilePlus2,
  FolderClock,
  FolderOpen,
  FolderOutput,
  FolderX,
  History,
  LayoutTemplate,
  ListX,
  LogOut,
  Save,
  SaveAll,
  SlidersHorizontal,
} from 'lucide-react';
import type { RecentProjectEntry } from '../../../bridge/project-operations.ts';
import type { Command, Submenu } from '../../controls/command.ts';
import { openDialog } from '../../controls/open-dialog.tsx';
import { clearRecentProjects } from '../../projects/recent-projects.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { design } from '../../state/design-store.ts';
import { projectTitle } from '../../state/project-paths.ts';
import { AppWizardImportDialog } from '../dialogs/app-wizard/app-wizard-import-dialog.tsx';
import { ProjectPropertiesDialog } from '../dialogs/project/project-properties-dialog.tsx';
import { exportProjectAction } from '../project-actions/exporting.ts';
import { requestClose, switchProject } from '../project-actions/leaving.ts';
import {
  openProjectAction,
  openProjectFromPathAction,
  openRecentProject,
} from '../project-actions/opening.ts';
import { saveProjectAction, saveProjectAsAction } from '../project-actions/saving.ts';
import { openExamples, openWizard } from '../project-actions/start-project.ts';

export const projectCommands = {
  new: {
    id: 'project.new',
    label: 'menu.newProject',
    keys: 'Ctrl+N',
    worksWhileTyping: true,
    icon: <FilePlus2 size={16} />,
    // `openWizard` is handed over uncalled, so it is up to `switchProject` when it runs. Calling
    // it here would open the wizard before the current project has been dealt with.
    run: () => switchProject(openWizard),
  },
  open: {
    id: 'project.open',
    label: 'menu.openProject',
    keys: 'Ctrl+O',
    worksWhileTyping: true,
    icon: <FolderOpen size={16} />,
    run: () => switchProject(openProjectAction),
  },
  examples: {
    id: 'project.examples',
    label: 'menu.exampleProjects',
    icon: <LayoutTemplate size={16} />,
    // The inner `void` drops what `openExamples` returns, so `switchProject` gets nothing back to
    // wait for.
    run: () => switchProject(() => void openExamples()),
  },
  save: {
    id: 'project.save',
    label: 'menu.saveProject',
    keys: 'Ctrl+S',
    worksWhileTyping: true,
    icon: <Save size={16} />,
    // The state is passed in whenever the condition is asked, so the answer follows the project
    // being opened and closed.
    when: ({ projectOpened }) => projectOpened,
    run: () => void saveProjectAction(),
  },
  saveAs: {
    id: 'project.saveAs',
    label: 'menu.saveAs',
    icon: <SaveAll size={16} />,
    when: ({ projectOpened }) => projectOpened,
    run: () => void saveProjectAsAction(),
  },
  close: {
    id: 'project.close',
    label: 'menu.closeProject',
    icon: <FolderX size={16} />,
    when: ({ projectOpened }) => projectOpened,
    run: () => switchProject(closeProject),
  },
  export: {
    id: 'project.export',
    label: 'menu.exportProject',
    keys: 'Ctrl+Shift+E',
    worksWhileTyping: true,
    icon: <FolderOutput size={16} />,
    when: ({ projectOpened }) => projectOpened,
    run: () => void exportProjectAction(),
  },
  properties: {
    id: 'project.properties',
    label: 'menu.projectProperties',
    icon: <SlidersHorizontal size={16} />,
    run: () => openDialog(ProjectPropertiesDialog),
  },
  recent: {
    id: 'project.recent',
    label: 'menu.more',
    keys: 'Ctrl+R',
    worksWhileTyping: true,
    icon: <History size={16} />,
    // The same command object also stands near the end of the submenu that `recentProjectsMenu`
    // builds, so a change here shows there too.
    run: () => void openRecentProject(),
  },
  convertAppWizard: {
    id: 'project.convertAppWizard',
    label: 'menu.appWizardImport',
    icon: <FileInput size={16} />,
    run: () => openDialog(AppWizardImportDialog),
  },
  exit: {
    id: 'project.exit',
    label: 'menu.exit',
    keys: 'Alt+F4',
    icon: <LogOut size={16} />,
    run: () => void requestClose(),
  },
} satisfies Record<string, Command>;

/**
 * Closes the project with no question of its own, then logs it. The `close` command therefore
 * reaches it by way of `switchProject` and not directly.
 */
function closeProject(): void {
  design.closeProject();
  writeUiAppLog('project closed');
}

/**
 * Keeps the order of the given list. Two projects make five entries: the two, the line, `recent`
 * and the clear command. An empty list makes a single entry that can't be run, so the submenu is
 * never blank and offers no clearing.
 */
export function recentProjectsMenu(projects: readonly RecentProjectEntry[]): Submenu {
  const menu = {
    id: 'project.recentProjects',
    label: 'menu.recentProjects',
    icon: <FolderClock size={16} />,
  } as const;
  return projects.length === 0
    ? { ...menu, entries: [noRecentProjects] }
    : {
        ...menu,
        entries: [
          ...projects.map(recentProjectCommand),
          'line',
          projectCommands.recent,
          clearRecentCommand,
        ],
      };
}

/**
 * The path serves as the id, so two entries with the same path would share one. The label is an
 * object with ready text, because a project title is no key of the translations.
 */
function recentProjectCommand({ name, filePath }: RecentProjectEntry): Command {
  return {
    id: filePath,
    label: { text: projectTitle(name, filePath) },
    description: filePath,
    // The outer function runs on the choice, the inner one when `switchProject` calls it. The path
    // is bound in between, so the entry needs no lookup in the list later.
    run: () => switchProject(() => openProjectFromPathAction(filePath)),
  };
}

/**
 * This constant and the next stand below the function that uses them. That works because
 * `recentProjectsMenu` reads them when it is called; a call while this module is still loading
 * would throw.
 */
const clearRecentCommand: Command = {
  id: 'project.clearRecent',
  label: 'menu.clearRecentProjects',
  icon: <ListX size={16} />,
  run: () => void clearRecentProjects(),
};

const noRecentProjects: Command = {
  id: 'project.noRecent',
  label: 'welcome.noRecentProjects',
  // Never available: the entry only tells that the list is empty, and its `run` does nothing.
  when: () => false,
  run() {},
};
