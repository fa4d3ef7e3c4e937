import { askUser } from '../../controls/open-dialog.tsx';
import { ExampleProjectsDialog } from '../../projects/example-projects-dialog.tsx';
import { NewProjectWizard } from '../../projects/new-project-wizard.tsx';
import { designStore } from '../../state/design-store.ts';
import { finishSwitch } from './leaving.ts';

export function openWizard(): void {
  void askUser(NewProjectWizard);
}

/** The wizard goes on with the example that the user chooses. */
export async function openExamples(): Promise<void> {
  const before = designStore.getState();
  const example = await askUser(ExampleProjectsDialog);
  // The open project can be edited beside the examples.
  if (example) finishSwitch(before, () => askUser(NewProjectWizard, { example }));
}
