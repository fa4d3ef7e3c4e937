import { expect, test, vi } from 'vitest';
import type { EventAction } from '../../model/events/event-action.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { anAssistant, type TestAssistant } from '../../testing/an-assistant.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { t } from '../i18n/texts.ts';

const aThemedScreen = async (): Promise<TestAssistant> => {
  const assistant = anAssistant();
  await assistant.call('theme_apply', { theme: 'industrial-dark', accent: '#ff8f00' });
  return assistant;
};

test('a theme gives the project its text styles, backgrounds and accent', async () => {
  const assistant = anAssistant();
  const theme = { theme: 'industrial-dark', accent: '#ff8f00' };
  const before = assistant.editor.state;
  const trial = await assistant.call('theme_apply', { ...theme, dryRun: true });
  expect(trial).toMatchObject({ applied: false, screensRestyled: ['screen'] });
  expect(assistant.editor.state).toEqual(before);

  const sizes = { Display: 48, Title: 24, Body: 16, Caption: 12 };
  expect(await assistant.call('theme_apply', theme)).toMatchObject({
    accent: '#FF8F00',
    radius: 'default',
    typographies: Object.entries(sizes).map(([id, size]) => ({ id, size })),
    metrics: { margin: 12, gap: 8, touchSize: 40, rowHeight: 44 },
  });
  const { kzProject } = assistant.editor.state;
  expect(kzProject).toMatchObject({
    screens: [{ background: '#0F1419', backgroundOpacity: 255 }],
    mcpTheme: { base: 'industrial-dark', accent: '#FF8F00' },
  });
  expect(await assistant.call('theme_apply', theme)).toMatchObject({ screensRestyled: [] });
  expect(assistant.editor.state.kzProject).toEqual(kzProject);

  // Also where nothing else changes, the accent is a step of its own.
  await assistant.call('theme_apply', { theme: 'industrial-dark', radius: 'round' });
  expect(assistant.editor.undo().state.kzProject).toEqual(kzProject);
  const { kzProject: former } = assistant.editor.undo().state;
  expect([former?.typographies, former?.mcpTheme]).toEqual([undefined, undefined]);
  expect(assistant.editor.redo().state.kzProject).toEqual(kzProject);
});

test('a theme lasts as long as a screen has its background', async () => {
  const assistant = anAssistant();
  await assistant.call('theme_apply', { theme: 'clean-light' });
  const params = { items: [{ label: 'Language' }] };
  const part = { pattern: 'settings_list', params, dryRun: true };
  // Nothing is said of switches where there are none.
  expect(await assistant.call('pattern_insert', part)).not.toHaveProperty('notes');
  await assistant.call('screen_update', { id: 'screen', background: '#102030' });
  expect(await assistant.refusal('pattern_insert', part)).toMatchObject({
    message: expect.stringContaining('No theme is applied'),
  });
});

test('a theme names the text sizes that it sets back', async () => {
  const assistant = await aThemedScreen();
  await assistant.call('typography_set', { operations: [{ op: 'set', id: 'Title', size: 36 }] });
  const accent = { theme: 'industrial-dark', accent: '#e53935' };
  expect(await assistant.call('theme_apply', accent)).toMatchObject({
    warnings: [expect.stringMatching(/^The theme sets text sizes back: Title from 36 to 24\./)],
  });
});

test('another theme tells what it leaves in the colours of the old one', async () => {
  const assistant = await aThemedScreen();
  await assistant.call('pattern_insert', {
    pattern: 'data_card',
    params: { title: 'A', value: '1' },
  });
  expect(
    await assistant.call('theme_apply', { theme: 'industrial-dark', accent: '#ff8f00' }),
  ).not.toHaveProperty('warnings');
  expect(await assistant.call('theme_apply', { theme: 'clean-light' })).toMatchObject({
    warnings: [expect.stringMatching(/^3 widgets keep colors of the previous theme, such as ui_/)],
  });
});

test('a part is built at once, with its keyboard bound, and one undo takes it back', async () => {
  const assistant = await aThemedScreen();
  const answer = await assistant.call('pattern_insert', { pattern: 'keyboard' });
  expect(answer).toMatchObject({ committed: true, designCheck: { warnings: 0 } });
  const { widgets } = assistant.editor;
  const keyboard = widgets.find(({ type }) => type === 'lv_keyboard');
  expect(keyboard?.keyboardTargetIds).toHaveLength(1);
  expect(assistant.editor.undo().widgets).toEqual([]);
});

test('a part tells what it covers', async () => {
  const assistant = await aThemedScreen();
  const insert = (pattern: string, params: object) =>
    assistant.call('pattern_insert', { pattern, params });
  await insert('slider_row', { items: Array(3).fill({ label: 'Light', value: 1 }) });
  const items = [{ label: 'Home' }, { label: 'Setup' }];
  expect(await insert('bottom_nav', { items })).toMatchObject({
    notes: [expect.stringMatching(/^It covers a part of ui_\w+_Container_1\./)],
  });
  expect(await insert('icon_button', { icon: 'ok' })).not.toHaveProperty('notes');
});

test('all screens can have the same tabs, and each opens the other ones', async () => {
  const screens = ['home', 'setup'].map((id) => aScreen({ id, name: `${id} page` }));
  const assistant = anAssistant({ kzProject: aProject({ screens }), activeScreenId: 'home' });
  await assistant.call('theme_apply', { theme: 'industrial-dark' });
  const items = screens.map(({ id, name }) => ({ label: id, target: name }));
  await assistant.call('pattern_insert', { pattern: 'bottom_nav', params: { items } });
  const tabs = assistant.editor.widgets[0]?.children.filter(({ type }) => type === 'lv_btn');
  const opened = tabs?.map(({ events = [] }) => events.flatMap(({ actions }) => actions));
  expect(opened).toMatchObject([[], [{ targetScreenId: 'setup' }]]);
});

test('a part has room for its texts in the fonts that the user chose', async () => {
  const assistant = await aThemedScreen();
  const fontFile = 'preset:Montserrat-Medium.ttf';
  await assistant.call('typography_set', { operations: [{ op: 'set', id: 'Title', fontFile }] });
  await assistant.call('pattern_insert', { pattern: 'title_bar', params: { title: 'Brewing' } });
  const title = assistant.editor.widgets[0]?.children[0];
  // So wide is the word in that font at 24 px.
  expect(title?.w).toBeGreaterThanOrEqual(104);
  await assistant.call('widget_update', { id: title?.id, w: 100 });
  expect(await assistant.call('design_lint')).toMatchObject({ summary: { warnings: 1 } });
});

test('inside a component a part fits its frame, in the sizes of the display', async () => {
  const assistant = await aThemedScreen();
  await assistant.call('component_create', { name: 'Card', w: 200, h: 120 });
  expect(
    await assistant.call('pattern_insert', { pattern: 'title_bar', params: { title: 'Oven' } }),
  ).toMatchObject({ box: { x: 0, y: 0, w: 200, h: 44 } });
  const wide = { pattern: 'title_bar', params: { title: 'Oven' }, w: 300 };
  expect(await assistant.refusal('pattern_insert', wide)).toMatchObject({
    message: expect.stringContaining('does not fit in the 200x120 display'),
  });
});

const panel = { tool: 'widget_add', as: 'panel', args: { type: 'lv_obj', x: 8, y: 8 } };

test('operations of a batch name what earlier ones created', async () => {
  const assistant = anAssistant();
  const properties = { text: '$5' };
  const label = {
    tool: 'widget_add',
    args: { type: 'lv_label', x: 8, y: 8, parentId: '$panel', properties },
  };
  const trial = await assistant.call('ops_apply', { ops: [panel, label], dryRun: true });
  expect(trial).toMatchObject({ committed: false, widgetCount: { before: 0, after: 2 } });
  expect(trial).not.toHaveProperty('designCheck');
  expect([assistant.editor.widgets, assistant.editor.log, assistant.editor.sent]).toEqual([
    [],
    [],
    [],
  ]);

  await assistant.call('ops_apply', { ops: [panel, label] });
  expect(assistant.editor.widgets).toMatchObject([{ children: [{ properties }] }]);
  expect(assistant.editor.undo().widgets).toEqual([]);
});

test.each<[ops: object[], error: object]>([
  [
    [panel, { tool: 'widget_update', args: { id: '$nope', x: 1 } }],
    {
      code: 'invalid-argument',
      message:
        'Operation 1 (widget_update) failed: Unknown reference "$nope". Nothing was applied.',
      hint: 'Aliases defined by earlier operations: $panel.',
      details: { opIndex: 1, tool: 'widget_update', rolledBack: true },
    },
  ],
  [
    [panel, { tool: 'widget_update', args: { id: '$panel', colour: 1 } }],
    { code: 'invalid-argument', details: { opIndex: 1 } },
  ],
  [[panel, panel], { message: 'Alias "panel" is used by more than one operation.' }],
  [
    [{ tool: 'widget_delete', as: 'gone', args: { id: 'a' } }],
    { message: 'Operation 0 (widget_delete) cannot have an alias.' },
  ],
])('a batch with a mistake leaves nothing: %j', async (ops, error) => {
  expect(await anAssistant().refusal('ops_apply', { ops })).toMatchObject(error);
});

test('only the fixes that harm nothing are kept', async () => {
  const small = { w: 20, h: 20, properties: { text: '' } };
  const assistant = anAssistant({
    widgets: [
      aWidget('lv_btn', { id: 'alone', x: 100, y: 100, ...small }),
      aWidget('lv_btn', { id: 'left', x: 200, y: 200, ...small }),
      aWidget('lv_btn', { id: 'right', x: 224, y: 200, ...small, w: 40, h: 40 }),
    ],
  });
  const rules = ['touch-size'];
  expect(await assistant.call('design_autofix', { rules })).toMatchObject({
    committed: true,
    applied: [{ widget: { id: 'alone' } }],
    skipped: [{ widget: { id: 'left' }, reason: expect.stringMatching(/^It would create/) }],
  });
  expect([assistant.editor.widget('alone').w, assistant.editor.widget('left').w]).toEqual([40, 20]);
  assistant.editor.undo();
  expect(assistant.editor.widget('alone').w).toBe(20);
  expect(
    await assistant.call('design_autofix', { rules, maxFixes: 1, dryRun: true }),
  ).toMatchObject({ committed: false, applied: [{ widget: { id: 'alone' } }] });
  expect(assistant.editor.widget('alone').w).toBe(20);
});

test('a fix is tried again once another one has made room for it', async () => {
  const button = aWidget('lv_btn', { id: 'b', x: 20, y: 100, w: 100, h: 30 });
  const below = aWidget('lv_label', { id: 'l', x: 20, y: 134, w: 100, h: 20 });
  const assistant = anAssistant({ widgets: [button, below] });
  expect(await assistant.call('design_autofix')).toMatchObject({ skipped: [] });
  expect(assistant.editor.widgets).toMatchObject([{ y: 96, h: 40 }, { y: 136 }]);
});

test('a text that is faint in more than one way is repaired in each', async () => {
  const color = (state: string, value: string) => ({
    property: 'text_color',
    part: 'main',
    state,
    value,
  });
  const styleChanges = [color('default', '#FFFFFF'), color('focused', '#EEEEEE')];
  const label = aWidget('lv_label', { id: 'faint', properties: { text: 'Hi' }, styleChanges });
  const assistant = anAssistant({ widgets: [label] });
  await assistant.call('design_autofix', { rules: ['contrast'] });
  expect(assistant.editor.widget('faint').styleChanges).toEqual([
    color('default', '#000000'),
    color('focused', '#000000'),
  ]);
});

test('fixes that are offered can be applied together', async () => {
  const small = { y: 12, w: 60, h: 40, properties: { text: 'Brewing settings' } };
  const toTheRight = { property: 'text_align', part: 'main', state: 'default', value: 'RIGHT' };
  // One grows to the right, the other to the left, and there is room for one of them.
  const assistant = anAssistant({
    widgets: [
      aWidget('lv_btn', { id: 'left', x: 12, ...small }),
      aWidget('lv_btn', { id: 'right', x: 172, ...small, styleChanges: [toTheRight] }),
    ],
  });
  const { issues } = (await assistant.call('design_lint', { rules: ['text-fit'] })) as {
    readonly issues: readonly { readonly fix?: object }[];
  };
  const ops = issues.flatMap(({ fix }) => (fix ? [fix] : []));
  expect(issues).toHaveLength(2);
  expect(ops).toHaveLength(1);
  await assistant.call('ops_apply', { ops });
  expect(await assistant.call('project_validate', { checks: ['overlap'] })).toMatchObject({
    issues: [],
  });
});

test('fixes for one widget agree with each other', async () => {
  const assistant = anAssistant({
    widgets: [
      aWidget('lv_btn', { x: 3, y: 3, w: 50, h: 30 }),
      aWidget('lv_spinbox', { x: 200, y: 40, w: 120, h: 36 }),
    ],
  });
  const { issues } = (await assistant.call('design_lint')) as { issues: { fix?: object }[] };
  await assistant.call('ops_apply', { ops: issues.flatMap(({ fix }) => fix ?? []) });
  expect(await assistant.call('design_lint')).toMatchObject({ summary: { warnings: 0 } });
  expect(assistant.editor.widgets).toMatchObject([
    { x: 12, y: 12, w: 52, h: 40 },
    { w: 144, h: 40 },
  ]);

  // Higher to be hit, the button has to begin above where it does.
  const low = anAssistant({ widgets: [aWidget('lv_btn', { x: 20, y: 232, w: 101, h: 30 })] });
  const found = (await low.call('design_lint', { rules: ['touch-size', 'grid'] })) as {
    issues: { fix: { args: object } }[];
  };
  const place = { y: 228, h: 40 };
  expect(found.issues.map(({ fix }) => fix.args)).toMatchObject([place, { w: 100, ...place }]);
});

test('fixes for hundreds of widgets on one place are judged at once', async () => {
  // Minutes, if the whole screen were examined for each fix.
  const widgets = Array.from({ length: 1000 }, (_, at) =>
    aWidget('lv_btn', { id: `b${at}`, x: 11 }),
  );
  expect(await anAssistant({ widgets }).call('design_lint')).toMatchObject({ truncated: 903 });
});

test('no fix is offered that pushes a widget out of its tab', async () => {
  const small = aWidget('lv_btn', { id: 'ok', y: 0, h: 36 });
  const tabs = aWidget('lv_tabview', { w: 456, h: 120, children: [small] });
  const lint = (widgets: WidgetTree) =>
    anAssistant({ widgets }).call('design_lint', { rules: ['touch-size'] });
  const hint = expect.stringContaining('ok would stick out of lv_tabview.');
  expect(await lint([tabs])).toMatchObject({ issues: [{ hint }] });
  expect(await lint([{ ...tabs, h: 124 }])).toMatchObject({
    issues: [{ fix: { args: { h: 40 } } }],
  });
});

test('a message box does not grow into its neighbour', async () => {
  const box = aWidget('lv_msgbox', {
    ...{ x: 20, y: 20, w: 240, h: 80, msgboxButtons: ['OK'] },
    properties: { title: 'Frost', text: 'Close the vents.' },
  });
  const list = aWidget('lv_list', { x: 20, y: 108, w: 240, h: 80 });
  const fixed = (widgets: WidgetTree) =>
    anAssistant({ widgets }).call('design_autofix', { rules: ['text-fit'] });
  expect(await fixed([box])).toMatchObject({ applied: [{ fix: { args: { h: 128 } } }] });
  expect(await fixed([box, list])).toMatchObject({
    applied: [],
    skipped: [{ reason: expect.stringContaining('lv_list') }],
    remaining: { issues: [{ hint: expect.stringContaining('There is no room for that yet') }] },
  });
});

test('fixes that take long leave the editor free again', async () => {
  const widgets = ['a', 'b', 'c'].map((id, i) =>
    aWidget('lv_btn', { id, x: 80 * i + 20, y: 100, w: 20 }),
  );
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 6000));
  const answer = await anAssistant({ widgets }).call('design_autofix', { rules: ['touch-size'] });
  vi.restoreAllMocks();
  expect(answer).toMatchObject({ limitReached: true, note: expect.stringContaining('too long') });
});

test('a transparent screen beside a theme is told the background it lacks', async () => {
  const assistant = await aThemedScreen();
  const advice = expect.stringContaining('screen_update with background "#');
  expect(await assistant.call('screen_create', { name: 'bare' })).toMatchObject({
    backgroundOpacity: 0,
    next: advice,
  });
  await assistant.call('screen_set_active', { id: 'bare' });
  const { id } = (await assistant.call('widget_add', { type: 'lv_label', x: 12, y: 12 })) ?? {};
  await assistant.call('widget_set_style', { id, styles: { text_color: 'token:text' } });
  expect(await assistant.call('design_autofix')).toMatchObject({
    applied: [],
    remaining: { issues: [{ rule: 'contrast', hint: advice }] },
  });

  const background = '#0F1419';
  expect(await assistant.call('screen_create', { background })).not.toHaveProperty('next');
});

test.each([
  ['screen_create', { background: '#0F1419' }],
  ['component_create', { w: 100, h: 50, open: false }],
])('after %s the user can redo what was undone before', async (tool, args) => {
  const assistant = anAssistant({ widgets: [aWidget('lv_btn', { id: 'ok', x: 0 })] });
  assistant.editor.drag('ok', { by: 5 }).undo();
  await assistant.call(tool, args);
  expect(assistant.editor.redo().widget('ok').x).toBe(5);
});

test('screens are made, named, shown and deleted', async () => {
  const assistant = anAssistant({ widgets: [aWidget('lv_btn')] });
  const settings = await assistant.call('screen_create', {
    name: 'Settings',
    background: '#0f1419',
  });
  expect(settings).toMatchObject({
    index: 1,
    active: false,
    background: '#0F1419',
    backgroundOpacity: 255,
  });
  await assistant.call('widget_add', { type: 'lv_label', x: 0, y: 0 });
  expect(await assistant.call('screen_update', { id: 'screen', name: 'Home' })).toMatchObject({
    name: 'Home',
    renamedWidgets: 1,
  });
  expect(await assistant.call('screen_set_active', { id: 'Settings' })).toMatchObject({
    changed: true,
    discardedUndoSteps: 1,
  });
  expect(assistant.editor.state.past).toEqual([]);
  expect(await assistant.refusal('screen_delete', { id: 'Home' })).toMatchObject({
    details: { widgets: 2 },
  });
  expect(await assistant.call('screen_delete', { id: 'Home', force: true })).toMatchObject({
    deleted: { name: 'Home', widgets: 2 },
    active: { name: 'Settings' },
  });
  expect(await assistant.refusal('screen_delete', { id: 'Settings', force: true })).toMatchObject({
    message: 'The only screen of the project cannot be deleted.',
  });
});

test.each([
  ['se_ttings', /collides with the existing screen "Settings"/],
  ['ui_COMP_a', /reserved for custom component symbols/],
  ['ab', /not a valid screen name/],
  ['a'.repeat(201), /201 characters is too long/],
])('no screen is called %s', async (name, message) => {
  const kzProject = aProject({ screens: [aScreen(), aScreen({ id: 'b', name: 'Settings' })] });
  expect(await anAssistant({ kzProject }).refusal('screen_create', { name })).toMatchObject({
    message: expect.stringMatching(message),
  });
});

test('a component reports its events to the screen and takes its orders', async () => {
  const assistant = anAssistant({
    widgets: [aWidget('lv_btn', { id: 'up' }), aWidget('lv_slider', { id: 'level', y: 60 })],
  });
  const made = await assistant.call('component_create', { widgets: ['up', 'level'], name: 'Dial' });
  expect(made.instance).toMatchObject({ varName: 'ui_screen_Dial_1' });
  const { id } = made.instance as { readonly id: string };
  const triggers = [{ name: 'pressed', widget: 'up', event: 'LV_EVENT_CLICKED' }];
  const actions = [{ name: 'more', widget: 'level', operation: 'increment-value' }];
  await assistant.call('component_update', { id: 'dial', triggers, actions });
  const callMore = { type: 'component-action', target: id, componentAction: 'More' };
  expect(
    await assistant.call('widget_set_events', {
      id,
      add: [{ trigger: 'PRESSED', actions: [callMore] }],
    }),
  ).toMatchObject({ added: [{ code: 'LV_EVENT_CLICKED', trigger: 'pressed', appended: false }] });

  expect(await assistant.call('component_list', { id: 'Dial' })).toMatchObject({
    components: [{ instanceCount: 1, triggers: [{ widget: 'up' }], widgets: [{}, {}] }],
  });
  expect(await assistant.call('component_update', { id: 'Dial', triggers: [] })).toMatchObject({
    droppedTriggerEvents: 1,
    component: { triggers: [], actions: [{ name: 'more' }] },
  });
  expect(assistant.editor.widget(id).events).toEqual([]);
});

test('no component cuts off code and actions that reach across its border', async () => {
  const runs = (id: string, action: Partial<EventAction>) =>
    aWidget('lv_btn', {
      ...{ id, varName: id },
      events: [{ id, code: 'X', actions: [{ id, ...action } as EventAction] }],
    });
  const widgets = [
    runs('ok', { type: 'custom-code', customCode: 'f(scr->title);' }),
    runs('title', { type: 'widget-action', targetWidgetId: 'ok' }),
  ];
  const assistant = anAssistant({ widgets });
  expect(await assistant.refusal('component_create', { widgets: ['ok'] })).toMatchObject({
    code: 'precondition-failed',
    message: expect.stringContaining('title (X) mentions ok; ok (X) mentions title'),
  });
  await assistant.call('component_create', { widgets: ['ok', 'title'] });
});

test('undo brings no trigger back without what other screens had bound to it', async () => {
  const triggers = [{ id: 't', name: 'pressed', widgetId: 'up', code: 'LV_EVENT_CLICKED' }];
  const up = aWidget('lv_btn', { id: 'up' });
  const dial = { id: 'dial', name: 'Dial', w: 100, h: 100, widgets: [up], triggers };
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', triggerId: 't', actions: [] }];
  const instance = aWidget('ui_component', { id: 'i', componentId: 'dial', events });
  const screens = [aScreen(), aScreen({ id: 'other', name: 'other', widgets: [instance] })];
  const assistant = anAssistant({ kzProject: aProject({ screens, components: [dial] }) });
  await assistant.call('widget_add', { type: 'lv_btn', x: 0, y: 0 });
  expect(await assistant.call('component_update', { id: 'Dial', triggers: [] })).toMatchObject({
    droppedTriggerEvents: 1,
    discardedUndoSteps: 1,
    undoable: false,
  });
  const { kzProject } = assistant.editor.state;
  expect(assistant.editor.undo().state.kzProject).toBe(kzProject);
});

test('a component keeps a name that clients could not give', async () => {
  const component = { id: 'card', name: '卡片', w: 100, h: 100, widgets: [] };
  const assistant = anAssistant({ kzProject: aProject({ components: [component] }) });
  expect(await assistant.call('component_update', { id: '卡片', w: 120 })).toMatchObject({
    component: { name: '卡片', w: 120 },
    renamed: false,
  });
});

test('an empty component is filled while it is open', async () => {
  const assistant = anAssistant();
  expect(await assistant.call('component_create', { w: 100 })).toMatchObject({
    component: { name: 'CustomContainer1', w: 100, h: 160, open: true },
  });
  await assistant.call('widget_add', { type: 'lv_label', x: 0, y: 0 });
  const steps = { count: assistant.editor.state.past.length };
  const instance = { component: 'CustomContainer1', x: 5, y: 5 };
  expect(await assistant.refusal('component_instance_add', instance)).toMatchObject({
    code: 'precondition-failed',
  });
  expect(await assistant.call('component_close')).toMatchObject({
    closed: { widgets: [{ type: 'lv_label' }] },
    activeScreen: { id: 'screen' },
  });
  expect(assistant.editor.log).toContain(`[WARN] ${t('logs.mcp.undoClearedByComponent', steps)}`);
  const { id, ...size } = await assistant.call('component_instance_add', instance);
  expect(size).toMatchObject({ w: 100, h: 160 });
  await assistant.call('widget_update', { id, x: 10, w: 100 });
  expect(await assistant.refusal('widget_update', { id, w: 120 })).toMatchObject({
    message: expect.stringContaining('the size of its component "CustomContainer1", 100x160'),
  });
  expect(
    await assistant.refusal('widget_update', { id, properties: { text: 'On' } }),
  ).toMatchObject({
    message: expect.stringContaining('has no properties of its own'),
  });
  const update = { id: 'CustomContainer1', w: 60 };
  expect(await assistant.call('component_update', update)).toMatchObject({ undoable: true });
  expect(assistant.editor.undo().widgets).toMatchObject([{ w: 100 }]);
  const renaming = { id: 'CustomContainer1', name: 'Dial' };
  expect(await assistant.call('component_update', renaming)).toMatchObject({ undoable: false });
  const removal = { id: 'Dial', mode: 'remove' };
  expect(await assistant.refusal('component_delete', removal)).toMatchObject({
    details: { instances: 1 },
  });
  await assistant.call('component_delete', { ...removal, force: true });
  expect(assistant.editor.widgets).toEqual([]);
});

test('who changes a component learns what its instances show badly', async () => {
  const assistant = anAssistant();
  await assistant.call('component_create', { name: 'Card', w: 120, h: 80 });
  const text = { text: 'Temperature' };
  const label = { type: 'lv_label', x: 4, y: 4, w: 60, h: 20, properties: text };
  const { id } = await assistant.call('widget_add', label);
  const tooLong = expect.stringMatching(/^In component Card: .*"Temperature" .* needs/);
  expect(await assistant.call('design_lint')).toMatchObject({
    issues: [{ message: tooLong, fix: { args: { id, w: 104 } } }],
  });
  expect(await assistant.call('canvas_describe')).toMatchObject({
    component: { name: 'Card', size: { w: 120, h: 80 } },
    elements: [{ id, text: 'Temperature' }],
    findings: [{ kind: 'text-fit', message: tooLong }],
  });
  expect(await assistant.call('component_close')).toMatchObject({ warnings: [tooLong] });
  const place = { component: 'Card', x: 8, y: 8 };
  expect(await assistant.call('component_instance_add', place)).toMatchObject({
    designCheck: { warnings: 1 },
  });
  // It belongs to the component, which is closed.
  expect(await assistant.call('design_autofix')).toMatchObject({
    applied: [],
    skipped: [],
    remaining: { warnings: 1 },
  });

  await assistant.call('component_open', { id: 'Card' });
  await assistant.call('widget_update', { id, w: 104 });
  expect(await assistant.call('component_close')).not.toHaveProperty('warnings');
  expect(await assistant.call('component_update', { id: 'Card', w: 80 })).toMatchObject({
    warnings: [expect.stringContaining('reaches out of the 80x80 frame')],
  });
});
