import { LoaderCircle } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { useDisplaySize } from '../use-display-size.ts';
import { devicePreview, useDevicePreview } from './device-preview.ts';

/** The design as LVGL draws it. What overhangs the display is drawn beside it. */
export function DeviceFrame() {
  const { width, height, marginLeft, marginTop } = useDevicePreview((preview) => preview.layout);
  const display = useDisplaySize();
  const surface = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    const paint = ({ picture }: { readonly picture?: ImageData }) => {
      const { current: canvas } = surface;
      if (!canvas || !picture) return;
      // Setting its size clears it.
      if (canvas.width !== picture.width) canvas.width = picture.width;
      if (canvas.height !== picture.height) canvas.height = picture.height;
      canvas.getContext('2d')?.putImageData(picture, 0, 0);
    };
    paint(devicePreview.getState());
    return devicePreview.subscribe((preview, previous) => {
      if (preview.picture !== previous.picture) paint(preview);
    });
  }, []);
  return (
    <canvas
      ref={surface}
      className="device-frame"
      data-device-frame=""
      style={{
        left: -marginLeft,
        top: -marginTop,
        width: width || display.w,
        height: height || display.h,
      }}
    />
  );
}

/** Over the stage, until there is a first picture. */
export function DeviceVeil() {
  const t = useTexts();
  const status = useDevicePreview((preview) => preview.status);
  const hasPicture = useDevicePreview((preview) => preview.picture !== undefined);
  const isFailed = status === 'error';
  const reason = useFailureReason();
  if (hasPicture || status === 'idle') return null;
  return (
    <div className="device-veil">
      {!isFailed && <LoaderCircle className="spinning" size={20} />}
      <span>{t(`canvas.previewStatus.${isFailed ? 'error' : 'firstBuild'}`)}</span>
      {isFailed && <small>{reason}</small>}
    </div>
  );
}

/** Why the picture may be an old one. Stays in sight when the stage's corner is not. */
export function DeviceBadge() {
  const t = useTexts();
  const isFailed = useDevicePreview((preview) => preview.status === 'error');
  const isBehind = useDevicePreview((preview) => preview.isBehind);
  const hasPicture = useDevicePreview((preview) => preview.picture !== undefined);
  const reason = useFailureReason();
  if (isFailed) {
    return (
      <span className="device-badge" title={reason}>
        {t('canvas.previewStatus.error')}
      </span>
    );
  }
  if (!hasPicture || !isBehind) return null;
  return <span className="device-badge waiting">{t('canvas.previewStatus.behind')}</span>;
}

function useFailureReason(): string {
  const t = useTexts();
  const error = useDevicePreview((preview) => preview.error);
  const cause = useDevicePreview((preview) => preview.cause);
  return cause ? t(`canvas.previewStatus.${cause}`) : tellingLines(error);
}

/** What a compiler says begins with much that is no error. All of it is in the log. */
function tellingLines(error = ''): string {
  const lines = error.split('\n');
  const errors = lines.filter((line) => / error: |undefined reference/.test(line));
  return (errors.length > 0 ? errors : lines).slice(0, 3).join('\n').slice(0, 400);
}
