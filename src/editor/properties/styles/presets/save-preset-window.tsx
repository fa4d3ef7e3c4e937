import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { ConfirmButtons } from '../../../controls/confirm-buttons.tsx';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { isEnter } from '../../../controls/pressed-key.ts';
import { Input } from '../../../controls/text-fields.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { StylePresetPreview } from './style-preset-preview.tsx';

export interface SavePresetWindowProps {
  readonly widget: WidgetNode;
  readonly name: string;
  readonly onName: (name: string) => void;
  readonly error: string;
  readonly onSave: () => void;
  readonly onClose: () => void;
}

/** Asks for the name under which the widget's style is kept. */
export function SavePresetWindow(props: SavePresetWindowProps) {
  const { widget, name, onName, error, onSave, onClose } = props;
  const t = useTexts();
  const { type, styleChanges = [] } = widget;
  const canSave = name.trim() !== '';
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('properties.stylePreset.saveTitle')}
      initialWidth={420}
      initialHeight={400}
      minWidth={380}
      minHeight={360}
      footer={
        <ConfirmButtons onCancel={onClose} onConfirm={onSave} canConfirm={canSave}>
          {t('common.save')}
        </ConfirmButtons>
      }
    >
      <div className="preset-current">
        <div className="preset-current-title">
          <span>{t('properties.stylePreset.currentStyle')}</span>
          <code>{type}</code>
        </div>
        <StylePresetPreview widget={widget} styleChanges={styleChanges} width={360} height={150} />
      </div>
      <p className="muted">
        {t('properties.stylePreset.saveDescription', { count: styleChanges.length })}
      </p>
      <Input
        aria-label={t('properties.stylePreset.namePlaceholder')}
        placeholder={t('properties.stylePreset.namePlaceholder')}
        value={name}
        onChange={(event) => onName(event.target.value)}
        onKeyDown={(press) => {
          if (isEnter(press) && canSave) onSave();
        }}
      />
      {error && <p className="error">{error}</p>}
    </DialogWindow>
  );
}
