/*
 * Runs the project validation on small made-up designs and compares the reported issues with the
 * expected ones. Most tests go through a helper that puts the widgets on the first screen and runs
 * a single check, so that other checks can't add to the result. Many expectations hold whole
 * messages in their order, so a changed wording, severity or sorting in the checks shows up here.
 * The geometry tests often come in pairs that differ by a few pixels or one property, which pins
 * down where a rule begins to apply.
 */
import { expect, test } from 'vitest';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { defaultChartAxes } from '../../../model/widgets/chart-axes.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { type ValidationCheck, validationCheckIds } from './found-issue.ts';
import { validateProjectForTools } from './validate-project.ts';

/** The widgets stand on the first screen. */
function issues(
  check: ValidationCheck,
  widgets: readonly WidgetNode[],
  project: Partial<ProjectDocument> = {},
) {
  // The limit is far above what a test here produces, so that nothing is cut from the list.
  const options = { checks: new Set([check]), maxIssues: 100 };
  // A test can pass its own screens, but the widgets of the first one are replaced by those given
  // to the helper. Without screens a default one is made.
  const [first = aScreen(), ...others] = project.screens ?? [];
  const screens = [{ ...first, widgets }, ...others];
  return validateProjectForTools(aProject({ ...project, screens }), options).issues;
}

const messages = (found: ReturnType<typeof issues>) =>
  found.map(({ severity, message }) => `${severity}: ${message}`);

// Errors come before warnings in the report, whatever the order of the screens. That is why the
// warning about "timer" stands last although its screen comes before "main_page".
test('names that C or the file system would confuse are errors', () => {
  // The same "ok_button" on several screens must raise nothing, since varNames have to be unique
  // only within a screen. "ab" fails because it has two characters and three are needed.
  const screens = ['ab', 'ui_comp_demo', 'timer', 'main_page', 'MainPage'].map((name) =>
    aScreen({ id: name, name, widgets: [aWidget('lv_btn', { id: 'ok_button' })] }),
  );
  screens.push(aScreen({ name: 'twice' }));
  const twins = ['a', 'b'].map((id) => aWidget('lv_btn', { id, varName: 'btn_ok' }));
  const found = issues('names', [...twins, aWidget('lv_btn', { varName: '1st' })], { screens });
  expect(messages(found)).toEqual([
    'error: Screen name "ab" is not a valid C identifier; it becomes a symbol prefix and a file name.',
    `error: Screen name "ui_comp_demo" starts with ui_comp_, the prefix of custom component symbols; its struct and functions can clash with a component's.`,
    'error: Screens "main_page", "MainPage" collide: the generated folder name drops underscores and Windows ignores case.',
    'error: varName "1st" is not a valid C identifier; the generated code uses it as a struct member.',
    'error: varName "btn_ok" is used by 2 widgets on this screen; the generated struct would have duplicate members.',
    'warning: Screen name "timer" gives its struct the name timer_t, which is a system type; own code that includes <time.h>, or on some boards <stdio.h>, will not compile.',
  ]);
  // The last issue is the warning about "timer", so the one before it is the repeated varName. It
  // points at the first of the twins and lists the ids of both.
  expect(found.at(-2)).toMatchObject({ widget: { id: 'a' }, details: { ids: ['a', 'b'] } });
});

// Both names are valid and neither is repeated. Only together do they clash: the widget "menu" on
// the screen "screen" gets ID_screen_menu, and so does the screen "screen_menu".
test('names that only the generator would trip over are told before', () => {
  const screens = [aScreen(), aScreen({ id: 'b', name: 'screen_menu' })];
  const found = issues('names', [aWidget('lv_btn', { id: 'a', varName: 'menu' })], { screens });
  expect(messages(found)).toEqual([
    'error: No code can be generated: ID_screen_menu is used by more than one object: screen "screen_menu", widget "menu" (screen "screen").',
  ]);
});

// Covers three sources at once: a component with a bad name, an instance whose component does not
// exist, and a varName used both in a component and on a screen.
test('names inside of components are compared with those on the screens', () => {
  const card = {
    id: 'card',
    name: '1card',
    w: 9,
    h: 9,
    widgets: [aWidget('lv_btn', { id: 'btn_ok' })],
  };
  const instance = aWidget('ui_component', { componentId: 'gone' });
  const found = issues('names', [aWidget('lv_btn', { id: 'btn_ok' }), instance], {
    components: [card],
  });
  expect(messages(found)).toEqual([
    'error: Component name "1card" is not a valid C identifier',
    'error: Instance ui_component references missing component gone',
    'warning: varName "btn_ok" is also used by a widget inside custom component "1card"; the two are easy to confuse.',
  ]);
  // The report gives the screen as its plain name, while the widget keeps its id. The id equals
  // the type here because the test set none.
  expect(found[1]).toMatchObject({ screen: 'screen', widget: { id: 'ui_component' } });
});

// The event without a type and the one without actions come first in the design but last in the
// report, as a warning and an info. The event that lacks both is told only about its type.
test('actions that aim at nothing are errors', () => {
  const clicked = (...actions: EventAction[]) => ({ id: 'e', code: 'LV_EVENT_CLICKED', actions });
  const button = aWidget('lv_btn', {
    events: [
      { ...clicked(), code: '' },
      clicked(),
      clicked(
        { id: '1', type: 'screen-jump', targetScreenId: 'gone' },
        { id: '2', type: 'call-function', functionName: 'do it' },
        { id: '3', type: 'timer-control', targetTimerId: 'gone' },
        { id: '4', type: 'widget-action', targetWidgetId: 'gone' },
        {
          id: '5',
          type: 'set-style',
          targetWidgetId: 'title',
          targetWidgetVarName: 'old_name',
          valueChanges: [{ property: 'value', value: 1 }],
        },
        { id: '6', type: 'screen-jump', targetScreenId: 'screen' },
      ),
    ],
  });
  // The fifth action leads to two issues: a label takes no "value", and the remembered name
  // differs from the present one. The sixth jumps to a screen that exists and must raise nothing.
  const found = issues('events', [button, aWidget('lv_label', { id: 'title' })]);
  const todo = 'the generated code gets a TODO comment instead.';
  expect(messages(found)).toEqual([
    `error: lv_btn LV_EVENT_CLICKED: screen-jump targets a screen that no longer exists; ${todo}`,
    `error: lv_btn LV_EVENT_CLICKED: call-function has no valid C function name (do it); ${todo}`,
    `error: lv_btn LV_EVENT_CLICKED: timer-control targets a timer that does not exist on screen screen or among the global timers; ${todo}`,
    `error: lv_btn LV_EVENT_CLICKED: widget-action targets a widget that no longer exists (gone); ${todo}`,
    `error: lv_btn LV_EVENT_CLICKED: set-value "value" is not supported on title (lv_label); ${todo}`,
    'warning: lv_btn has an event with no event type selected; no code is generated for it.',
    'warning: lv_btn LV_EVENT_CLICKED: the action remembers the target as "old_name" but the widget is now called "title".',
    'info: lv_btn LV_EVENT_CLICKED has no actions.',
  ]);
  // Index 4 is the error about the unsupported "value". Its hint has to name what the label does
  // support.
  expect(found[4]?.hint).toBe('Supported on lv_label: text.');
});

// The same timer stands on the screen and among the global ones, and is reported for each place.
// Only the first of the two issues has a screen.
test('timers are looked at as well, and languages that nothing chooses', () => {
  const jump = { id: 'a', type: 'screen-jump', targetScreenId: 'gone' } as const;
  const timer = { id: 't', varName: 'tick', periodMs: 9, autoStart: true, actions: [jump] };
  const follow = { id: 'b', type: 'switch-language', languageMode: 'follow-target' } as const;
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [follow] };
  const found = issues('events', [aWidget('lv_btn', { events: [event] })], {
    screens: [aScreen({ timers: [timer] })],
    timers: [timer],
  });
  expect(found.map(({ screen, message }) => [screen, message.split(';')[0]])).toEqual([
    [
      'screen',
      'lv_btn LV_EVENT_CLICKED: switch-language follows the selected entry, which only a dropdown or roller has',
    ],
    ['screen', 'timer tick: screen-jump targets a screen that no longer exists'],
    [undefined, 'timer tick: screen-jump targets a screen that no longer exists'],
  ]);
});

// Two texts are written to a translated label, but only "Stopped" is reported. "12:30" has no
// words to translate. The empty list of entries shows that the binding alone makes the label count
// as translated.
test('a text that an event writes over a translated one is told of', () => {
  const write = (value: string) => ({
    id: value,
    type: 'set-style' as const,
    targetWidgetId: 'state',
    valueChanges: [{ property: 'text' as const, value }],
  });
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [write('Stopped'), write('12:30')] };
  const widgets = [
    aWidget('lv_btn', { events: [event] }),
    aWidget('lv_label', { id: 'state', textKeys: { text: 'state' } }),
  ];
  const languages = ['en', 'zh'].map((code) => ({ code, displayName: code }));
  const i18n = { languages, entries: [] };
  expect(
    messages(issues('events', widgets, { i18n, settings: { useMultiLanguage: true } })),
  ).toEqual([
    'warning: lv_btn LV_EVENT_CLICKED: set-value writes "Stopped" into state.text, which is translated; it reads the same in every language.',
  ]);
  // With several languages switched off, the binding has no effect, and the same design raises
  // nothing.
  expect(issues('events', widgets, { i18n, settings: { useMultiLanguage: false } })).toEqual([]);
});

// Each kind of missing resource appears once. The two font values take different ways:
// "typo:Heading" is looked up among the typographies and "Roboto.ttf" among the font files.
test('what the project lacks is named with its users', () => {
  const fontOf = (value: string) => [
    { property: 'text_font', part: 'main', state: 'default', value },
  ];
  const widgets = [
    aWidget('lv_img', { properties: { src: 'logo.png' } }),
    aWidget('lv_label', { styleChanges: fontOf('typo:Heading'), textKeys: { text: 'hello' } }),
    aWidget('lv_btn', { styleChanges: fontOf('Roboto.ttf') }),
  ];
  // The translation table has to be present, though empty: without it the text keys would not be
  // checked at all.
  const found = issues('resources', widgets, {
    screens: [aScreen({ backgroundImage: 'sky.png' })],
    settings: { useMultiLanguage: true },
    i18n: { languages: [], entries: [] },
  });
  // The missing key is found before the font file, but as a warning it is listed after all errors.
  expect(messages(found)).toEqual([
    `error: lv_img uses the image "logo.png" which is not in the project's images; the generated code gets a TODO comment or fails to build.`,
    `error: Screen screen uses the background image "sky.png" which is not in the project's images.`,
    'error: lv_label uses the typography "Heading" which does not exist in the project.',
    `error: The font file "Roboto.ttf" is used by lv_btn (text_font) but is not in the project's fonts.`,
    'warning: lv_label.text is bound to the translation key "hello" which does not exist.',
  ]);
});

// A widget that is wholly out of sight on the display is an error and one partly out a warning.
// Inside a container both are one step milder. The child of the button and the keyboard lie far
// outside and are still not reported.
test('widgets outside of their place are worse on the display than in a container', () => {
  const children = [
    aWidget('lv_led', { id: 'far', x: 200 }),
    aWidget('lv_led', { id: 'half', x: 50 }),
  ];
  const inButton = aWidget('lv_btn', { id: 'button', children: [aWidget('lv_led', { x: 300 })] });
  const found = issues('bounds', [
    aWidget('lv_obj', { id: 'panel', children }),
    inButton,
    aWidget('lv_btn', { id: 'below', y: 320 }),
    aWidget('lv_btn', { id: 'edge', y: 300 }),
    aWidget('lv_keyboard', { y: 900 }),
  ]);
  expect(found.map(({ severity, widget }) => [severity, widget?.id])).toEqual([
    ['error', 'below'],
    ['warning', 'edge'],
    ['warning', 'far'],
    ['info', 'half'],
  ]);
});

// The buttons reach from 0 to 100 and from 40 to 140, so they share 60 of 100 pixels, which is the
// 60% in the message. The caption on the picture raises nothing, while the title on the panel is
// worth an info.
test('widgets that cover each other are told apart from those on a ground', () => {
  const at = (type: string, id: string, x: number, y = 0, w = 100) =>
    aWidget(type, { id, x, y, w });
  const found = issues('overlap', [
    at('lv_btn', 'a', 0),
    at('lv_btn', 'b', 40),
    at('lv_obj', 'panel', 200),
    at('lv_label', 'title', 210, 0, 40),
    at('lv_img', 'picture', 0, 100),
    at('lv_label', 'caption', 10, 100, 40),
  ]);
  expect(messages(found)).toEqual([
    'warning: a (lv_btn, x=0, y=0, w=100, h=40) overlaps b (lv_btn, x=40, y=0, w=100, h=40) by 60% of its area.',
    'info: title sits inside the container panel but is not its child, so they do not move or hide together.',
  ]);
});

// An opacity of 160 lies between 0 and 255, so the panel dims what is below it and counts as a
// veil. A title from before it is then meant to be covered. One added after it is reported, and so
// is one under the panel without that style.
test('what lies below a dialog needs no other place', () => {
  const title = aWidget('lv_label', { id: 'title', x: 20, y: 20 });
  const panel = aWidget('lv_obj', { id: 'panel', w: 480, h: 320 });
  const dimmed = { property: 'bg_opa', part: 'main', state: 'default', value: 160 };
  const dialog = { ...panel, styleChanges: [dimmed] };
  expect(issues('overlap', [title, dialog])).toEqual([]);
  expect(issues('overlap', [dialog, title])).toHaveLength(1);
  expect(issues('overlap', [title, panel])).toHaveLength(1);
});

// The boxes share 368 pixels, from 32 to 400, but one text starts at the left and the other ends
// at the right. Without the right alignment they start 32 pixels apart and run into each other.
test('a label may reach over another as long as their texts keep apart', () => {
  const at = (id: string, text: string, fields: Partial<WidgetNode>) =>
    aWidget('lv_label', { id, properties: { text }, ...fields });
  const title = at('title', 'Roast', { w: 400 });
  const onRight = { property: 'text_align', part: 'main', state: 'default', value: 'RIGHT' };
  const state = at('state', 'Ready', { x: 32, w: 368, styleChanges: [onRight] });
  expect(issues('overlap', [title, state])).toEqual([]);
  expect(issues('overlap', [title, { ...state, styleChanges: [] }])).toHaveLength(1);
  const translated = { ...title, textKeys: { text: 'title' } };
  // The English text is as short as before and only the German one reaches the other label, so the
  // check has to look at all languages and not just the first.
  const values = { en: 'Roast', de: 'Das Röstprofil für den neuen Kaffee aus dem Hochland' };
  const languages = ['en', 'de'].map((code) => ({ code, displayName: code }));
  const i18n = { languages, entries: [{ key: 'title', values }] };
  const project = { i18n, settings: { useMultiLanguage: true } };
  expect(issues('overlap', [translated, state], project)).toHaveLength(1);

  // A card hands its font down to all below it.
  const large = { property: 'text_font', part: 'main', state: 'default', value: 'typo:Large' };
  const size = { w: 400, h: 100 };
  const row = aWidget('lv_obj', { ...size, children: [title, at('next', 'On', { x: 80 })] });
  // The font is set on the card and the labels are two levels below, inside a row with no font of
  // its own. At 48 pixels "Roast" reaches beyond x=80, where "On" starts, while in the default
  // font it ends before that.
  const card = (styleChanges: WidgetNode['styleChanges']) =>
    aWidget('lv_obj', { id: 'card', ...size, styleChanges, children: [row] });
  const variants = [{ language: '', fontFile: defaultPresetFont, size: 48 }];
  const typographies = [{ id: 'Large', variants }];
  expect(issues('overlap', [card([])], { typographies })).toEqual([]);
  expect(issues('overlap', [card([large])], { typographies })).toHaveLength(1);
});

test('what a padded or scrolled container shows of its children is inside of it', () => {
  const panel = (fields: Partial<WidgetNode>, child: Partial<WidgetNode>) =>
    issues('bounds', [
      aWidget('lv_obj', { w: 200, h: 100, ...fields, children: [aWidget('lv_btn', child)] }),
    ]).map(({ severity }) => severity);
  const pads = ['left', 'right', 'top', 'bottom'].map((side) => `pad_${side}`);
  const padded = (value: number) => ({
    styleChanges: pads.map((property) => ({ property, part: 'main', state: 'default', value })),
  });
  expect(panel(padded(0), { w: 200, h: 100 })).toEqual([]);
  // Children are placed from the padded corner. With a padding of 20, x=-20 is the very edge of
  // the panel, and a child 200 wide fills it exactly.
  expect(panel(padded(20), { x: -20, w: 200 })).toEqual([]);
  // From the padded corner at 20, a child 200 wide ends at 220, which is 20 pixels past the panel.
  expect(panel(padded(20), { w: 200 })).toEqual(['info']);
  expect(panel(padded(0), { y: 300 })).toEqual(['warning']);
  // Lying at y=300 in a panel 100 high is no problem once the panel shows a scrollbar, as the
  // child can then be reached.
  expect(panel({ properties: { scrollbar_mode: 'AUTO' } }, { y: 300 })).toEqual([]);
});

test('the contents of pages and windows have their room below the tabs or the title', () => {
  // The replacement cuts the name of the widget and the explanation at the end, which leaves the
  // severity, how far out the child is and the size of the room, as in "warning:partly outside the
  // 424x122".
  const inside = (type: string, child: Partial<WidgetNode>, fields: Partial<WidgetNode> = {}) =>
    messages(
      issues('bounds', [
        aWidget(type, { w: 456, h: 204, ...fields, children: [aWidget('lv_btn', child)] }),
      ]),
    ).map((message) => message.replace(/ lv_btn .*? is | content area.*$/g, ''));
  const tooHigh = ['warning:partly outside the 424x122'];
  const tabPages = ['first', 'second'].map((name) => ({ id: name, name, content: '' }));
  expect(inside('lv_tabview', { w: 424, h: 122 })).toEqual([]);
  // One pixel more than the 122 of the page is enough for a warning. The next line expects the
  // same on the second tab, which parentSlot 1 selects.
  expect(inside('lv_tabview', { w: 424, h: 123 })).toEqual(tooHigh);
  expect(inside('lv_tabview', { h: 123, parentSlot: 1 }, { tabPages })).toEqual(tooHigh);
  expect(inside('lv_tabview', { y: 150 })).toEqual(['warning:completely outside the 424x122']);
  // Several times as long as the page, its contents are there to be scrolled.
  expect(inside('lv_tabview', { h: 400 })).toEqual([]);
  // Being long excuses only the height. The width of 500 still exceeds the 424 of the page, so the
  // warning stays.
  expect(inside('lv_tabview', { w: 500, h: 400 })).toEqual(tooHigh);

  // A tile view has no tabs, so a child may take its full 456x204.
  expect(inside('lv_tileview', { w: 456, h: 204 })).toEqual([]);
  expect(inside('lv_menu', { w: 416 })).toEqual(['warning:partly outside the 317x200']);
  // A window doesn't show that it scrolls, so only what it cuts is missed.
  expect(inside('lv_win', { h: 148 })).toEqual([]);
  // A child 148 high passes although that is 16 more than the 132 in the message, but one of 160
  // is 28 too high and gets cut. With a scrollbar, as in the next line, even that raises nothing.
  expect(inside('lv_win', { h: 160 })).toEqual(['warning:partly outside the 424x132']);
  expect(inside('lv_win', { h: 160 }, { properties: { scrollbar_mode: 'AUTO' } })).toEqual([]);
});

// The page writes its own text into its corner, and a label there lets it show through. The other
// cases take away one condition each: no page text, a label 20 pixels lower, or a button, which
// hides the text.
test('the own text of a page is named when it shows through the widgets on it', () => {
  const tabPages = [{ id: 'first', name: 'first', content: 'con1' }];
  const onPage = (child: WidgetNode, fields: Partial<WidgetNode> = {}) =>
    messages(
      issues('overlap', [aWidget('lv_tabview', { w: 456, h: 204, children: [child], ...fields })]),
    );
  const title = aWidget('lv_label', { properties: { text: 'Last 24 hours' } });
  expect(onPage(title, { tabPages })).toEqual([
    'warning: lv_tabview (lv_tabview) writes "con1" into the corner of the page, where lv_label lies over it.',
  ]);
  expect(onPage(title)).toEqual([]);
  expect(onPage({ ...title, y: 20 }, { tabPages })).toEqual([]);
  expect(onPage(aWidget('lv_btn'), { tabPages })).toEqual([]);
  // The tile view is reported although the test gives it no text. The window in the next line gets
  // its text from the property `content` instead of from pages.
  expect(onPage(title, { type: 'lv_tileview' })).toHaveLength(1);
  expect(onPage(title, { type: 'lv_win', properties: { content: 'Welcome' } })).toHaveLength(1);
});

test('widgets that are drawn beyond their boxes need room around them', () => {
  const room = { x: 100, y: 100 };
  // Only the part of the message after "draws" is compared, so the expectations show just what is
  // drawn and what it covers. The LVGL version is fixed because the drawing can depend on it.
  const covered = (widget: WidgetNode, title: Partial<WidgetNode>, lvglVersion = 'v9.6.0') =>
    issues('overlap', [aWidget('lv_btn', { id: 'ok', ...title }), widget], { lvglVersion }).map(
      ({ message }) => message.replace(/^.* draws /, ''),
    );
  const slider = aWidget('lv_slider', { ...room, w: 200, h: 20 });
  // The box of the slider ends at x=300. Its knob still reaches a button at 310 but no longer one
  // at 314.
  expect(covered(slider, { x: 310, y: 100, w: 40 })).toEqual(['its knob around its box, over ok.']);
  expect(covered(slider, { x: 314, y: 100, w: 40 })).toEqual([]);
  expect(covered({ ...slider, x: 0 }, { y: 0 })).toEqual([
    'its knob around its box, over the edge.',
  ]);
  // A knob with an opacity of 0 is not seen, so it needs no room even at the edge of the display.
  const bare = [{ property: 'bg_opa', part: 'knob', state: 'default', value: 0 }];
  expect(covered({ ...slider, x: 0, styleChanges: bare }, { y: 0 })).toEqual([]);

  const roller = aWidget('lv_roller', { ...room, h: 60 });
  // The box of the roller ends at 160, but three rows of 103 pixels in all reach from 100 to 203.
  // So a button at 180 is covered and one at 204 is not.
  expect(covered(roller, { x: 100, y: 180 })).toEqual([
    'its 3 rows 103px high, below its box, over ok.',
  ]);
  expect(covered(roller, { x: 100, y: 204 })).toEqual([]);
  const scale = aWidget('lv_scale', { ...room, h: 100, properties: { mode: 'ROUND_OUTER' } });
  expect(covered(scale, { x: 120, y: 40 })).toEqual(['its numbers around its box, over ok.']);

  // Its knob never comes to the open side.
  const arc = aWidget('lv_arc', { ...room, h: 100 });
  // The button ends at 99, one pixel above the arc, and the knob covers it. The button in the next
  // line starts one pixel below the arc, at its open side, and stays clear.
  expect(covered(arc, { x: 100, y: 62, h: 37 })).toEqual(['its knob around its box, over ok.']);
  expect(covered(arc, { x: 100, y: 201 })).toEqual([]);
  const dial = aWidget('lv_obj', { ...room, h: 100, children: [{ ...arc, x: 0, y: 0 }] });
  // Padding and border would move the arc away from the corner of the dial. Without them its box
  // touches the edges, so the dial cuts off the knob unless it has the flag `overflow_visible`.
  const flat = ['pad_left', 'pad_top', 'border_width'].map((property) => ({
    ...{ property, part: 'main', state: 'default' },
    value: 0,
  }));
  const inDial = (fields: Partial<WidgetNode>) =>
    covered({ ...dial, styleChanges: flat, ...fields }, { y: 0 });
  expect(inDial({})).toEqual(['its knob around its box, over the edge of lv_obj.']);
  expect(inDial({ flags: ['overflow_visible'] })).toEqual([]);
});

// The chart starts at y=40. A title that ends at 8 leaves it 32 pixels, which is enough, while the
// lower one ends at 18 and leaves only 22, so the marks run into it.
test('the marks of a chart need room around it, where LVGL draws any', () => {
  const chart = (x: number) =>
    aWidget('lv_chart', { x, y: 40, w: 300, h: 160, chartAxes: defaultChartAxes });
  const title = aWidget('lv_label', { id: 'title', x: 40, y: 0, w: 100, h: 8 });
  expect(issues('overlap', [title, chart(40)])).toEqual([]);
  const lower = { ...title, y: 10 };
  // At x=8 the chart is also too close to the left side, so one message names both the title and
  // the edge.
  expect(messages(issues('overlap', [lower, chart(8)]))).toEqual([
    'warning: lv_chart (lv_chart) draws the marks of its axes around its box, over title, the edge.',
  ]);
  // The same design raises nothing for v9.6.0, so the marks must be counted only for the versions
  // that draw them.
  expect(issues('overlap', [lower, chart(8)], { lvglVersion: 'v9.6.0' })).toEqual([]);
  // On a tab page it is the edge of the tab view that cuts the marks, and the message names that
  // widget rather than the display.
  const inTab = aWidget('lv_tabview', { w: 456, h: 264, children: [{ ...chart(0), h: 100 }] });
  expect(messages(issues('overlap', [inTab]))).toEqual([
    'warning: lv_chart (lv_chart) draws the marks of its axes around its box, over the edge of lv_tabview.',
  ]);
});

// The dialog is hidden and an event shows it, which makes it a layer that is switched on later.
// Its opacity of 160 makes it a veil. Only the order of the two widgets decides: the button is
// fine below the dialog and is reported above it.
test('what was added after a dialog lies over it', () => {
  const veil = [{ property: 'bg_opa', part: 'main', state: 'default', value: 160 }];
  const box = { w: 320, h: 240, hidden: true, styleChanges: veil };
  const dialog = aWidget('lv_obj', { id: 'dialog', ...box });
  const show = { id: 'a', type: 'set-style' as const, targetWidgetId: 'dialog' };
  const action = { ...show, generalChanges: [{ property: 'visible', value: 'show' }] as const };
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [action] }];
  const button = aWidget('lv_btn', { id: 'eject', x: 20, y: 20, events });
  const found = (widgets: readonly WidgetNode[]) =>
    issues('overlap', widgets).map(({ message }) => message);
  expect(found([button, dialog])).toEqual([]);
  expect(found([dialog, button])).toEqual(['eject will lie over dialog when that is shown.']);
});

// The two problems are a missing font file, whose issue has no screen, and a missing background on
// "page". The report of "page" counts only the second.
test('a report of one screen leaves out the others and what belongs to none', () => {
  const label = aWidget('lv_label', {
    styleChanges: [{ property: 'text_font', part: 'main', state: 'default', value: 'Roboto.ttf' }],
  });
  const screens = [
    aScreen({ widgets: [label] }),
    aScreen({ id: 'other', name: 'page', backgroundImage: 'sky.png' }),
  ];
  const check = (screen?: string) =>
    validateProjectForTools(aProject({ screens }), {
      checks: new Set(validationCheckIds),
      screen,
      maxIssues: 1,
    });
  // The limit of one issue shortens the list but not the summary: the full report still counts two
  // errors and says that one was left out.
  expect(check('page')).toMatchObject({ scope: 'screen page', summary: { total: 1 } });
  expect(check()).toMatchObject({
    ok: false,
    checked: { screens: 2, widgets: 1 },
    summary: { errors: 2, total: 2, byCheck: { resources: 2 } },
    truncated: 1,
  });
});
