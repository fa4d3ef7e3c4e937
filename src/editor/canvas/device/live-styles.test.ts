import { expect, test, vi } from 'vitest';
import type { PreviewStyle } from '../../../bridge/preview-operations.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aStyle, aWidget } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import { followStylePreviews } from './live-styles.ts';

test('on the device as well, a widget gets back all that was only tried out', () => {
  const shown = new Map<string, unknown>();
  const previewSetStyle = async (style: PreviewStyle) =>
    shown.set(style.property, 'color' in style ? style.color : 'theme');
  vi.stubGlobal('api', { previewSetStyle });
  const styleChanges = [
    aStyle('main', 'bg_color', '#000001'),
    aStyle('main', 'bg_grad_dir', 'VER'),
  ];
  const { state } = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok', styleChanges })] });
  designStore.run(() => state);
  const end = followStylePreviews(vi.fn());
  const tryOut = (...changes: typeof styleChanges) =>
    design.setStylePreview({ widgetId: 'ok', changes });

  tryOut(aStyle('main', 'bg_color', '#000002'), aStyle('main', 'bg_grad_dir', 'HOR'));
  expect([...shown]).toEqual([['bg_color', 2]]);
  tryOut(aStyle('main', 'border_color', '#000003'));
  expect([...shown]).toEqual([
    ['bg_color', 1],
    ['border_color', 3],
  ]);
  design.setStylePreview(null);
  expect([...shown]).toEqual([
    ['bg_color', 1],
    ['border_color', 'theme'],
  ]);
  end();
});
