import { Trash2 } from 'lucide-react';
import type { ReactNode } from 'react';
import type { StylePreset } from '../../../../bridge/style-preset-operations.ts';
import type { StyleChange } from '../../../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../../../model/styles/style-rules.ts';
import { withDefaultTypography } from '../../../../model/typographies/default-typography.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { ChoiceButtons } from '../../../controls/choice-buttons.tsx';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { IconButton } from '../../../controls/icon-button.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { useDesign } from '../../../state/use-design.ts';
import { builtinStylePresets } from './builtin-style-presets.ts';
import { filterPresetChanges, withKnownTypographies } from './preset-changes.ts';
import { StylePresetPreview } from './style-preset-preview.tsx';

export interface StylePresetGalleryProps {
  readonly widget: WidgetNode;
  /** The user's own presets for this type of widget. */
  readonly saved: readonly StylePreset[];
  /** A preset takes the place of the widget's whole style, instead of being laid over it. */
  readonly isOverwriting: boolean;
  readonly onOverwriting: (isOverwriting: boolean) => void;
  readonly error: string;
  /** Gets the widget's whole new list. */
  readonly onApply: (changes: readonly StyleChange[]) => void;
  readonly onDelete: (id: string) => void;
  readonly onClose: () => void;
}

/** Each preset as the widget would look with it. */
export function StylePresetGallery(props: StylePresetGalleryProps) {
  const { widget, saved, isOverwriting, onOverwriting, error, onApply, onDelete, onClose } = props;
  const t = useTexts();
  const typographies = withDefaultTypography(useDesign((state) => state.kzProject?.typographies));
  const builtin = builtinStylePresets.filter(({ widgetType }) =>
    ['*', widget.type].includes(widgetType),
  );
  const cardOf = (label: string, presetChanges: readonly StyleChange[]) => {
    const fitting = filterPresetChanges(widget.type, presetChanges);
    const changes = withKnownTypographies(fitting, typographies);
    return {
      ...{ widget, label, changes },
      onApply: () =>
        onApply(isOverwriting ? changes : mergeStyleChanges(widget.styleChanges ?? [], changes)),
    };
  };
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('properties.stylePreset.galleryTitle')}
      initialWidth={680}
      initialHeight={620}
      minWidth={560}
      minHeight={420}
    >
      <div className="preset-mode">
        <span className="muted">{t('properties.stylePreset.applyMode')}</span>
        <ChoiceButtons
          value={isOverwriting ? 'overwrite' : 'merge'}
          options={[
            { value: 'merge', label: t('properties.stylePreset.merge') },
            { value: 'overwrite', label: t('properties.stylePreset.overwrite') },
          ]}
          onChange={(mode) => onOverwriting(mode === 'overwrite')}
        />
      </div>
      <PresetGroup
        caption={t('properties.stylePreset.builtin')}
        emptyText={t('properties.stylePreset.empty')}
      >
        {builtin.map(({ name, changes }) => (
          <PresetCard
            key={name}
            {...cardOf(t(`properties.stylePreset.builtinNames.${name}`), changes)}
          />
        ))}
      </PresetGroup>
      <PresetGroup
        caption={t('properties.stylePreset.mine')}
        emptyText={t('properties.stylePreset.emptyMine')}
      >
        {saved.map(({ id, name, changes }) => (
          <PresetCard key={id} {...cardOf(name, changes)} onDelete={() => onDelete(id)} />
        ))}
      </PresetGroup>
      {error && <p className="error">{error}</p>}
    </DialogWindow>
  );
}

interface PresetGroupProps {
  readonly caption: string;
  readonly emptyText: string;
  readonly children: readonly ReactNode[];
}

function PresetGroup({ caption, emptyText, children }: PresetGroupProps) {
  return (
    <section className="preset-group">
      <h3>{caption}</h3>
      {children.length > 0 ? <ul>{children}</ul> : <p className="muted">{emptyText}</p>}
    </section>
  );
}

interface PresetCardProps {
  readonly widget: WidgetNode;
  readonly label: string;
  readonly changes: readonly StyleChange[];
  readonly onApply: () => void;
  readonly onDelete?: () => void;
}

function PresetCard({ widget, label, changes, onApply, onDelete }: PresetCardProps) {
  const t = useTexts();
  return (
    <li className="preset-card">
      <button type="button" title={label} onClick={onApply}>
        <StylePresetPreview widget={widget} styleChanges={changes} width={190} height={90} />
        <span className="cut">{label}</span>
      </button>
      {onDelete && (
        <IconButton
          label={t('properties.stylePreset.delete')}
          className="small danger"
          onClick={onDelete}
        >
          <Trash2 size={14} />
        </IconButton>
      )}
    </li>
  );
}
