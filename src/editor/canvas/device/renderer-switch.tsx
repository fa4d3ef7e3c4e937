import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useIsDevicePreview } from './device-preview.ts';

/** Who draws the design: the page, or LVGL itself. */
export function RendererSwitch() {
  const t = useTexts();
  const isDevice = useIsDevicePreview();
  const name = t(isDevice ? 'canvas.renderer.dll' : 'canvas.renderer.css');
  return (
    <button
      type="button"
      className="renderer-switch"
      title={t('canvas.renderer.switchHint')}
      onClick={() => design.setCanvasRenderer(isDevice ? 'css' : 'dll')}
    >
      {`${t('canvas.renderer.title')}：${name}`}
    </button>
  );
}
