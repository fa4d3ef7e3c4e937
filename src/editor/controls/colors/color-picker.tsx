import { useState } from 'react';
import { HexColorPicker } from 'react-colorful';
import { channelsOf, colorOfChannels } from '../../../model/styles/color-channels.ts';
import { useTexts } from '../../i18n/texts.ts';
import { NumberInput } from '../number-inputs.tsx';
import { type ColorGradient, paintCss } from './color-gradient.ts';
import { BasicColors, CustomColors } from './color-swatches.tsx';
import { opacityPercent } from './color-values.ts';
import { type GradientEnd, GradientSettings, GradientSwitch } from './gradient-settings.tsx';
import { HexInput } from './hex-input.tsx';
import { OpacityBar } from './opacity-bar.tsx';
import './color-picker.css';

/** What is chosen in the window of a colour field. */
export interface ColorDraft {
  readonly color: string;
  readonly opacity: number;
  /** Absent where a gradient can't be drawn. */
  readonly gradient?: ColorGradient;
}

export interface ColorPickerProps {
  readonly draft: ColorDraft;
  /** What is set so far, for comparison. */
  readonly present: ColorDraft;
  readonly onChange: (patch: Partial<ColorDraft>) => void;
}

export function ColorPicker({ draft, present, onChange }: ColorPickerProps) {
  const t = useTexts();
  const { color, opacity, gradient } = draft;
  const [end, setEnd] = useState<GradientEnd>('start');
  const edited = gradient && end === 'end' ? gradient.color : color;

  const setGradient = (patch: Partial<ColorGradient>) =>
    gradient && onChange({ gradient: { ...gradient, ...patch } });
  // What is transparent altogether would stay so, whatever colour it gets.
  const setColor = (chosen: string) => onChange({ color: chosen, opacity: opacity || 255 });
  const choose = (chosen: string) =>
    end === 'end' ? setGradient({ color: chosen }) : setColor(chosen);
  return (
    <div className="color-picker">
      <div className="fading">
        {gradient && (
          <GradientSwitch
            gradient={gradient}
            onChange={(patch) => {
              setEnd('start');
              setGradient(patch);
            }}
          />
        )}
        {/* It remembers the hue that black, white and the greys don't have. */}
        <HexColorPicker color={edited} onChange={(chosen) => choose(chosen.toUpperCase())} />
        <OpacityBar
          aria-label={t('colorPicker.opacity')}
          color={color}
          value={opacity}
          onChange={(opacity) => onChange({ opacity })}
          disabled={end === 'end'}
        />
        <div className="color-numbers">
          <HexInput
            data-first-field
            ref={selectText}
            aria-label={t('event.styleLabels.color')}
            color={edited}
            onChange={choose}
          />
          {['R', 'G', 'B'].map((letter, index) => (
            <ByteInput
              key={letter}
              letter={letter}
              value={channelsOf(edited)[index] ?? 0}
              onChange={(value) => choose(colorOfChannels(channelsOf(edited).with(index, value)))}
            />
          ))}
          <ByteInput
            letter="A"
            value={opacity}
            onChange={(opacity) => onChange({ opacity })}
            disabled={end === 'end'}
          />
        </div>
        {gradient && gradient.dir !== 'NONE' && (
          <GradientSettings
            startColor={color}
            onStartColorChange={setColor}
            gradient={gradient}
            onChange={setGradient}
            end={end}
            onEndChange={setEnd}
          />
        )}
        <ColorComparison present={present} draft={draft} />
      </div>
      <div className="fading">
        <BasicColors chosen={edited} onChoose={choose} />
        <CustomColors
          chosen={end === 'start' ? draft : undefined}
          onChoose={(custom) => (end === 'end' ? choose(custom.color) : onChange(custom))}
        />
      </div>
    </div>
  );
}

/** The first key begins another colour. The focus is left to the window, which gives it back. */
const selectText = (field: HTMLInputElement | null): void => field?.setSelectionRange(0, -1);

interface ByteInputProps {
  readonly letter: string;
  readonly value: number;
  readonly onChange: (value: number) => void;
  readonly disabled?: boolean;
}

function ByteInput({ onChange, ...props }: ByteInputProps) {
  return (
    <NumberInput {...props} min={0} max={255} onChange={(value) => onChange(Math.round(value))} />
  );
}

interface ColorComparisonProps {
  readonly present: ColorDraft;
  readonly draft: ColorDraft;
}

function ColorComparison({ present, draft }: ColorComparisonProps) {
  const t = useTexts();
  return (
    <div className="color-comparison">
      <Sample label={t('colorPicker.current')} shown={present} />
      <span aria-hidden>→</span>
      <Sample label={t('colorPicker.new')} shown={draft} />
    </div>
  );
}

function Sample({ label, shown }: { readonly label: string; readonly shown: ColorDraft }) {
  const t = useTexts();
  const { color, opacity, gradient } = shown;
  return (
    <figure>
      <div className="color-sample">
        <div style={paintCss(color, opacity, gradient)} />
      </div>
      <figcaption className="hint">
        {label} · {t('colorPicker.opacityValue', { value: opacityPercent(opacity) })}
      </figcaption>
    </figure>
  );
}
