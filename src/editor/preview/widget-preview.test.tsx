import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { aProject, aWidget } from '../../testing/records.ts';
import { designStore } from '../state/design-store.ts';
import { WidgetPreview } from './widget-preview.tsx';

test('a widget that the LVGL of the project lacks is a gap with its name', () => {
  const drawFor = (lvglVersion: string) => {
    designStore.run((design) => ({ ...design, kzProject: aProject({ lvglVersion }) }));
    return renderToStaticMarkup(<WidgetPreview widget={aWidget('lv_meter')} />);
  };
  expect(drawFor('v8.3.11')).not.toContain('lv_meter');
  expect(drawFor('v9.6.0')).toContain('>lv_meter<');
});
