/*
 * Lets the user type or browse for the path of one image or font and imports it into the given
 * place. Browsing and importing both go through the run of one useDialogWork, so they share a busy
 * flag and an error text. Browsing only fills in the path; the import starts on confirming, and
 * closes the dialog if it succeeds.
 */
import { useState } from 'react';
import type { Api } from '../../../bridge/api.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { type ImportPlace, importResources } from '../import-resources.ts';
import type { ResourceKind } from '../resource-kinds.ts';
import { useDialogWork } from './use-dialog-work.ts';

export interface ResourceImportDialogProps {
  readonly open: boolean;
  readonly kind: ResourceKind;
  readonly place: ImportPlace;
  readonly onClose: () => void;
}

/**
 * Looked up by kind in browse, so a new kind of resource needs an entry here too.
 */
const selectSource = {
  image: (api: Api) => api.imageSelectSource(),
  font: (api: Api) => api.fontSelectSource(),
};

/**
 * Imports one file whose path is typed. No button of the editor opens this yet.
 */
export function ResourceImportDialog({ open, kind, place, onClose }: ResourceImportDialogProps) {
  const t = useTexts();
  const [path, setPath] = useState('');
  const { isBusy, error, run } = useDialogWork();
  // The hooks stand above this return because React needs the same hooks in the same order on each
  // render, open or not.
  if (!open) return null;
  const browse = () =>
    run(async () => {
      // A cancelled choice is turned into a failure whose text is empty unless the host gave an
      // error. A plain cancel therefore shows no message and leaves the typed path as it was.
      const answer = await askHost<{ filePath: string }>(async (api) => {
        const choice = await selectSource[kind](api);
        return choice.canceled
          ? { success: false, error: choice.error ?? '' }
          : { success: true, filePath: choice.filePath };
      });
      if (!answer.success) return answer.error;
      setPath(answer.filePath);
      return '';
    });
  const confirm = () =>
    run(async () => {
      // The single path goes in as a list of one, and the first failure that comes back, if there
      // is one, becomes the error text.
      const [failure] = await importResources(kind, place, [path.trim()]);
      if (failure) return failure;
      setPath('');
      onClose();
      return '';
    });
  return (
    <DialogFrame
      heading={t(`resource.${kind}.importAction`)}
      onCancel={onClose}
      footer={
        <ConfirmButtons
          canConfirm={path.trim() !== ''}
          isBusy={isBusy}
          onCancel={onClose}
          onConfirm={confirm}
        >
          {t('resource.import')}
        </ConfirmButtons>
      }
    >
      <PropertyRow label={t(`resource.${kind}.sourcePath`)} isStacked>
        <Input
          value={path}
          placeholder={t(`resource.${kind}.sourcePathPlaceholder`)}
          onChange={({ target }) => setPath(target.value)}
        />
        <button type="button" className="btn" disabled={isBusy} onClick={browse}>
          {t('resource.browse')}
        </button>
      </PropertyRow>
      {error && (
        <p role="alert" className="error">
          {error}
        </p>
      )}
    </DialogFrame>
  );
}
