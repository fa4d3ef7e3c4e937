import { Check } from 'lucide-react';
import { type FocusEvent, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { IconButton } from '../../controls/icon-button.tsx';
import { isEnter, isEscape } from '../../controls/pressed-key.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { canvasZoomMax, canvasZoomMin, canvasZoomStep } from '../../state/canvas-zoom.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';

const zoomPresets = [50, 75, 100, 125, 150, 200] as const;

/** Long enough to reach the presets over the gap beside the button. */
const hideDelayMs = 120;

/** The zoom, and what the pointer finds when it comes near it. */
export function ZoomPicker() {
  const t = useTexts();
  const zoom = useDesign((state) => state.canvasZoom);
  const [isOpen, setIsOpen] = useState(false);
  const [isCustom, setIsCustom] = useState(false);
  const readout = useRef<HTMLButtonElement>(null);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(hiding.current), []);

  const show = () => {
    clearTimeout(hiding.current);
    setIsOpen(true);
  };
  const hide = () => {
    const isInside = readout.current?.parentElement?.contains(document.activeElement);
    // A field that is left while it is still there would apply its zoom.
    flushSync(() => {
      setIsOpen(false);
      setIsCustom(false);
    });
    if (isInside) readout.current?.focus();
  };
  const choose = (percent: number) => {
    hide();
    design.setCanvasZoom(percent);
  };
  const hideLater = () => {
    // Whoever types a zoom needs no pointer there.
    if (!isCustom) hiding.current = setTimeout(hide, hideDelayMs);
  };
  const hideWhenLeft = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) hide();
  };
  return (
    <div
      className="zoom"
      // Whoever drags a widget past it wants to see the canvas.
      onPointerEnter={({ buttons }) => buttons === 0 && show()}
      onPointerLeave={hideLater}
      onBlur={hideWhenLeft}
      onKeyDown={(press) => isEscape(press) && hide()}
    >
      <button
        ref={readout}
        type="button"
        className="btn ghost"
        title={t('toolbar.zoom')}
        onClick={show}
      >
        {zoom}%
      </button>
      {isOpen && (
        <div className="popup zoom-popup">
          {zoomPresets.map((percent) => (
            <button
              key={percent}
              type="button"
              className="popup-item"
              aria-pressed={percent === zoom}
              onClick={() => choose(percent)}
            >
              {percent}%
            </button>
          ))}
          {isCustom ? (
            <CustomZoom zoom={zoom} onChoose={choose} />
          ) : (
            <button type="button" className="popup-item" onClick={() => setIsCustom(true)}>
              {t('toolbar.zoomCustom')}
            </button>
          )}
        </div>
      )}
    </div>
  );
}

interface CustomZoomProps {
  readonly zoom: number;
  readonly onChoose: (percent: number) => void;
}

/** Takes any zoom that the canvas can have. */
function CustomZoom({ zoom, onChoose }: CustomZoomProps) {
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
          if (!isEnter(press)) return;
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
