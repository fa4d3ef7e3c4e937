import { patchFields } from '../../../base/change-fields.ts';
import type { DesignState, PreferencesTab, WizardPreset } from '../design-state.ts';

export function openWizard(state: DesignState): DesignState {
  return patchFields(state, { wizardOpen: true, wizardPreset: null });
}

/** What the wizard shows of the template that it starts from. */
export interface WizardTemplate {
  readonly name?: string;
  readonly description?: string;
  readonly screenshot?: string;
  readonly temporaryFolder?: string;
}

export function openWizardWithTemplate(
  state: DesignState,
  appTemplate: string,
  lvglVersion: string,
  template: WizardTemplate = {},
): DesignState {
  const wizardPreset: WizardPreset = {
    appTemplate,
    lvglVersion,
    templateName: template.name,
    templateDescription: template.description,
    templateScreenshot: template.screenshot,
    temporaryFolder: template.temporaryFolder,
  };
  return { ...state, wizardOpen: true, wizardPreset };
}

export function closeWizard(state: DesignState): DesignState {
  return patchFields(state, { wizardOpen: false, wizardPreset: null });
}

export function setExampleDialogOpen(state: DesignState, exampleDialogOpen: boolean): DesignState {
  return patchFields(state, { exampleDialogOpen });
}

export function setAppWizardImportDialogOpen(
  state: DesignState,
  appWizardImportDialogOpen: boolean,
): DesignState {
  return patchFields(state, { appWizardImportDialogOpen });
}

export function openPreferencesDialog(
  state: DesignState,
  preferencesInitialTab: PreferencesTab = 'warnings',
): DesignState {
  return patchFields(state, { preferencesDialogOpen: true, preferencesInitialTab });
}

export function closePreferencesDialog(state: DesignState): DesignState {
  return patchFields(state, { preferencesDialogOpen: false });
}
