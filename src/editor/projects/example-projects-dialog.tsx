/*
 * Lists the examples in a dialog, optionally narrowed to one LVGL version, and lets the user start
 * a project from one or download its firmware. Starting runs through useExamples, which gets the
 * dialog's onClose as onReady, so a preset that is ready closes the dialog as its answer. Starting
 * and downloading each keep their own busy id, and only the button of that example is disabled
 * meanwhile.
 */
import { Download } from 'lucide-react';
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { DialogWindow } from '../controls/dialog-window.tsx';
import type { OpenedDialogProps } from '../controls/open-dialog.tsx';
import { useKeptState } from '../controls/use-kept-state.ts';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { ExamplePicture } from './example-picture.tsx';
import { ExampleTexts } from './example-texts.tsx';
import type { WizardPreset } from './new-project-form.ts';
import { useExamples } from './use-examples.ts';
import { useFirmwareDownload } from './use-firmware-download.tsx';
import './example-projects-dialog.css';

/** Shows what ships with the application. A new project starts from any of it: the answer. */
export function ExampleProjectsDialog({ onClose }: OpenedDialogProps<WizardPreset>) {
  const t = useTexts();
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('welcome.exampleProjects')}
      initialWidth={860}
      initialHeight={620}
      minWidth={560}
      minHeight={400}
      maxWidthRatio={0.9}
      maxHeightRatio={0.85}
      footer={null}
    >
      <ExampleList onReady={onClose} />
    </DialogWindow>
  );
}

function ExampleList({ onReady }: { readonly onReady: (preset: WizardPreset) => void }) {
  const t = useTexts();
  // Independent of starting an example: savingId marks the card whose firmware is being saved, and
  // cards without a firmwareZip have no such button.
  const firmware = useFirmwareDownload();
  // Of LVGL. Empty: all of them.
  const [version, setVersion] = useKeptState('version of examples', '');
  // Without a list, examples is undefined and counts as empty, so the code below needs no case of
  // its own for it. A notice, when there is one, takes the place of the text that says there are
  // no examples.
  const { examples = [], notice, startError, startingId, start } = useExamples(onReady);
  // Taken from all examples and not from the shown ones, or choosing a version would remove the
  // other choices. Examples for 8.3.11, 9.2.0 and 8.3.11 give two versions, so the buttons appear;
  // with a single version there is nothing to choose.
  const versions = [...new Set(examples.map(({ lvglVersion }) => lvglVersion))].sort();
  const shown = examples.filter(({ lvglVersion }) => !version || lvglVersion === version);
  // Does not throw for a failure that start reports: the error comes back as a value and goes to
  // the log as well, where it can still be read after the dialog is closed.
  const use = async (example: ExampleManifestEntry) => {
    const error = await start(example);
    if (error) design.addLog(error, 'error');
  };
  return (
    <>
      {versions.length > 1 && (
        <ChoiceButtons
          value={version}
          options={[
            { value: '', label: t('welcome.exampleVersionAll') },
            ...versions.map((id) => ({ value: id, label: id })),
          ]}
          onChange={setVersion}
        />
      )}
      {startError && (
        <p role="alert" className="error">
          {startError}
        </p>
      )}
      {(notice ?? shown.length === 0) && (
        <p className="muted">{notice ?? t('welcome.noExampleProjects')}</p>
      )}
      <ul className="example-cards">
        {shown.map((example) => (
          <li key={example.id}>
            <ExamplePicture example={example} />
            <ExampleTexts example={example} />
            <button
              type="button"
              className="btn"
              disabled={example.id === startingId}
              onClick={() => void use(example)}
            >
              {t(
                example.id === startingId
                  ? 'welcome.exampleExtracting'
                  : 'welcome.exampleUseTemplate',
              )}
            </button>
            {example.firmwareZip && (
              <button
                type="button"
                className="btn"
                disabled={example.id === firmware.savingId}
                onClick={() => void firmware.download(example.id)}
              >
                <Download size={14} />
                {t(
                  example.id === firmware.savingId
                    ? 'welcome.exampleFirmwareDownloading'
                    : 'welcome.exampleFirmwareDownload',
                )}
              </button>
            )}
          </li>
        ))}
      </ul>
    </>
  );
}
