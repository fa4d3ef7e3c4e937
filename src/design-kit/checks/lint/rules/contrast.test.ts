/*
 * Checks which texts, lines and ticks the contrast rule reports, with which colours and which fix.
 * The tests build small widget trees, run them through lint for this one rule and compare
 * shortened messages, so that mostly the colour pair and the offered styles count. They go from
 * the ground behind a text to opacity, states, children of buttons, pictures and the parts of
 * single widget types. The last one runs over the new widgets of each listed LVGL version.
 */
import { expect, test } from 'vitest';
import { lvglVersions } from '../../../../model/lvgl/versions.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import type { StyleValue } from '../../../../model/styles/style-change.ts';
import { getWidgetRegistry, type WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { aButton, aLabel, lint, mainStyles } from '../../../../testing/lint-widgets.ts';
import { aScreen, aStyle, aWidget } from '../../../../testing/records.ts';
import { aNewWidget, styled } from '../../../../testing/widget-samples.ts';
import { lintFindingKey } from '../lint-finding.ts';

test('texts are judged against the colour that lies behind them', () => {
  const white = mainStyles({ text_color: '#FFFFFF' });
  const panel = aWidget('lv_obj', {
    ...mainStyles({ bg_color: '#202020' }),
    children: [aLabel('Hi', white)],
  });
  const screens = [aScreen({ background: '#FFFFFF' })];
  expect(lint([panel, aButton({ ...white, properties: { text: 'OK' } })], 'contrast')).toEqual([]);
  // White on white fails as a replacement too, so the fix goes on to black.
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
  // A picture has no single colour to measure against, so a text on it is skipped.
  expect(lint([aWidget('lv_img', { w: 480, h: 272 }), aLabel('Hi', white)], 'contrast')).toEqual(
    [],
  );
  // This label sets no colour: its usual #212121 is judged as well once it lies on a ground that
  // someone has chosen.
  expect(lint([aWidget('lv_obj', dark), aLabel('Hi', onDark)], 'contrast')).toMatchObject([
    { message: 'lv_label: text #212121 on #202020 has contrast 1.0:1, below 4.5:1.' },
  ]);

  // This grey pair reaches about 3.9:1, between the 3:1 that is enough for letters from 24px on
  // and the 4.5:1 for smaller ones. So the label of 14px is reported and that of 30px is not.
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
  // Pairs each message, cut before its ratio, with the styles of its fix. An undefined second
  // entry means that the problem has only a hint.
  const found = (widget: WidgetNode) =>
    lint([widget], 'contrast', { screens, lvglVersion: 'v9.6.0' }).map(({ message, fix }) => [
      message.replace(/ has contrast.*/, ''),
      fix?.args.styles,
    ]);
  // The second span has no colour and falls back to the text colour of the widget, which is the
  // one reported. The first brings its own white.
  const spanItems = [{ text: 'Hi', color: '#FFFFFF' }, { text: 'you' }];
  expect(found(aWidget('lv_span', { spanItems }))).toEqual([
    ['lv_span: text #212121 on #101820', undefined],
  ]);
  expect(found(aWidget('lv_span', { spanItems: spanItems.slice(0, 1) }))).toEqual([]);
  expect(found(aWidget('lv_line'))).toEqual([
    ['lv_line: line #212121 on #101820', { line_color: '#FFFFFF' }],
  ]);
  // This line is nearly as dark as its ground, but its colour was set on purpose, so nothing is
  // said.
  expect(found(aWidget('lv_line', mainStyles({ line_color: '#202830' })))).toEqual([]);
  // The ticks take the line_color of the part indicator, so a white text_color doesn't help them.
  // They get no fix, as the hint names several parts to change.
  expect(found(aWidget('lv_scale', mainStyles({ text_color: '#FFFFFF' })))).toEqual([
    ['lv_scale: ticks #212121 on #101820', undefined],
  ]);

  // LVGL has white cards, and colours of its own for what stands on them.
  expect(found(aWidget('lv_dropdown'))).toEqual([]);
  // With a fill of its own the dropdown is no longer in LVGL's usual colours, and its unchanged
  // text is judged against the new ground.
  expect(found(aWidget('lv_dropdown', mainStyles({ bg_color: '#202830' })))).toEqual([
    ['lv_dropdown: text #212121 on #202830', { text_color: '#FFFFFF' }],
  ]);
  expect(
    found(aButton({ properties: { text: 'OK' }, ...mainStyles({ bg_color: '#E0E0E0' }) })),
  ).toEqual([['lv_btn: text #FFFFFF on #E0E0E0', { text_color: '#000000' }]]);
  expect(found(aWidget('lv_obj', { children: [aLabel('Hi')] }))).toEqual([]);
  // Without its white fill the card lets the dark screen through, and the same label becomes
  // faint.
  expect(
    found(aWidget('lv_obj', { ...mainStyles({ bg_opa: 0 }), children: [aLabel('Hi')] })),
  ).toEqual([['lv_label: text #212121 on #101820', { text_color: '#FFFFFF' }]]);
  // An opacity of 26 out of 255 mixes about a tenth of white into #101820, which gives roughly
  // #283037. White letters, inherited from the card, stand out on that, while on a solid white
  // fill they would vanish.
  const glass = mainStyles({ bg_color: '#FFFFFF', bg_opa: 26, text_color: '#FFFFFF' });
  expect(found(aWidget('lv_obj', { ...glass, children: [aLabel('Hi')] }))).toEqual([]);
  // The colour in the message is what is seen, not what is set: 60/255 of the way from #101820 to
  // white is #484E54. No fix is offered, as the opacity is at fault.
  expect(found(aLabel('Hi', mainStyles({ text_color: '#FFFFFF', text_opa: 60 })))).toEqual([
    ['lv_label: text #484E54 on #101820', undefined],
  ]);
  // A text that is fully transparent counts as hidden on purpose.
  expect(found(aLabel('Hi', mainStyles({ text_opa: 0 })))).toEqual([]);
  // A label has none until it gets an opacity.
  expect(found(aLabel('Hi', mainStyles({ bg_color: '#FFD000' })))).toEqual([
    ['lv_label: text #212121 on #101820', { bg_opa: 255 }],
  ]);
});

test("of a button only LVGL's own text on LVGL's own fill is left alone", () => {
  const screens = [aScreen({ background: '#FFFFFF' })];
  // Builds the same button twice, with the text as its own property and as a label inside it. Both
  // ways have to give the same colours.
  const colorsOf = (styles: Readonly<Record<string, StyleValue>>, text = {}) => {
    const label = aLabel('Start', mainStyles(text));
    const written = aButton({
      properties: { text: 'Start' },
      ...mainStyles({ ...styles, ...text }),
    });
    const filled = aButton({ ...mainStyles(styles), children: [label] });
    return [written, filled].map((button) =>
      lint([button], 'contrast', { screens }).map(
        ({ message }) => /#.* on #\w+/.exec(message)?.[0],
      ),
    );
  };
  const both = (colors: string) => [[colors], [colors]];
  // White on LVGL's blue reaches only about 3.1:1, yet it passes, since neither colour was chosen
  // by the user.
  expect(colorsOf({})).toEqual([[], []]);
  expect(colorsOf({}, { text_color: '#2196F3' })).toEqual(both('#2196F3 on #2196F3'));
  // The text is still LVGL's own, but the white screen now lies behind it instead of the blue
  // fill, so it is judged.
  expect(colorsOf({ bg_opa: 0 })).toEqual(both('#FFFFFF on #FFFFFF'));
});

test('texts in each state are problems of their own', () => {
  const inState = (state: string, styles: Readonly<Record<string, string>>) =>
    Object.entries(styles).map(([property, value]) => ({ property, part: 'main', state, value }));
  const onWhite = aLabel('Hi', {
    styleChanges: [
      ...inState('default', { text_color: '#FFFFFF' }),
      ...inState('focused', { text_color: '#EEEEEE' }),
      // Dim is enough for these.
      ...inState('pressed', { text_color: '#EEEEEE' }),
      ...inState('disabled', { text_color: '#BDBDBD' }),
    ],
  });
  // On white, #EEEEEE reaches about 1.2:1 and #BDBDBD about 1.9:1. The limit for pressed and
  // disabled is 1.5, so the pressed text is still reported and the disabled one is not.
  const found = lint([onWhite], 'contrast');
  expect(found).toMatchObject([
    { message: expect.stringMatching(/^lv_label: text #FFFFFF/) },
    {
      message: expect.stringMatching(/^lv_label while it is focused: text #EEEEEE/),
      fix: { args: { state: 'focused', styles: { text_color: '#000000' } } },
    },
    { message: expect.stringMatching(/^lv_label while it is pressed: text #EEEEEE/) },
  ]);
  // Findings of one widget that differ only in their state must not share a key.
  expect(new Set(found.map(lintFindingKey)).size).toBe(3);

  const toggle = (styleChanges: WidgetNode['styleChanges']) =>
    lint([aButton({ properties: { text: 'On' }, styleChanges })], 'contrast');
  expect(toggle(inState('checked', { bg_color: '#FFFFFF' }))).toMatchObject([
    { message: expect.stringMatching(/^lv_btn while it is checked: text #FFFFFF on #FFFFFF/) },
  ]);
  // LVGL writes white on buttons that are checked, whatever they have otherwise.
  const light = inState('default', { bg_color: '#F0F0F0', text_color: '#101010' });
  // White on #1565C0 reaches about 5.7:1. If the default #101010 were carried over to the checked
  // state, it would reach only about 3.3:1 and be reported.
  expect(toggle([...light, ...inState('checked', { bg_color: '#1565C0' })])).toEqual([]);
});

test('what lies on a button is judged by the colours that the button has in each state', () => {
  // The colour is set on the button alone, so a finding about the label shows that the state of
  // the parent was followed into its children.
  const found = (state: string, color: string) => {
    const styleChanges = [aStyle('main', 'bg_color', color, state)];
    const button = aButton({ id: 'mute', styleChanges, children: [aLabel('Mute')] });
    return lint([button], 'contrast').map(({ message }) => message.replace(/ has contrast.*/, ''));
  };
  const pale = '#90CAF9';
  expect(found('checked', pale)).toEqual([
    `lv_label while mute is checked: text #FFFFFF on ${pale}`,
  ]);
  expect(found('checked', '#0D47A1')).toEqual([]);
  // White on this pale blue reaches about 1.7:1: too little while checked, where 4.5 is needed,
  // but enough for a press, where 1.5 will do. White on white fails even then.
  expect(found('pressed', pale)).toEqual([]);
  expect(found('pressed', '#FFFFFF')).toHaveLength(1);
});

test('nothing is said about texts on pictures and gradients', () => {
  const white = mainStyles({ text_color: '#FFFFFF' });
  const children = [aLabel('Hi', white)];
  const on = (styles: Readonly<Record<string, StyleValue>>) =>
    lint([aWidget('lv_obj', { ...mainStyles(styles), children })], 'contrast');
  // Shows that the white label is reported on a plain white fill, so the empty results below come
  // from the gradient or the picture.
  expect(on({ bg_color: '#FFFFFF' })).toHaveLength(1);
  expect(on({ bg_color: '#FFFFFF', bg_grad_color: '#000000', bg_grad_dir: 'VER' })).toEqual([]);
  // The picture counts even though the fill under it is transparent.
  expect(on({ bg_img_src: 'sky.png', bg_opa: 0 })).toEqual([]);
  const onScreen = (fields: Partial<Screen>) =>
    lint(children, 'contrast', { screens: [aScreen({ background: '#FFFFFF', ...fields })] });
  expect(onScreen({})).toHaveLength(1);
  expect(onScreen({ backgroundImage: 'sky.png' })).toEqual([]);
  expect(onScreen({ backgroundGradDir: 'VER', backgroundGradColor: '#000000' })).toEqual([]);
});

test('each part is judged by its own colours, and by what LVGL gives it', () => {
  const found = (
    type: WidgetType,
    parts: Parameters<typeof styled>[0],
    lvglVersion = 'v8.3.11',
  ) => {
    const widget = aNewWidget(type, 480, lvglVersion);
    const widgets = widget ? [{ ...widget, ...styled(parts) }] : [];
    // Reduces each message to the part and its colours, and each fix to its part and styles. The
    // fix leaves out the part for main, which then reads as undefined.
    return lint(widgets, 'contrast', { lvglVersion }).map(({ message, fix }) => [
      message.replace(/^\S+ (?:text of )?(.*) has contrast.*/, '$1'),
      fix && [fix.args.part, fix.args.styles],
    ]);
  };
  const dark = { bg_color: '#12293B' };
  const white = { text_color: '#FFFFFF' };
  const black = { text_color: '#000000' };
  expect(found('lv_msgbox', { main: dark })).toEqual([
    ['part title #212121 on #12293B', ['title', white]],
    ['part text #212121 on #12293B', ['text', white]],
  ]);
  // LVGL 9 has a grey header there.
  expect(found('lv_msgbox', { main: dark, title: white, text: white }, 'v9.6.0')).toEqual([
    ['part title #FFFFFF on #E0E0E0', ['title', black]],
  ]);
  // The keys have a white fill of their own, so the dark main doesn't lie behind them. They pass
  // once the items are dark too.
  expect(found('lv_keyboard', { main: dark, items: white })).toEqual([
    ['part items #FFFFFF on #FFFFFF', ['items', black]],
  ]);
  expect(found('lv_keyboard', { main: dark, items: { ...dark, ...white } })).toEqual([]);
  // The opened list doesn't take the white text of main: it needs a text colour of its own on its
  // dark fill.
  expect(found('lv_dropdown', { main: { ...dark, ...white }, list: dark })).toEqual([
    ['part list #212121 on #12293B', ['list', white]],
  ]);
  expect(found('lv_dropdown', { selected: { bg_color: '#FFFFFF' } })).toEqual([
    ['part selected #FFFFFF on #FFFFFF', ['selected', black]],
  ]);
  // Both the dark ground and the white text of the window reach the label inside it.
  const inWindow = aWidget('lv_win', {
    ...styled({ main: { ...dark, ...white } }),
    children: [aLabel('Hi')],
  });
  expect(lint([inWindow], 'contrast')).toEqual([]);
  // The text colour of these buttons can't be set, so there is no fix and the hint asks for
  // another bg_color.
  expect(found('lv_spinbox', { button: { bg_color: '#FFB300' } })).toEqual([
    ['part button #FFFFFF on #FFB300', undefined],
  ]);
  expect(found('lv_menu', { main: dark, title: white, items: white })).toEqual([
    ['part items #FFFFFF on #FFFFFF', ['items', black]],
  ]);
  expect(found('lv_tabview', { main: dark })).toEqual([
    ['text #212121 on #12293B', [undefined, white]],
  ]);
  // The ticks of a meter are judged as a text part with its own text_color, so unlike those of
  // lv_scale they do get a fix.
  expect(found('lv_meter', { main: dark })).toEqual([
    ['part ticks #212121 on #12293B', ['ticks', white]],
  ]);
  expect(found('lv_meter', { main: dark, ticks: white })).toEqual([]);
  // Its days lie on a faint white.
  expect(found('lv_calendar', { main: dark })).toEqual([
    ['the month #212121 on #12293B', undefined],
    ['part items #212121 on #415462', ['items', white]],
  ]);
  // The faint white of the days stays #FFFFFF over LVGL's white card. Over #12293B, about a fifth
  // of white gave #415462.
  expect(found('lv_calendar', { items: white })).toEqual([
    ['part items #FFFFFF on #FFFFFF', ['items', black]],
  ]);
});

test.each(lvglVersions.map(({ id }) => id))('new widgets of LVGL %s can be read', (lvglVersion) => {
  for (const { type } of getWidgetRegistry(lvglVersion).getAllWidgets()) {
    const widget = aNewWidget(type, 480, lvglVersion);
    // A type for which no widget can be made gives undefined here, which is not an empty list, so
    // the test fails instead of passing over it.
    expect(widget && lint([widget], 'contrast', { lvglVersion })).toEqual([]);
  }
});
