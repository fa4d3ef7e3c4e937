/*
 * Asks for a folder name and has the host create that folder inside the given place. The typed
 * name is kept here, while useDialogWork holds the busy flag and the error text that ConvertWindow
 * shows. Confirming sends the request through run, and only a successful answer clears the name
 * and closes the window.
 */
import { useState } from 'react';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import type { ImportPlace } from '../import-resources.ts';
import { ConvertWindow } from './convert-window.tsx';
import { useDialogWork } from './use-dialog-work.ts';

export interface NewImageFolderDialogProps {
  readonly open: boolean;
  readonly place: ImportPlace;
  readonly onClose: () => void;
}

/** Makes a folder for images. No button of the editor opens this yet. */
export function NewImageFolderDialog({ open, place, onClose }: NewImageFolderDialogProps) {
  const t = useTexts();
  const { isBusy, error, run } = useDialogWork();
  const [name, setName] = useState('');
  const { projectDir, folder } = place;
  const confirm = () =>
    run(async () => {
      // The name is trimmed just as in the isReady check, so a name of blanks alone can't be
      // confirmed.
      const request = { projectDir, relativeFolder: folder, name: name.trim() };
      const answer = await askHost((api) => api.imageCreateFolder(request));
      if (!answer.success) return answer.error || t('resource.createFolderFailed');
      // A failure returns before this, so the typed name stays for another try.
      setName('');
      onClose();
      return '';
    });
  return (
    <ConvertWindow
      open={open}
      title={t('resource.newFolder')}
      initialWidth={320}
      initialHeight={160}
      minWidth={280}
      minHeight={140}
      isBusy={isBusy}
      isReady={name.trim() !== ''}
      error={error}
      onConfirm={confirm}
      onClose={onClose}
    >
      <Input
        aria-label={t('resource.newFolderNamePlaceholder')}
        placeholder={t('resource.newFolderNamePlaceholder')}
        value={name}
        onChange={({ target }) => setName(target.value)}
      />
    </ConvertWindow>
  );
}
