import { askUser } from '../controls/open-dialog.tsx';
import { ExampleProjectsDialog } from './example-projects-dialog.tsx';
import { NewProjectWizard } from './new-project-wizard.tsx';

export function openWizard(): void {
  void askUser(NewProjectWizard);
}

/** The wizard goes on with the example that the user chooses. */
export async function openExamples(): Promise<void> {
  const example = await askUser(ExampleProjectsDialog);
  if (example) void askUser(NewProjectWizard, { example });
}
