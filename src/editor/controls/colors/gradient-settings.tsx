import { useTexts } from '../../i18n/texts.ts';
import { useEditorProfile } from '../../preview/editor-profiles.ts';
import { ChoiceButtons } from '../choice-buttons.tsx';
import { PropertyRow } from '../property-row.tsx';
import { SliderInput } from '../slider-input.tsx';
import { OnOffSwitch } from '../switches.tsx';
import type { ColorGradient } from './color-gradient.ts';
import { HexInput } from './hex-input.tsx';

const defaultMainStop = 128;
const defaultGradStop = 255;

interface GradientProps {
  readonly gradient: ColorGradient;
  readonly onChange: (patch: Partial<ColorGradient>) => void;
}

/** Switched off, a gradient keeps its colour and the rest for the next time. */
export function GradientSwitch({ gradient, onChange }: GradientProps) {
  const t = useTexts();
  const { mainStop = defaultMainStop, gradStop = defaultGradStop } = gradient;
  return (
    <div className="color-caption">
      <h3>{t('colorPicker.gradientSettings')}</h3>
      <OnOffSwitch
        ariaLabel={t('colorPicker.toggleGradient')}
        checked={gradient.dir !== 'NONE'}
        onCheckedChange={(isOn) =>
          onChange(isOn ? { dir: 'HOR', mainStop, gradStop } : { dir: 'NONE' })
        }
      />
    </div>
  );
}

/** Which of its two colours is being chosen. */
export type GradientEnd = 'start' | 'end';

export interface GradientSettingsProps extends GradientProps {
  readonly startColor: string;
  readonly onStartColorChange: (color: string) => void;
  readonly end: GradientEnd;
  readonly onEndChange: (end: GradientEnd) => void;
}

export function GradientSettings({
  startColor,
  onStartColorChange,
  gradient,
  onChange,
  end,
  onEndChange,
}: GradientSettingsProps) {
  const t = useTexts();
  const { dir, color: endColor, mainStop = 0, gradStop = defaultGradStop } = gradient;
  const hasDither = !useEditorProfile().style?.hiddenProps.includes('bg_dither_mode');
  return (
    <div className="gradient-settings">
      <div className="gradient-ends">
        <EndColor
          label={t('colorPicker.startColor')}
          color={startColor}
          onChange={onStartColorChange}
          isChosen={end === 'start'}
          onChoose={() => onEndChange('start')}
        />
        <EndColor
          label={t('colorPicker.endColor')}
          color={endColor}
          onChange={(color) => onChange({ color })}
          isChosen={end === 'end'}
          onChoose={() => onEndChange('end')}
        />
      </div>
      <PropertyRow label={t('properties.direction')}>
        <ChoiceButtons
          value={dir}
          onChange={(dir) => onChange({ dir })}
          options={[
            { value: 'HOR', label: t('colorPicker.horizontal') },
            { value: 'VER', label: t('colorPicker.vertical') },
          ]}
        />
      </PropertyRow>
      <PropertyRow label={t('colorPicker.gradientMainStop')}>
        <StopSlider value={mainStop} onChange={(mainStop) => onChange({ mainStop })} />
      </PropertyRow>
      <PropertyRow label={t('colorPicker.gradientStop')}>
        <StopSlider value={gradStop} onChange={(gradStop) => onChange({ gradStop })} />
      </PropertyRow>
      {hasDither && (
        <PropertyRow label={t('colorPicker.gradientDither')}>
          <ChoiceButtons
            value={gradient.dither ?? 'NONE'}
            onChange={(dither) => onChange({ dither })}
            options={(['NONE', 'ORDERED', 'ERR_DIFF'] as const).map((value) => ({
              value,
              label: t(`colorPicker.dither.${value}`),
            }))}
          />
        </PropertyRow>
      )}
    </div>
  );
}

interface EndColorProps {
  readonly label: string;
  readonly color: string;
  readonly onChange: (color: string) => void;
  /** The rest of the picker edits this colour. */
  readonly isChosen: boolean;
  readonly onChoose: () => void;
}

function EndColor({ label, color, onChange, isChosen, onChoose }: EndColorProps) {
  return (
    <div className="gradient-end" onFocus={onChoose}>
      <button type="button" className="btn small" aria-pressed={isChosen} onClick={onChoose}>
        {label}
      </button>
      <input
        type="color"
        aria-label={label}
        value={color.toLowerCase()}
        onChange={({ target }) => onChange(target.value.toUpperCase())}
      />
      <HexInput aria-label={label} color={color} onChange={onChange} />
    </div>
  );
}

interface StopSliderProps {
  readonly value: number;
  readonly onChange: (value: number) => void;
}

function StopSlider(props: StopSliderProps) {
  return <SliderInput {...props} from={0} to={255} min={0} max={255} />;
}
