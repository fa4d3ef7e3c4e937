/*
 * Leads through the steps of a new project and creates it at the end. The form, the current step
 * and the errors live in useNewProject, so a step that is unmounted on the way back or forth loses
 * nothing. Each step only reports changes, which the wizard passes to update, often after widening
 * them with whatever depends on the choice. The submit button drives both moving on and creating,
 * and leaving with entries asks first, except through the Cancel button.
 */
import {
  Check,
  Cpu,
  Layers,
  LayoutTemplate,
  type LucideIcon,
  SlidersHorizontal,
} from 'lucide-react';
import { type FormEvent, useId, useState } from 'react';
import { hasNonAsciiChars } from '../../model/project/has-non-ascii-chars.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { DialogFrame } from '../controls/dialog-frame.tsx';
import type { OpenedDialogProps } from '../controls/open-dialog.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { AppTemplateStep } from './app-template-step.tsx';
import { applyDeviceTemplate } from './device-template.ts';
import { DeviceTemplateStep } from './device-template-step.tsx';
import { LvglVersionStep } from './lvgl-version-step.tsx';
import { applyLvglVersionChange, chooseTemplate, type WizardPreset } from './new-project-form.ts';
import { ProjectConfigStep } from './project-config-step.tsx';
import { lastWizardStep, useNewProject } from './use-new-project.ts';
import './new-project-wizard.css';

/**
 * The order is that of the step numbers: NewProjectWizard compares step with 0, 1 and 2 and with
 * lastWizardStep, so an entry added or moved here needs the same change there.
 */
const wizardSteps = [
  { label: 'wizard.steps.lvglVersion', Icon: Layers },
  { label: 'wizard.steps.deviceTemplate', Icon: Cpu },
  { label: 'wizard.steps.appTemplate', Icon: LayoutTemplate },
  { label: 'wizard.steps.projectConfig', Icon: SlidersHorizontal },
] as const satisfies readonly { label: TextKey; Icon: LucideIcon }[];

interface NewProjectWizardProps extends OpenedDialogProps {
  /** An example that was chosen outside. It may come late. */
  readonly example?: WizardPreset;
}

/** Asks what a new project needs, and makes it. Whatever project opens closes the wizard. */
export function NewProjectWizard({ example, onClose }: NewProjectWizardProps) {
  const t = useTexts();
  // The submit button sits in the footer, outside the form element, and belongs to it only through
  // this id. Thereby Enter in a field and a press on the button both end in goOn.
  const formId = useId();
  // While there is a preset, the version step is locked and applyDeviceTemplate is told so,
  // because the example was made for one version and one display. A preset can also be picked in
  // the template step, through takePreset.
  const { preset, takePreset, step, setStep, form, hasEntries, errors, failure, ...creation } =
    useNewProject(example);
  const { isCreating, update, create } = creation;
  // Whether the question about discarding the entries is open. It lies over the wizard, so
  // answering no returns to the same step with everything still entered.
  const [isAsking, setIsAsking] = useState(false);
  const isLastStep = step === lastWizardStep;

  // Runs on each submit. From step 0 it goes to 1 and so on; on the last step it starts the
  // creation without waiting for it, and progress and failure come back through isCreating and
  // failure.
  const goOn = (event: FormEvent) => {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault();
    if (isLastStep) void create();
    else setStep(step + 1);
  };
  // Once the folder is being made, it is too late to change one's mind.
  const cancel = () => {
    if (!isCreating) onClose();
  };

  // The frame's onCancel asks first when there are entries. During creation it goes to cancel
  // instead, which then does nothing. On the last step a path with characters outside ASCII
  // disables the submit button, and with it disabled Enter does not submit the form either.
  return (
    <DialogFrame
      heading={t('wizard.newProject.title')}
      maxWidth={1000}
      // A press outside is soon made, and what was entered would be gone.
      onCancel={() => (hasEntries && !isCreating ? setIsAsking(true) : cancel())}
      footer={
        <>
          <button type="button" className="btn" disabled={isCreating} onClick={cancel}>
            {t('wizard.newProject.cancel')}
          </button>
          {step > 0 && (
            <button
              type="button"
              className="btn"
              disabled={isCreating}
              onClick={() => setStep(step - 1)}
            >
              {t('wizard.newProject.prev')}
            </button>
          )}
          <button
            type="submit"
            form={formId}
            className="btn primary"
            disabled={isLastStep && hasNonAsciiChars(form.projectPath)}
            aria-disabled={isCreating}
          >
            {t(`wizard.newProject.${isCreating ? 'creating' : isLastStep ? 'create' : 'next'}`)}
          </button>
        </>
      }
    >
      <form id={formId} className="wizard" noValidate onSubmit={goOn}>
        <WizardSteps current={step} />
        <div className="wizard-step">
          {step === 0 && (
            <LvglVersionStep
              value={form.lvglVersion}
              isLocked={preset !== undefined}
              onChange={(version) => update(applyLvglVersionChange(form, version))}
            />
          )}
          {step === 1 && (
            <DeviceTemplateStep
              value={form.deviceTemplate}
              lvglVersion={form.lvglVersion}
              // An example is drawn for its own display.
              onChange={(id, entry) => update(applyDeviceTemplate(id, entry, preset !== undefined))}
            />
          )}
          {step === 2 && (
            <AppTemplateStep
              value={form.appTemplate}
              lvglVersion={form.lvglVersion}
              onChange={(template, name) => update(chooseTemplate(template, name))}
              onExample={takePreset}
            />
          )}
          {isLastStep && <ProjectConfigStep data={form} onChange={update} errors={errors} />}
          {isLastStep && failure && (
            <p role="alert" className="error">
              {failure}
            </p>
          )}
        </div>
      </form>
      {isAsking && (
        <ConfirmDialog
          heading={t('wizard.newProject.discardTitle')}
          subtext={t('wizard.newProject.discardDescription')}
          confirmLabel={t('wizard.newProject.discardConfirm')}
          isDestructive
          onAnswer={(goOn) => (goOn ? onClose() : setIsAsking(false))}
        />
      )}
    </DialogFrame>
  );
}

/** Shows how far the user has come. */
function WizardSteps({ current }: { readonly current: number }) {
  const t = useTexts();
  // With current 2, the first two steps show a tick, the third shows its number 3 and is marked as
  // current, and the fourth shows 4. A step not yet done gets undefined for data-done, because
  // React would write false as the text "false" and the attribute would still be present for a
  // selector.
  return (
    <ol>
      {wizardSteps.map(({ label, Icon }, index) => (
        <li
          key={label}
          aria-current={index === current ? 'step' : undefined}
          data-done={index < current || undefined}
        >
          <span>{index < current ? <Check size={14} /> : index + 1}</span>
          <Icon size={16} />
          {t(label)}
        </li>
      ))}
    </ol>
  );
}
