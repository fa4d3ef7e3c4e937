import { expect, test } from 'vitest';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import { isEmptyOps, type PreviewOps } from './preview-ops.ts';

const { diffRuntimeApplicable } = resolveLvglProfile('v8.3.11').profile.preview;

const label = aWidget('lv_label', { id: 'label', properties: { text: 'a' } });
const box = aWidget('lv_obj', { id: 'box', children: [aWidget('lv_btn', { id: 'ok' })] });

const showing = (...widgets: readonly WidgetNode[]) =>
  aProject({ screens: [aScreen({ widgets })] });

const noOps: PreviewOps = { deletes: [], creates: [], geometry: [], styles: [], props: [] };

const styled = (property: string, value: StyleValue) => ({
  ...label,
  styleChanges: [{ property, value, part: 'main', state: 'pressed' }],
});
const target = { widgetId: 'label', part: 'main', state: 'pressed' };

test.each<[string, ProjectDocument, ProjectDocument, Partial<PreviewOps>]>([
  [
    'a save',
    showing(label),
    { ...showing(label), projectInfo: { name: 'demo', createdAt: '', modifiedAt: 'now' } },
    {},
  ],
  [
    'a moved widget',
    showing(label, box),
    showing({ ...label, x: 1 }, box),
    { geometry: [{ widgetId: 'label', x: 1, y: 0, w: 100, h: 40 }] },
  ],
  [
    'a typed text',
    showing(label),
    showing({ ...label, properties: { text: 'ab' } }),
    { props: [{ widgetId: 'label', property: 'text', value: 'ab' }] },
  ],
  [
    'a colour',
    showing(styled('bg_color', '#000')),
    showing(styled('bg_color', '#0f8')),
    { styles: [{ ...target, property: 'bg_color', color: 0x00ff88 }] },
  ],
  [
    'a number that was a text',
    showing(styled('border_width', '2')),
    showing(styled('border_width', ' 3 ')),
    { styles: [{ ...target, property: 'border_width', num: 3 }] },
  ],
  [
    'a style that was taken back',
    showing(styled('radius', 2)),
    showing(label),
    { styles: [{ ...target, property: 'radius', remove: true }] },
  ],
  [
    'a text that LVGL gets in another way',
    showing(label, { ...label, id: 'title', properties: { text: 'שלום' } }),
    showing(
      { ...label, properties: { text: '12:30 שעה' } },
      { ...label, id: 'title', properties: { text: 'שלום' } },
    ),
    { props: [{ widgetId: 'label', property: 'text', value: '30:12 שעה' }] },
  ],
  ['a deleted container', showing(label, box), showing(label), { deletes: ['ok', 'box'] }],
  [
    'a new container',
    showing(label),
    showing(label, box),
    {
      creates: [
        { widgetId: 'box', type: 'lv_obj' },
        { widgetId: 'ok', type: 'lv_btn', parentId: 'box' },
      ],
      geometry: ['box', 'ok'].map((widgetId) => ({ widgetId, x: 0, y: 0, w: 100, h: 40 })),
    },
  ],
])('%s is shown without a build', (_, previous, next, expected) => {
  const ops = diffRuntimeApplicable(previous, next);
  expect(ops).toEqual({ ...noOps, ...expected });
  expect(ops && isEmptyOps(ops)).toBe(Object.keys(expected).length === 0);
});

test.each<[string, ProjectDocument, ProjectDocument]>([
  ['a renamed screen', showing(label), aProject({ screens: [aScreen({ name: 'b' })] })],
  ['widgets that changed places', showing(label, box), showing(box, label)],
  ['a word in place of a number', showing(label), showing(styled('text_align', 'CENTER'))],
  ['a style of LVGL 9', showing(styled('length', 1)), showing(styled('length', 2))],
  ['the first Hebrew letter', showing(label), showing({ ...label, properties: { text: 'א' } })],
  ['a text that is gone', showing(label), showing({ ...label, properties: {} })],
  [
    'a translated text',
    showing({ ...label, textKeys: { text: 'hello' } }),
    showing({ ...label, textKeys: { text: 'hello' }, properties: { text: 'b' } }),
  ],
  [
    'a widget in another container',
    showing(box, label),
    showing({ ...box, children: [...box.children, label] }),
  ],
])('%s needs a build', (_, previous, next) => {
  expect(diffRuntimeApplicable(previous, next)).toBeUndefined();
});
