import { useState } from 'react';
import { clampValue } from '../../../base/clamp-value.ts';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { design } from '../../state/design-store.ts';
import { ConvertWindow } from './convert-window.tsx';
import { useDialogWork } from './use-dialog-work.ts';

export interface FontConvertDialogProps {
  readonly open: boolean;
  readonly projectDir: string;
  readonly fonts: readonly ResourceFile[];
  readonly onClose: () => void;
}

const defaultSize = 16;
const largestSize = 128;

/**
 * Makes a bitmap font for LVGL from a font file of the project. No button of the editor opens this yet.
 */
export function FontConvertDialog({ open, projectDir, fonts, onClose }: FontConvertDialogProps) {
  const t = useTexts();
  const { isBusy, error, run } = useDialogWork();
  const [font, setFont] = useState('');
  const [size, setSize] = useState(defaultSize);
  const [isSizeRefused, setIsSizeRefused] = useState(false);
  const [text, setText] = useState('');
  const [wasOpen, setWasOpen] = useState(open);
  if (open !== wasOpen) {
    setWasOpen(open);
    setIsSizeRefused(false);
  }
  const typeSize = (typed: string) => {
    const number = Math.trunc(Number(typed)) || defaultSize;
    const next = clampValue(number, 1, largestSize);
    setSize(next);
    setIsSizeRefused(String(next) !== typed.trim());
  };
  const confirm = () =>
    run(async () => {
      const request = { projectDir, relativePath: font, size, symbols: text.trim() || undefined };
      const answer = await askHost((api) => api.fontGenerate(request));
      if (!answer.success) return answer.error || t('resource.convertFailed');
      design.addLog(t('logs.font.generated', { name: answer.cFileName }));
      onClose();
      return '';
    });
  return (
    <ConvertWindow
      open={open}
      title={t('resource.font.convertDialogTitle')}
      initialWidth={400}
      initialHeight={360}
      minWidth={340}
      minHeight={280}
      isBusy={isBusy}
      isReady={font !== ''}
      error={error}
      onConfirm={confirm}
      onClose={onClose}
    >
      <PropertyRow label={t('resource.font.selectFont')}>
        <Select
          value={font}
          options={fonts.map(({ relativePath, name }) => ({ value: relativePath, label: name }))}
          onChange={setFont}
        />
      </PropertyRow>
      <PropertyRow label={t('resource.font.size')}>
        <Input
          type="number"
          min={1}
          max={largestSize}
          value={size}
          aria-invalid={isSizeRefused}
          onChange={({ target }) => typeSize(target.value)}
        />
      </PropertyRow>
      {isSizeRefused && (
        <p role="alert" className="error">
          {t('resource.font.sizeRange')}
        </p>
      )}
      <PropertyRow label={t('resource.font.text')}>
        <textarea
          className="field area"
          rows={3}
          aria-label={t('resource.font.text')}
          placeholder={t('resource.font.textPlaceholder')}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
      </PropertyRow>
      <p className="hint">{t('resource.font.textWarning')}</p>
    </ConvertWindow>
  );
}
