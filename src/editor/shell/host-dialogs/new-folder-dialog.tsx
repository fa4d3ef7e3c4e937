/*
 * Asks for a name and has the host create a folder of that name inside `parent`. Success hands the
 * new path to `onCreated`; a refusal or a thrown error leaves the dialog open with the reason
 * below the field, so that another name can be tried.
 */
import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { isEnter } from '../../controls/pressed-key.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { hostWindow } from '../../state/host-window.ts';

export interface NewFolderDialogProps {
  /** The folder in which the new one is made. */
  readonly parent: string;
  readonly onCreated: (path: string) => void;
  readonly onCancel: () => void;
}

export function NewFolderDialog({ parent, onCreated, onCancel }: NewFolderDialogProps) {
  const t = useTexts();
  const [name, setName] = useState('');
  const [error, setError] = useState('');
  // Reached from the button and from Enter, both only while the trimmed name isn't empty.
  const create = async () => {
    try {
      const answer = await hostWindow()?.createFolder(parent, name.trim());
      if (answer?.success) onCreated(answer.path);
      else setError(answer?.error ?? '');
    } catch (failure) {
      // The callers drop the promise with `void`, so a rejected call has to be caught here to
      // reach the user.
      setError(errorText(failure));
    }
  };
  return (
    <DialogFrame
      heading={t('resource.newFolder')}
      maxWidth={360}
      onCancel={onCancel}
      footer={
        <ConfirmButtons
          onCancel={onCancel}
          onConfirm={() => void create()}
          canConfirm={name.trim() !== ''}
        />
      }
    >
      <Input
        autoFocus
        placeholder={t('resource.newFolderNamePlaceholder')}
        aria-label={t('resource.newFolderNamePlaceholder')}
        value={name}
        onChange={(event) => setName(event.target.value)}
        onKeyDown={(press) => isEnter(press) && name.trim() && void create()}
      />
      {error && (
        <p className="error">
          {t('resource.createFolderFailed')}: {error}
        </p>
      )}
    </DialogFrame>
  );
}
