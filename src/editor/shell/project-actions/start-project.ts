import { addToQuestion, askUser } from '../../controls/open-dialog.tsx';
import { ExampleProjectsDialog } from '../../projects/example-projects-dialog.tsx';
import type { WizardPreset } from '../../projects/new-project-form.ts';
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
  if (example) finishSwitch(before, () => startFrom(example));
}

/** The wizard may have been opened while the example was still being unpacked. */
function startFrom(example: WizardPreset): void {
  if (!addToQuestion(NewProjectWizard, { example })) void askUser(NewProjectWizard, { example });
}
