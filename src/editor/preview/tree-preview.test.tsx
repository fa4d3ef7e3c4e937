/*
 * Renders a label that lies two objects deep to static markup and reads the pixel size of its
 * text. The project goes into the shared design store first, because the widgets look up their
 * typographies there. The expectations then start without any font and add one source after
 * another to see which wins.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { defaultPresetFont } from '../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aProject, aWidget } from '../../testing/records.ts';
import { designStore } from '../state/design-store.ts';
import { TreePreview } from './tree-preview.tsx';

test('a font is handed down to widgets that have none, however deep they lie', () => {
  const sizes = { Default: 14, Body: 18, Title: 24 };
  const typographies = Object.entries(sizes).map(([id, size]) => ({
    id,
    variants: [{ language: '', fontFile: defaultPresetFont, size }],
  }));
  designStore.run((design) => ({ ...design, kzProject: aProject({ typographies }) }));

  const font = { property: 'text_font', part: 'main', state: 'default' };
  const textSize = (outer: string | undefined, own: Partial<WidgetNode>) => {
    const label = aWidget('lv_label', { properties: { text: 'Hi' }, ...own });
    const inner = aWidget('lv_obj', { id: 'inner', children: [label] });
    const styleChanges = outer ? [{ ...font, value: outer }] : [];
    const panel = aWidget('lv_obj', { id: 'panel', styleChanges, children: [inner] });
    const html = renderToStaticMarkup(<TreePreview widgets={[panel]} activeSlots={{}} />);
    // The greedy start makes the match take the last `font-size` before the label's text, as boxes
    // around it may carry one too.
    return /.*font-size:(\d+)px.*>Hi</s.exec(html)?.[1];
  };
  expect(textSize(undefined, {})).toBe('14');
  expect(textSize('typo:Title', {})).toBe('24');
  expect(textSize('typo:Title', { styleChanges: [{ ...font, value: 'typo:Body' }] })).toBe('18');
  // A plain `font_size` property counts as a font of its own, so 24 isn't handed down.
  expect(textSize('typo:Title', { properties: { text: 'Hi', font_size: 20 } })).toBe('20');
});
