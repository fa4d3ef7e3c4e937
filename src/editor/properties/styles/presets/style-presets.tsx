import { BookmarkPlus, Palette } from 'lucide-react';
import { useEffect, useState } from 'react';
import { errorText } from '../../../../base/error-text.ts';
import type { StylePreset, StylePresetResult } from '../../../../bridge/style-preset-operations.ts';
import type { StyleChange } from '../../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { IconButton } from '../../../controls/icon-button.tsx';
import { useKeptState } from '../../../controls/use-kept-state.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { host } from '../../../state/ask-host.ts';
import { hostApi } from '../../../state/host-api.ts';
import { SavePresetWindow } from './save-preset-window.tsx';
import { StylePresetGallery } from './style-preset-gallery.tsx';
import './style-presets.css';

export interface StylePresetsProps {
  readonly widget: WidgetNode;
  /** Gets the widget's whole new list. */
  readonly onChange: (changes: readonly StyleChange[]) => void;
}

/** Puts a ready-made style on the widget, or keeps the widget's own for others. */
export function StylePresets({ widget, onChange }: StylePresetsProps) {
  const t = useTexts();
  const [open, setOpen] = useState<'gallery' | 'save'>();
  const [isOverwriting, setIsOverwriting] = useState(false);
  // Another widget that is selected takes the window away.
  const [name, setName] = useKeptState('name of the style preset', '');
  const [error, setError] = useState('');
  const [saved, setSaved] = useSavedPresets();
  const { type: widgetType, styleChanges = [] } = widget;

  const show = (window: typeof open) => {
    setError('');
    setOpen(window);
  };
  /** The answer holds the list as it is now, also after a failure. */
  const change = async (ask: () => Promise<StylePresetResult>): Promise<boolean> => {
    try {
      const answer = await ask();
      setSaved(answer.presets);
      setError(answer.success ? '' : answer.error);
      return answer.success;
    } catch (failure) {
      setError(errorText(failure));
      return false;
    }
  };
  const save = async () => {
    const preset = { name, widgetType, changes: styleChanges };
    if (!(await change(() => host().stylePresetSave(preset)))) return;
    setName('');
    setOpen(undefined);
  };

  return (
    <div className="style-presets">
      <button type="button" className="btn" onClick={() => show('gallery')}>
        <Palette size={14} />
        {t('properties.stylePreset.morePresets')}
      </button>
      <IconButton
        label={t('properties.stylePreset.saveCurrent')}
        disabled={styleChanges.length === 0}
        onClick={() => show('save')}
      >
        <BookmarkPlus size={16} />
      </IconButton>
      {open === 'gallery' && (
        <StylePresetGallery
          widget={widget}
          saved={saved.filter((preset) => ['*', widgetType].includes(preset.widgetType))}
          isOverwriting={isOverwriting}
          onOverwriting={setIsOverwriting}
          error={error}
          onApply={(changes) => {
            onChange(changes);
            setOpen(undefined);
          }}
          onDelete={(id) => void change(() => host().stylePresetDelete({ id }))}
          onClose={() => setOpen(undefined)}
        />
      )}
      {open === 'save' && (
        <SavePresetWindow
          widget={widget}
          name={name}
          onName={setName}
          error={error}
          onSave={() => void save()}
          onClose={() => setOpen(undefined)}
        />
      )}
    </div>
  );
}

function useSavedPresets() {
  const [saved, setSaved] = useState<readonly StylePreset[]>([]);
  useEffect(() => {
    let isGone = false;
    hostApi()
      ?.stylePresetList()
      .then((presets) => isGone || setSaved(presets))
      // Without a list there is nothing to offer but what comes with the tool.
      .catch(() => {});
    return () => {
      isGone = true;
    };
  }, []);
  return [saved, setSaved] as const;
}
