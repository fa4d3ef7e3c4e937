import { Check } from 'lucide-react';
import { type FocusEvent, useState } from 'react';
import { IconButton } from '../../controls/icon-button.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { canvasZoomMax, canvasZoomMin, canvasZoomStep } from '../../state/canvas-zoom.ts';

export interface CustomZoomProps {
  readonly zoom: number;
  readonly onChoose: (percent: number) => void;
}

/** Takes any zoom that the canvas can have. */
export function CustomZoom({ zoom, onChoose }: CustomZoomProps) {
  const t = useTexts();
  const [text, setText] = useState(String(zoom));
  const apply = () => {
    const percent = Number.parseInt(text, 10);
    if (Number.isNaN(percent)) setText(String(zoom));
    else onChoose(percent);
  };
  const applyWhenLeft = ({ currentTarget, relatedTarget }: FocusEvent) => {
    // Who goes on to a preset wants that one.
    if (!currentTarget.parentElement?.contains(relatedTarget)) apply();
  };
  return (
    <div className="custom-zoom" onBlur={applyWhenLeft}>
      <Input
        type="number"
        aria-label={t('toolbar.zoomCustom')}
        min={canvasZoomMin}
        max={canvasZoomMax}
        step={canvasZoomStep}
        autoFocus
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={(press) => {
          if (press.key !== 'Enter') return;
          // The same press would open the presets again.
          press.preventDefault();
          apply();
        }}
      />
      %
      <IconButton label={t('common.confirm')} onClick={apply}>
        <Check size={16} />
      </IconButton>
    </div>
  );
}
