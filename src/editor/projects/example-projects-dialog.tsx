import { Download } from 'lucide-react';
import { useState } from 'react';
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { SuccessWindow } from '../controls/success-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { ExamplePicture } from './example-picture.tsx';
import { ExampleTexts } from './example-texts.tsx';
import { useExamples } from './use-examples.ts';
import { useFirmwareDownload } from './use-firmware-download.ts';
import './example-projects-dialog.css';

/** Shows what ships with the application. A new project starts from any of it. */
export function ExampleProjectsDialog() {
  const t = useTexts();
  const isOpen = useDesign((state) => state.exampleDialogOpen);
  const firmware = useFirmwareDownload();
  // Here it outlives the window.
  const [version, setVersion] = useState('');
  return (
    <>
      <DialogWindow
        open={isOpen}
        onClose={() => design.setExampleDialogOpen(false)}
        title={t('welcome.exampleProjects')}
        initialWidth={860}
        initialHeight={620}
        minWidth={560}
        minHeight={400}
        maxWidthRatio={0.9}
        maxHeightRatio={0.85}
        footer={null}
      >
        <ExampleList firmware={firmware} version={version} onVersion={setVersion} />
      </DialogWindow>
      <SuccessWindow
        title={t('welcome.exampleFirmwareDownloadSuccessTitle')}
        message={t('welcome.exampleFirmwareDownloadSuccessMessage')}
        pathLabel={t('welcome.exampleFirmwareDownloadedFilePath')}
        path={firmware.savedPath}
        openFolderLabel={t('welcome.exampleFirmwareOpenFolder')}
        onClose={firmware.forget}
      />
    </>
  );
}

interface ExampleListProps {
  readonly firmware: ReturnType<typeof useFirmwareDownload>;
  /** The LVGL version. Empty: all of them. */
  readonly version: string;
  readonly onVersion: (version: string) => void;
}

function ExampleList({ firmware, version, onVersion }: ExampleListProps) {
  const t = useTexts();
  const { examples = [], notice, startError, startingId, start } = useExamples();
  const versions = [...new Set(examples.map(({ lvglVersion }) => lvglVersion))].sort();
  const shown = examples.filter(({ lvglVersion }) => !version || lvglVersion === version);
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
          onChange={onVersion}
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
