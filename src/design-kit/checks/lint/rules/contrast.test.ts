import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { aButton, aLabel, lint, mainStyles } from '../../../../testing/lint-widgets.ts';
import { aScreen, aWidget } from '../../../../testing/records.ts';

test('texts are judged against the colour that lies behind them', () => {
  const white = mainStyles({ text_color: '#FFFFFF' });
  const panel = aWidget('lv_obj', {
    ...mainStyles({ bg_color: '#202020' }),
    children: [aLabel('Hi', white)],
  });
  const screens = [aScreen({ background: '#FFFFFF' })];
  expect(lint([panel, aButton({ ...white, properties: { text: 'OK' } })], 'contrast')).toEqual([]);
  expect(lint([aLabel('Hi', white)], 'contrast', { screens })).toMatchObject([
    {
      message: 'lv_label: text #FFFFFF on #FFFFFF has contrast 1.0:1, below 4.5:1.',
      fix: { args: { styles: { text_color: '#000000' } } },
    },
  ]);

  // A card or a picture may lie behind a text without being its parent.
  const dark = { ...mainStyles({ bg_color: '#202020' }), w: 200, h: 100 };
  const onDark = { x: 30, y: 30 };
  expect(
    lint([aWidget('lv_obj', dark), aLabel('Hi', { ...white, ...onDark })], 'contrast'),
  ).toEqual([]);
  expect(lint([aWidget('lv_img', { w: 480, h: 272 }), aLabel('Hi', white)], 'contrast')).toEqual(
    [],
  );
  expect(lint([aWidget('lv_obj', dark), aLabel('Hi', onDark)], 'contrast')).toMatchObject([
    { message: 'lv_label: text #212121 on #202020 has contrast 1.0:1, below 4.5:1.' },
  ]);

  const grey = mainStyles({ text_color: '#767676', bg_color: '#EEEEEE', bg_opa: 255 });
  const typographies = [14, 30].map((size) => ({
    id: `${size}`,
    variants: [{ language: '', fontFile: 'preset:NotoSansCJKsc-Regular.otf', size }],
  }));
  const sized = (id: string) => ({
    styleChanges: [...grey.styleChanges, ...mainStyles({ text_font: `typo:${id}` }).styleChanges],
  });
  const found = lint(
    [aLabel('Hi', { id: 'small', ...sized('14') }), aLabel('Hi', { id: 'large', ...sized('30') })],
    'contrast',
    { typographies },
  );
  expect(found.map(({ widget }) => widget?.id)).toEqual(['small']);
});

test('whatever is written or drawn on a ground has to stand out', () => {
  const screens = [aScreen({ background: '#101820' })];
  const found = (widget: WidgetNode) =>
    lint([widget], 'contrast', { screens, lvglVersion: 'v9.6.0' }).map(({ message, fix }) => [
      message.replace(/ has contrast.*/, ''),
      fix?.args.styles,
    ]);
  const spanItems = [{ text: 'Hi', color: '#FFFFFF' }, { text: 'you' }];
  expect(found(aWidget('lv_span', { spanItems }))).toEqual([
    ['lv_span: text #212121 on #101820', { text_color: '#FFFFFF' }],
  ]);
  expect(found(aWidget('lv_span', { spanItems: spanItems.slice(0, 1) }))).toEqual([]);
  expect(found(aWidget('lv_line'))).toEqual([
    ['lv_line: line #212121 on #101820', { line_color: '#FFFFFF' }],
  ]);
  expect(found(aWidget('lv_line', mainStyles({ line_color: '#202830' })))).toEqual([]);
  expect(found(aWidget('lv_scale', mainStyles({ text_color: '#FFFFFF' })))).toEqual([
    ['lv_scale: ticks #212121 on #101820', undefined],
  ]);

  // LVGL has white cards, and colours of its own for what stands on them.
  expect(found(aWidget('lv_dropdown'))).toEqual([]);
  expect(found(aWidget('lv_dropdown', mainStyles({ bg_color: '#202830' })))).toEqual([
    ['lv_dropdown: text #212121 on #202830', { text_color: '#FFFFFF' }],
  ]);
  expect(
    found(aButton({ properties: { text: 'OK' }, ...mainStyles({ bg_color: '#E0E0E0' }) })),
  ).toEqual([['lv_btn: text #FFFFFF on #E0E0E0', { text_color: '#000000' }]]);
  expect(found(aWidget('lv_obj', { children: [aLabel('Hi')] }))).toEqual([]);
  expect(
    found(aWidget('lv_obj', { ...mainStyles({ bg_opa: 0 }), children: [aLabel('Hi')] })),
  ).toEqual([['lv_label: text #212121 on #101820', { text_color: '#FFFFFF' }]]);
  const glass = mainStyles({ bg_color: '#FFFFFF', bg_opa: 26, text_color: '#FFFFFF' });
  expect(found(aWidget('lv_obj', { ...glass, children: [aLabel('Hi')] }))).toEqual([]);
  expect(found(aLabel('Hi', mainStyles({ text_color: '#FFFFFF', text_opa: 60 })))).toEqual([
    ['lv_label: text #484E54 on #101820', undefined],
  ]);
  const white = { property: 'bg_color', part: 'main', state: 'checked', value: '#FFFFFF' };
  const toggle = aButton({ properties: { text: 'On' }, styleChanges: [white] });
  expect(lint([toggle], 'contrast')).toMatchObject([
    {
      message: expect.stringMatching(/^lv_btn while it is checked: text #FFFFFF on #FFFFFF/),
      fix: { args: { state: 'checked', styles: { text_color: '#000000' } } },
    },
  ]);
  const repaint = { id: 'a', type: 'set-style' as const, styleChanges: [white] };
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [repaint] };
  const button = aButton({ properties: { text: 'On' }, events: [event] });
  expect(lint([button], 'contrast')).toMatchObject([
    { message: expect.stringMatching(/^lv_btn after lv_btn LV_EVENT_CLICKED: text/) },
  ]);
  // A label has none until it gets an opacity.
  expect(found(aLabel('Hi', mainStyles({ bg_color: '#FFD000' })))).toEqual([
    ['lv_label: text #212121 on #101820', { bg_opa: 255 }],
  ]);
});
