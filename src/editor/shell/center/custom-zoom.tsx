import { Check } from 'lucide-react';
import { type FocusEvent, type KeyboardEvent, useState } from 'react';
import { IconButton } from '../../controls/icon-button.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface CustomZoomProps {
  readonly zoom: number;
  readonly onChoose: (percent: number) => void;
  readonly onCancel: () => void;
}

/** Takes any zoom that the canvas can have. */
export function CustomZoom({ zoom, onChoose, onCancel }: CustomZoomProps) {
  const t = useTexts();
  const [text, setText] = useState(String(zoom));
  const apply = () => {
    const percent = Number.parseInt(text, 10);
    if (Number.isNaN(percent)) setText(String(zoom));
    else onChoose(percent);
  };
  const handleKey = ({ key }: KeyboardEvent) => {
    if (key === 'Enter') apply();
    if (key === 'Escape') onCancel();
  };
  const applyWhenLeft = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) apply();
  };
  return (
    <div className="custom-zoom" onBlur={applyWhenLeft}>
      <Input
        type="number"
        aria-label={t('toolbar.zoomCustom')}
        min={25}
        max={400}
        step={10}
        autoFocus
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={handleKey}
      />
      %
      <IconButton label={t('common.confirm')} onClick={apply}>
        <Check size={16} />
      </IconButton>
    </div>
  );
}
