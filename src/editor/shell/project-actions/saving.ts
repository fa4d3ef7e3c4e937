import { changedOnDisk } from '../../../bridge/project-operations.ts';
import { confirmOverwrite } from '../../codeview/changed-custom-file-dialog.tsx';
import { askUser } from '../../controls/open-dialog.tsx';
import { commitFocusedField } from '../../controls/text-entry.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { designStore } from '../../state/design-store.ts';
import { hostWindow } from '../../state/host-window.ts';
import { usingProject } from '../../state/project-in-use.ts';
import { saveCustomFiles } from '../../state/save-custom-files.ts';
import { saveForBuild, saveProject, saveToFile } from '../../state/save-project.ts';
import { ChangedFileDialog } from '../dialogs/project/changed-file-dialog.tsx';

/** Writes the project file, whether there are changes or not, and the user's own code. */
export async function saveProjectAction(): Promise<boolean> {
  commitFocusedField();
  const { projectOpened, projectFilePath } = designStore.getState();
  if (projectOpened && !projectFilePath) return saveProjectAsAction();
  const isSaved = await saveOrAsk(saveToFile);
  if (isSaved) writeUiAppLog(`project saved: ${designStore.getState().projectFilePath}`);
  return (await saveCustomFiles(confirmOverwrite)) && isSaved;
}

export function saveProjectAsAction(): Promise<boolean> {
  commitFocusedField();
  return usingProject(
    async () =>
      (await saveProject((api, project) => api.saveAsProject(project))) &&
      saveCustomFiles(confirmOverwrite),
  );
}

/** What is generated and built is what stands in the project's files. */
export async function saveBeforeBuild(): Promise<boolean> {
  commitFocusedField();
  return (await saveOrAsk(saveForBuild)) && saveCustomFiles(confirmOverwrite);
}

/** What somebody else has written to the file is replaced only when the user wants that. */
async function saveOrAsk(save: () => Promise<boolean>): Promise<boolean> {
  if (await save()) return true;
  const { saveError, projectFilePath } = designStore.getState();
  if (saveError !== changedOnDisk || !projectFilePath) return false;
  switch (await askUser(ChangedFileDialog, { filePath: projectFilePath })) {
    case 'overwrite':
      hostWindow()?.allowOverwrite(projectFilePath);
      return saveToFile();
    case 'save-as':
      return saveProjectAsAction();
    default:
      return false;
  }
}
