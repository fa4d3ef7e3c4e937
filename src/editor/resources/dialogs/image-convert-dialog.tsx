import { useState } from 'react';
import { toggled } from '../../../base/lists.ts';
import { canceled } from '../../../bridge/host-result.ts';
import type { ImageConvertRequest, ResourceFile } from '../../../bridge/image-operations.ts';
import { askToOverwrite } from '../../controls/overwrite-dialog.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { design } from '../../state/design-store.ts';
import { ConvertWindow } from './convert-window.tsx';
import { OptionRadioGroup } from './option-radio-group.tsx';
import { useDialogWork } from './use-dialog-work.ts';

export interface ImageConvertDialogProps {
  readonly open: boolean;
  readonly projectDir: string;
  /** Below assets/images. */
  readonly path: string;
  /** Can go into the same C file. */
  readonly others: readonly ResourceFile[];
  readonly onClose: () => void;
}

type Options = Pick<ImageConvertRequest, 'exportFormat' | 'binaryFormat' | 'imageColorFormat'>;

const exportFormats = ['C', 'BIN'] as const;
const binaryFormats = ['ARGB8565', 'ARGB8888'] as const;
const exportColorFormats = ['TRUE_COLOR_ALPHA', 'TRUE_COLOR'] as const;

/**
 * Writes an image for LVGL to a folder outside the project. No button of the editor opens this yet.
 */
export function ImageConvertDialog(props: ImageConvertDialogProps) {
  const { open, projectDir, path, others, onClose } = props;
  const t = useTexts();
  const { isBusy, error, run } = useDialogWork();
  const [exportDir, setExportDir] = useState('');
  const [options, setOptions] = useState<Options>({
    exportFormat: 'C',
    binaryFormat: 'ARGB8888',
    imageColorFormat: 'TRUE_COLOR_ALPHA',
  });
  const [isMerging, setIsMerging] = useState(false);
  const [merged, setMerged] = useState<ReadonlySet<string>>(new Set());
  const change = (patch: Partial<Options>) => setOptions({ ...options, ...patch });
  const canMerge = options.exportFormat === 'C';
  const browse = () =>
    run(async () => {
      const choice = await askHost(async (api) => ({
        success: true,
        folder: await api.selectFolder(),
      }));
      if (!choice.success) return choice.error;
      if (choice.folder) setExportDir(choice.folder);
      return '';
    });
  const confirm = () =>
    run(async () => {
      const mergeWith = canMerge && isMerging && merged.size > 0 ? [...merged] : undefined;
      const request = { projectDir, relativePath: path, exportDir: exportDir.trim(), ...options };
      const answer = await askHost((api) =>
        askToOverwrite((overwrite) => api.imageConvert({ ...request, mergeWith, overwrite })),
      );
      if (answer === canceled) return '';
      if (!answer.success) return answer.error || t('resource.convertFailed');
      design.addLog(t('logs.image.converted', { name: path }));
      onClose();
      return '';
    });
  return (
    <ConvertWindow
      open={open}
      title={t('resource.image.convertDialogTitle')}
      initialWidth={380}
      initialHeight={420}
      minWidth={320}
      minHeight={350}
      isBusy={isBusy}
      isReady={exportDir.trim() !== ''}
      error={error}
      onConfirm={confirm}
      onClose={onClose}
    >
      <PropertyRow label={t('resource.image.exportDir')} isStacked>
        <Input value={exportDir} onChange={({ target }) => setExportDir(target.value)} />
        <button type="button" className="btn" disabled={isBusy} onClick={browse}>
          {t('resource.browse')}
        </button>
      </PropertyRow>
      <OptionRadioGroup
        label={t('resource.image.exportFormat')}
        value={options.exportFormat}
        options={exportFormats.map((value) => ({ value, label: value }))}
        disabled={isBusy}
        onChange={(exportFormat) => change({ exportFormat })}
      />
      <OptionRadioGroup
        label={t('resource.image.binaryFormat')}
        value={options.binaryFormat}
        options={binaryFormats.map((value) => ({ value, label: value }))}
        disabled={isBusy}
        onChange={(binaryFormat) => change({ binaryFormat })}
      />
      <OptionRadioGroup
        label={t('resource.image.imageFormat')}
        value={options.imageColorFormat}
        options={exportColorFormats.map((value) => ({ value, label: `CF_${value}` }))}
        disabled={isBusy}
        onChange={(imageColorFormat) => change({ imageColorFormat })}
      />
      <label className="check">
        <input
          type="checkbox"
          checked={canMerge && isMerging}
          disabled={isBusy || !canMerge}
          onChange={({ target }) => setIsMerging(target.checked)}
        />
        {t('resource.image.mergeImages')}
      </label>
      {canMerge && isMerging && <p className="hint">{t('resource.image.mergeHint')}</p>}
      {canMerge &&
        isMerging &&
        others.map(({ relativePath, name }) => (
          <label key={relativePath} className="check">
            <input
              type="checkbox"
              checked={merged.has(relativePath)}
              onChange={() => setMerged(toggled(merged, relativePath))}
            />
            {name}
          </label>
        ))}
    </ConvertWindow>
  );
}
