import { expect, onTestFinished, test, vi } from 'vitest';
import type { Api } from '../../bridge/api.ts';
import { buildKeyboardBindingEvents } from '../../model/events/keyboard-binding.ts';
import { shownLinePoints } from '../../model/widgets/line-points.ts';
import { anAssistant } from '../../testing/an-assistant.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';

const twoScreens = aProject({
  screens: [aScreen(), aScreen({ id: 'more', name: 'Settings' })],
  assets: { fonts: [], images: ['logo.png'], videos: [] },
});

const panel = aWidget('lv_obj', {
  id: 'panel',
  w: 200,
  h: 100,
  children: [aWidget('lv_label', { id: 'title' }), aWidget('lv_btn', { id: 'ok' })],
});

const aScreenWithPanel = () =>
  anAssistant({ kzProject: twoScreens, widgets: [panel, aWidget('lv_slider', { id: 'volume' })] });

test.each<[what: string, tool: string, args: object, answer: object]>([
  [
    'a keyboard stands where it was asked for, as large as usual',
    'widget_add',
    { type: 'lv_keyboard', x: 0, y: 100 },
    { x: 0, y: 100, w: 480, h: 160, parent: null },
  ],
  [
    'a keyboard ends at the edges of the display',
    'widget_add',
    { type: 'lv_keyboard', x: 20, y: 200 },
    { x: 20, y: 200, w: 460, h: 120 },
  ],
  [
    'a meter stays round, and the client learns it',
    'widget_add',
    { type: 'lv_meter', x: 8, y: 8, w: 100, h: 80 },
    { w: 80, h: 80, notes: [expect.stringMatching(/^w was adjusted from 100 to 80/)] },
  ],
  [
    'a widget goes into its container',
    'widget_add',
    { type: 'lv_label', x: 1, y: 2, parentId: 'panel', properties: { text: '$5' } },
    { x: 1, y: 2, parent: 'panel' },
  ],
  [
    'one side alone keeps the other',
    'widget_update',
    { id: 'panel', y: 9 },
    { x: 0, y: 9, w: 200 },
  ],
  ['an empty list of flags is a change', 'widget_update', { id: 'ok', flags: [] }, { id: 'ok' }],
  ['children go with their parent', 'widget_delete', { id: 'panel' }, { deleted: 3 }],
  [
    'a widget moves to the screen itself',
    'widget_reparent',
    { id: 'ok', x: 5, y: 6 },
    { parent: null, x: 5, y: 6 },
  ],
  [
    'a copy takes its children along',
    'widget_duplicate',
    { id: 'panel' },
    { varName: 'panel_copy', x: 10, y: 10, created: 3 },
  ],
  [
    'style values are stored as the editor writes them',
    'widget_set_style',
    { id: 'panel', styles: { border_side: 'top| left', radius: 4 }, remove: ['bg_color'] },
    { part: 'main', state: 'default', set: ['border_side', 'radius'], removed: [] },
  ],
])('%s', async (_what, tool, args, answer) => {
  const assistant = aScreenWithPanel();
  const { widgets, state } = assistant.editor;
  expect(await assistant.call(tool, args)).toMatchObject(answer);
  expect(assistant.editor.state.clipboard).toBe(state.clipboard);
  if (assistant.editor.widgets !== widgets) assistant.editor.undo();
  expect(assistant.editor.widgets).toEqual(widgets);
});

test.each<[tool: string, args: object, message: string]>([
  ['widget_get', { id: 'Pan' }, 'Widget not found on the active screen: Pan'],
  [
    'widget_add',
    { type: 'lv_scale', x: 0, y: 0 },
    'Unknown widget type for LVGL v8.3.11: lv_scale',
  ],
  [
    'widget_add',
    { type: 'lv_btn', x: 0, y: 0, parentId: 'title' },
    'title (lv_label) is not a container and cannot hold child widgets.',
  ],
  [
    'widget_add',
    { type: 'lv_label', x: 0, y: 0, properties: { colour: 1 } },
    'lv_label has no property "colour"',
  ],
  [
    'widget_update',
    { id: 'volume', properties: { value: 1.5 } },
    'Invalid value for lv_slider.value: not an integer',
  ],
  ...['0,0', '0,0;a,b;5,5', '0 0;5 5'].map((points): [string, object, string] => [
    'widget_add',
    { type: 'lv_line', x: 0, y: 0, properties: { points } },
    'Invalid value for lv_line.points: not two points or more, such as "0,0;0,100"',
  ]),
  [
    'widget_add',
    { type: 'lv_roller', x: 0, y: 0, properties: { rollerOptions: ['a'] } },
    'properties.rollerOptions: takes one text, number or boolean; widget_catalog tells which properties there are',
  ],
  ['widget_update', { id: 'ok' }, 'Nothing to change.'],
  ['widget_update', { id: 'ok', varName: 'ab' }, '"ab" is not a valid C identifier.'],
  [
    'widget_update',
    { id: 'ok', varName: 'title' },
    'varName "title" is already used in the project.',
  ],
  [
    'widget_update',
    { id: 'ok', varName: 'int' },
    'No code could be generated with this name: int is not a valid C identifier: widget "int" (screen "screen").',
  ],
  [
    'screen_create',
    { name: 'screen_volume' },
    'No code could be generated with this name: ID_screen_volume is used by more than one object: screen "screen_volume", widget "volume" (screen "screen").',
  ],
  // LVGL 8 would take it for a share of the parent.
  ['widget_update', { id: 'ok', w: 9000 }, 'w 9000 is farther than LVGL can reach.'],
  [
    'widget_reparent',
    { id: 'panel', parentId: 'panel', x: 0, y: 0 },
    'panel cannot be moved into itself or one of its own children.',
  ],
  ['widget_duplicate', { id: 'ok', x: 1 }, 'Give x and y together or neither.'],
  [
    'widget_set_style',
    { id: 'title', part: 'knob', styles: { opa: 1 } },
    'lv_label has no style part "knob"',
  ],
  [
    'widget_set_style',
    { id: 'panel', styles: { bg_color: '#FF000080' } },
    'Invalid value for style bg_color: "#FF000080"',
  ],
  // LVGL would write past its memory.
  [
    'widget_set_style',
    { id: 'panel', styles: { border_width: -1 } },
    'Invalid value for style border_width: -1',
  ],
  [
    'widget_set_style',
    { id: 'panel', styles: { pad_top: 100_000 } },
    'Invalid value for style pad_top: 100000',
  ],
  [
    'widget_set_style',
    { id: 'title', styles: { text_font: 'Title' } },
    'Invalid value for style text_font: "Title"',
  ],
])('%s %j is refused', async (tool, args, message) => {
  expect(await aScreenWithPanel().refusal(tool, args)).toMatchObject({ message });
});

test('with one value comes what it needs to show, as in the panels', async () => {
  const line = aWidget('lv_line', { id: 'line', linePoints: Array(2).fill({ x: 1, y: 1 }) });
  const assistant = anAssistant({ widgets: [aWidget('lv_label', { id: 'title' }), line] });
  const color = { id: 'title', styles: { bg_color: '#FF0000' } };
  expect(await assistant.call('widget_set_style', color)).toMatchObject({
    set: ['bg_color', 'bg_opa'],
  });
  const glass = { id: 'title', styles: { bg_color: '#00FF00', bg_opa: 0 } };
  await assistant.call('widget_set_style', glass);
  expect(assistant.editor.widget('title').styleChanges).toMatchObject([
    { property: 'bg_color', value: '#00FF00' },
    { property: 'bg_opa', value: 0 },
  ]);

  const points = ' 0,0; 5,-5;';
  await assistant.call('widget_update', { id: 'line', properties: { points } });
  expect(shownLinePoints(assistant.editor.widget('line'))).toEqual([
    { x: 0, y: 0 },
    { x: 5, y: -5 },
  ]);

  const chart = { type: 'lv_chart', x: 0, y: 0, properties: { type: 'SCATTER' } };
  const { id } = await assistant.call('widget_add', chart);
  expect(assistant.editor.widget(String(id)).chartSeries).toMatchObject([
    { xValuesText: expect.stringMatching(/^8,15,/) },
  ]);
});

test('a client that names the screen as parent learns how to', async () => {
  const place = { id: 'ok', parentId: 'screen', x: 0, y: 0 };
  expect(await aScreenWithPanel().refusal('widget_reparent', place)).toMatchObject({
    hint: expect.stringMatching(/^That is a screen: .* leave parentId out/),
  });
});

test('a copy lies right above its original, and a widget is brought to the front', async () => {
  const assistant = aScreenWithPanel();
  const names = () => assistant.editor.widgets.map(({ varName }) => varName);
  await assistant.call('widget_duplicate', { id: 'panel', x: 0, y: 0 });
  expect(names()).toEqual(['panel', 'panel_copy', 'volume']);
  await assistant.call('widget_reparent', { id: 'panel', x: 0, y: 0 });
  expect(names()).toEqual(['panel_copy', 'volume', 'panel']);
});

test('a copy lies on the page of its original, whichever page the user sees', async () => {
  const tabPages = ['one', 'two'].map((name) => ({ id: name, name, content: '' }));
  const children = [aWidget('lv_btn', { id: 'ok' })];
  const tabs = aWidget('lv_tabview', { id: 'tabs', tabPages, children });
  const assistant = anAssistant({ widgets: [tabs], activeSlots: { tabs: 1 } });
  await assistant.call('widget_duplicate', { id: 'ok' });
  const slots = assistant.editor.widget('tabs').children.map(({ parentSlot }) => parentSlot);
  expect(slots).toEqual([undefined, undefined]);
});

test('what hand-written code names stays', async () => {
  const action = { id: 'a', type: 'custom-code', customCode: 'lv_obj_del(scr->title);' } as const;
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [action] };
  const writer = aWidget('lv_btn', { id: 'writer', events: [event] });
  const assistant = anAssistant({ widgets: [panel, writer] });
  expect(await assistant.refusal('widget_delete', { id: 'panel' })).toMatchObject({
    code: 'precondition-failed',
    message: expect.stringContaining('writer (LV_EVENT_CLICKED) mentions title'),
  });
  // Inside a component nobody but its own widgets can name them.
  const card = { id: 'card', name: 'Card', w: 99, h: 99, widgets: [panel, writer] };
  const inside = anAssistant({ kzProject: aProject({ components: [card] }) });
  await inside.call('component_open', { id: 'Card' });
  expect(await inside.refusal('widget_delete', { id: 'panel' })).toMatchObject({
    code: 'precondition-failed',
  });
  const removal = { id: 'writer', removeCodes: ['LV_EVENT_CLICKED'] };
  expect(await assistant.refusal('widget_set_events', removal)).toMatchObject({
    code: 'precondition-failed',
  });
});

const general = (property: string, value: string | number) => ({
  type: 'set-general',
  target: 'panel',
  property,
  value,
});
const onClick = (...actions: object[]) => ({ add: [{ code: 'LV_EVENT_CLICKED', actions }] });

test.each<[string, object, string[]]>([
  [
    'widget_update',
    { id: 'title', varName: 'heading' },
    ['title, which is gone. Change it here: ok (LV_EVENT_CLICKED), custom/own.c:1.'],
  ],
  [
    'component_create',
    { widgets: ['ok', 'title', 'auto'] },
    ['title, which is gone. Change it here: custom/own.c:1.'],
  ],
  [
    'screen_update',
    { id: 'screen', name: 'main' },
    [
      'ui_home_Button_1, which is gone. Change it here: ok (LV_EVENT_CLICKED).',
      'home, which is gone. Change it here: custom/own.c:2.',
    ],
  ],
  ['widget_update', { id: 'title', x: 4 }, []],
])('a client learns which code it has broken by %s', async (tool, args, told) => {
  const customCode = 'swap(scr->title, scr->ui_home_Button_1);';
  const actions = [{ id: '1', type: 'custom-code', customCode }] as const;
  const events = [{ id: '1', code: 'LV_EVENT_CLICKED', actions }];
  const autoNamed = { varName: 'ui_home_Button_1', varNameAutoGenerated: true, autoNameIndex: 1 };
  const content = 'hide(ui->title);\nhome_t *home;';
  const codegenReadCustomFiles = async () => [{ relativePath: 'custom/own.c', content }];
  vi.stubGlobal('api', { codegenReadCustomFiles } satisfies Partial<Api>);
  onTestFinished(() => void vi.unstubAllGlobals());
  const widgets = [
    aWidget('lv_btn', { id: 'ok', events }),
    aWidget('lv_label', { id: 'title' }),
    aWidget('lv_btn', { id: 'auto', ...autoNamed }),
  ];
  const assistant = anAssistant({
    projectFilePath: '/demo/demo.kzlvgl',
    kzProject: aProject({ screens: [aScreen({ name: 'home', widgets })] }),
  });
  const { warnings = [] } = await assistant.call(tool, args);
  expect(warnings).toEqual(told.map((text) => `The user's own code still says ${text}`));
});

test('events do what was asked, in the order of their targets', async () => {
  const assistant = aScreenWithPanel();
  await assistant.call('widget_set_events', {
    id: 'ok',
    ...onClick(
      general('add_flag', 'clickable, scrollable'),
      { type: 'set-value', target: 'volume', property: 'value', value: 7 },
      { type: 'screen-jump', screen: 'Settings' },
    ),
  });
  expect(
    await assistant.call('widget_set_events', {
      id: 'ok',
      ...onClick(general('position', '10 , -20')),
    }),
  ).toMatchObject({
    added: [{ code: 'LV_EVENT_CLICKED', actionCount: 1, appended: true }],
    events: [{ code: 'LV_EVENT_CLICKED', actionCount: 4 }],
  });
  const { events = [] } = assistant.editor.widget('ok');
  expect(events[0]?.handlerName).toBe('ok_clicked');
  expect(events[0]?.actions).toMatchObject([
    {
      type: 'set-style',
      generalChanges: [{ property: 'add_flag', value: 'clickable,scrollable' }],
    },
    { type: 'set-style', generalChanges: [{ property: 'position', value: '10,-20' }] },
    { type: 'set-style', valueChanges: [{ property: 'value', value: 7 }] },
    { type: 'screen-jump', targetScreenId: 'more', screenAnimDurationMs: 200 },
  ]);
  const jump = { type: 'screen-jump', screen: 'more' };
  expect(
    await assistant.refusal('widget_set_events', { id: 'ok', ...onClick(jump) }),
  ).toMatchObject({ message: 'An event can contain only one screen-jump.' });
});

test('a client learns that a jump deletes what the user has set', async () => {
  const assistant = aScreenWithPanel();
  const jump = (fields = {}) =>
    assistant.call('widget_set_events', {
      id: 'ok',
      removeCodes: assistant.editor.widget('ok').events ? ['LV_EVENT_CLICKED'] : [],
      ...onClick({ type: 'screen-jump', screen: 'Settings', ...fields }),
    });
  expect(await jump()).toMatchObject({ warnings: [expect.stringMatching(/set on it \(volume\)/)] });
  expect(await jump({ autoDelete: false })).not.toHaveProperty('warnings');
});

test.each<[id: string, action: object, error: object]>([
  ['title', general('visible', 'hide'), { details: { requiredFlag: 'clickable' } }],
  ['ok', general('visible', 'off'), { message: 'Invalid value for visible: "off".' }],
  ['ok', general('position', '1,2,3'), { message: 'Invalid value for position: "1,2,3".' }],
  ['ok', { type: 'screen-jump' }, { message: 'Action "screen-jump" requires "screen".' }],
  [
    'ok',
    { type: 'screen-jump', screen: 'screen' },
    { message: 'Cannot jump to the screen the widget is on (screen).' },
  ],
  [
    'ok',
    { type: 'set-value', target: 'title', property: 'value', value: 1 },
    { message: 'title (lv_label) does not support set-value "value"' },
  ],
])('a click on %s can’t do %j', async (id, action, error) => {
  const args = { id, ...onClick(action) };
  expect(await aScreenWithPanel().refusal('widget_set_events', args)).toMatchObject(error);
});

test('a keyboard comes up for the text area that is named as its target', async () => {
  const widgets = ['name', 'town'].map((id) => aWidget('lv_textarea', { id }));
  const assistant = anAssistant({ widgets: [...widgets, aWidget('lv_label', { id: 'title' })] });
  const isBound = (id: string) => (assistant.editor.widget(id).events ?? []).length > 0;
  const place = { type: 'lv_keyboard', x: 0, y: 112 };
  const { id } = await assistant.call('widget_add', {
    ...place,
    properties: { target_textarea: 'name' },
  });
  expect(['name', 'town'].map(isBound)).toEqual([true, false]);
  await assistant.call('widget_update', { id, properties: { target_textarea: 'town' } });
  expect(['name', 'town'].map(isBound)).toEqual([false, true]);
  expect(assistant.editor.widget(String(id)).properties.target_textarea).toBe('town');
  const wrong = { id, properties: { target_textarea: 'title' } };
  expect((await assistant.refusal('widget_update', wrong)).message).toBe('title is no text area.');
});

test('the events that bind a keyboard are nobody’s to change', async () => {
  const textarea = aWidget('lv_textarea', { id: 'name' });
  const keyboard = aWidget('lv_keyboard', { id: 'keys', keyboardTargetIds: ['name'] });
  const bound = buildKeyboardBindingEvents([], keyboard, textarea, true);
  const assistant = anAssistant({ widgets: [keyboard, { ...textarea, events: bound }] });
  const action = { type: 'set-general', target: 'name', property: 'width', value: 300 };
  const focused = { code: 'LV_EVENT_FOCUSED', actions: [action] };
  await assistant.call('widget_set_events', { id: 'name', add: [focused] });
  expect(assistant.editor.widget('name').events).toEqual([
    ...bound,
    expect.objectContaining({ code: 'LV_EVENT_FOCUSED', actions: [expect.anything()] }),
  ]);
  await assistant.call('widget_set_events', { id: 'name', removeCodes: ['LV_EVENT_FOCUSED'] });
  expect(assistant.editor.widget('name').events).toEqual(bound);
});

test('the catalogue tells what a type can do', async () => {
  const assistant = anAssistant();
  expect(await assistant.call('widget_catalog', { type: 'lv_label' })).toMatchObject({
    properties: [{ key: 'text', type: 'TEXT' }, { key: 'long_mode' }],
    styles: { main: { properties: { bg_color: 'COLOR', radius: 'INT' } } },
    events: { input: expect.arrayContaining(['LV_EVENT_CLICKED']) },
    eventsRequireFlag: { LV_EVENT_CLICKED: 'clickable' },
  });
  expect(await assistant.call('widget_catalog', { type: 'lv_btn' })).toMatchObject({
    eventsRequireFlag: expect.not.objectContaining({ LV_EVENT_CLICKED: 'clickable' }),
  });
});

test.each([
  ['v8.3.11', []],
  ['v9.6.0', [expect.stringContaining('no numbers at its axes')]],
])('the catalogue tells what the charts of LVGL %s lack', async (lvglVersion, notes) => {
  const assistant = anAssistant({ kzProject: aProject({ lvglVersion }) });
  expect(await assistant.call('widget_catalog', { type: 'lv_chart' })).toMatchObject({
    notes: [expect.stringContaining('Only the user can edit chartSeries and chartAxes'), ...notes],
  });
});

test('a tree is cut where the client wants it, and a widget comes with all its values', async () => {
  const assistant = aScreenWithPanel();
  expect(await assistant.call('widget_tree', { maxDepth: 1 })).toMatchObject({
    widgetCount: 4,
    tree: [{ id: 'panel', childCount: 2 }, { id: 'volume' }],
  });
  expect(await assistant.call('widget_get', { varName: 'volume' })).toMatchObject({
    parent: null,
    properties: { min: 0, max: 100 },
    children: [],
  });
});
