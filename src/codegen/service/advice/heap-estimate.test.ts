/*
 * Checks the heap estimate on small made-up projects, by the names and rounded kilobytes of what
 * it lists. The helpers build screens from a number of buttons, so that each expected size can be
 * worked out from the cost of one button. needsOf turns a warning into short texts in the order of
 * the warning, and gives undefined when there is none. Several tests pass a budget of 0, which any
 * need reaches, so the warning comes whatever the size.
 */
import { expect, test } from 'vitest';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { componentInstanceType, type WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { estimateScreenHeap } from './heap-estimate.ts';

/**
 * The id matters where an action has to find its target; the sums don't look at it.
 */
const aButton = (id = 'b') => aWidget('lv_btn', { id });

/** A button takes 387 bytes of LVGL 8. */
const screenOf = (buttons: number) =>
  aScreen({ name: `${buttons}`, widgets: Array.from({ length: buttons }, () => aButton()) });

/**
 * A missing warning gives undefined, not an empty list, so the two can't be mixed up.
 */
const needsOf = (warning: ReturnType<typeof estimateScreenHeap>) =>
  warning?.screens.map(({ screenName, estimatedKb }) => `${screenName}: ${estimatedKb}`);

test('the screens that exist at the same time count, and LVGL itself', () => {
  // 80 buttons take 80 * 387 = 30960 bytes, which with the screen itself rounds up to 31 KB; 50
  // buttons give 20 KB. The order is mixed on purpose here, as the estimate has to sort.
  const screens = [30, 80, 50, 10].map(screenOf);
  const resource = estimateScreenHeap(aProject({ screens }), 50);
  expect(resource).toMatchObject({ requiredKb: 57, budgetKb: 50, strategy: 'resource' });
  // The screens of 30 and 10 buttons are left out, as two at most exist while one replaces the
  // other: 31 + 20 + 6 = 57.
  expect(needsOf(resource)).toEqual(['80: 31', '50: 20', 'LVGL: 6']);

  // With this strategy no screen is left out, so all four are summed.
  const settings = { generationStrategy: 'performance' } as const;
  const performance = estimateScreenHeap(aProject({ screens, settings }), 50);
  expect(performance).toMatchObject({ strategy: 'performance' });
  expect(needsOf(performance)).toEqual(['80: 31', '50: 20', '30: 12', '10: 4', 'LVGL: 6']);
});

test('what a jump leaves in memory counts beside the two largest others', () => {
  // Gives an event whose jump either deletes the screen it leaves or keeps it.
  const jumpOff = (screenAutoDelete: boolean): EventBinding => {
    const jump = { id: 'j', type: 'screen-jump', targetScreenId: 'to', screenAutoDelete } as const;
    return { id: 'e', code: 'LV_EVENT_CLICKED', actions: [jump] };
  };
  // Both are lists of one event, ready to be put on a screen or a widget.
  const [keeping, deleting] = [[jumpOff(false)], [jumpOff(true)]];
  // Puts the widget one level down, so that a search of the top level alone would miss it.
  const inside = (child: WidgetNode) => ({ widgets: [aWidget('lv_obj', { children: [child] })] });
  const tab = {
    id: 'tab',
    name: 'tab',
    w: 9,
    h: 9,
    widgets: [aWidget('lv_btn', { events: keeping })],
  };
  const instance = aWidget(componentInstanceType, { componentId: 'tab' });
  // A budget of 0 makes the warning certain, so the names alone tell which screens were counted.
  const shown = (project: Partial<ProjectDocument>) =>
    estimateScreenHeap(aProject(project), 0)?.screens.map(({ screenName }) => screenName);

  // Three of these screens are kept: by an event of their own, by one of a nested widget, and by
  // one inside a component. The other two must not be.
  const screens = Object.entries({
    deleted: { events: deleting },
    events: { events: keeping },
    widget: inside(aWidget('lv_btn', { events: keeping })),
    component: inside(instance),
    plain: {},
  }).map(([name, fields]) => aScreen({ id: name, name, ...fields }));
  // These two are larger than the rest and take both places for screens that aren't kept. So a
  // small screen is listed only if a jump keeps it.
  const large = ['first', 'second'].map((name) => ({ ...screenOf(50), id: name, name }));
  const components = [tab as unknown as ComponentDef];
  expect(shown({ components, screens: [...screens, ...large] })).toEqual([
    ...['first', 'second', 'component', 'widget', 'events', 'LVGL'],
  ]);

  // The list holds one event, so the default isn't used here.
  const [{ actions } = { actions: [] }] = keeping;
  const timer = { id: 't', varName: 'timer1', periodMs: 9, autoStart: true, actions };
  // A global timer isn't bound to a screen, so its jump keeps all five; the one more is LVGL.
  expect(shown({ timers: [timer], screens })).toHaveLength(screens.length + 1);
});

test('the warning comes at four fifths of the memory', () => {
  const project = aProject({ screens: [screenOf(68)] });
  // 68 buttons round up to 26 KB, and LVGL adds 6. 32 is exactly 80% of 40, so the limit itself
  // already warns, while 80% of 41 is 32.8.
  expect(estimateScreenHeap(project, 40)?.requiredKb).toBe(32);
  expect(estimateScreenHeap(project, 41)).toBeUndefined();
});

test('screens that hang LVGL 9 with 96 KB are told', () => {
  const types = { lv_btn: 60, lv_slider: 10, lv_dropdown: 10, lv_label: 20 };
  const widgets = Object.entries(types).flatMap(([type, count]) =>
    Array.from({ length: count }, () => aWidget(type)),
  );
  // Each screen holds the same 100 widgets. Together with LVGL that is 39 + 39 + 7 = 85 KB, above
  // the 76.8 KB at which the warning starts.
  const screens = ['one', 'two'].map((name) => aScreen({ name, widgets }));
  const project = aProject({ lvglVersion: 'v9.6.0', screens });
  expect(needsOf(estimateScreenHeap(project, 96))).toEqual(['one: 39', 'two: 39', 'LVGL: 7']);
});

test('a screen holds the widgets of its components, and its animations', () => {
  const card = { id: 'card', name: 'card', w: 9, h: 9, widgets: screenOf(50).widgets };
  // Two instances of one component count twice: 100 buttons are 38700 bytes, or 37.8 KB before the
  // screen and the roots are added.
  const instances = ['a', 'b'].map((id) =>
    aWidget(componentInstanceType, { id, componentId: 'card' }),
  );
  const cat = aWidget('lv_gif', { id: 'cat' });
  const project = aProject({
    components: [card as unknown as ComponentDef],
    screens: [aScreen({ name: 'cards', widgets: instances }), aScreen({ widgets: [cat] })],
  });
  // Stands in for the sizes read from files: 9 KB for the one GIF, which the widget and the screen
  // raise to 10.
  const gifPixelBytes = ({ id }: { id: string }) => (id === 'cat' ? 9 * 1024 : 0);
  expect(needsOf(estimateScreenHeap(project, 0, { gifPixelBytes }))).toEqual([
    'cards: 39',
    'screen: 10',
    'LVGL: 6',
  ]);
});

test('the widget with the largest layer has to be drawn as well', () => {
  // The change is for the pressed state, which counts too, since the layer is needed as soon as
  // the widget is pressed.
  const styled = (id: string, property: string, value: number | boolean) =>
    aWidget('lv_obj', {
      id,
      w: 200,
      h: 100,
      styleChanges: [{ property, part: 'main', state: 'pressed', value }],
    });
  // With one screen the needs are the screen, LVGL and then the layer, so index 2 is the layer, or
  // undefined without one.
  const layerOf = (lvglVersion: string, ...widgets: ReturnType<typeof aWidget>[]) =>
    needsOf(estimateScreenHeap(aProject({ lvglVersion, screens: [aScreen({ widgets })] }), 0))?.[2];
  const clipped = styled('clipped', 'clip_corner', true);
  const zoomed = styled('zoomed', 'transform_zoom', 300);
  // The whole widget would take 200 * 100 * 4 = 80000 bytes, but clipped corners are drawn in
  // strips, so the size of a strip is the limit.
  expect(layerOf('v9.6.0', clipped)).toBe('screen/clipped (layer): 24');
  expect(layerOf('v9.6.0', clipped, zoomed)).toBe('screen/zoomed (layer): 79');
  // LVGL 8 takes 3 bytes for each pixel here, so 60000 bytes give 59 KB instead of 79.
  expect(layerOf('v8.3.11', clipped, zoomed)).toBe('screen/zoomed (layer): 59');
  // 256 is the zoom that leaves the size as it is, so no layer is needed.
  expect(layerOf('v9.6.0', styled('plain', 'transform_zoom', 256))).toBeUndefined();
  // LVGL asks the main part alone.
  const onKnob = { property: 'transform_zoom', part: 'knob', state: 'default', value: 300 };
  expect(layerOf('v9.6.0', aWidget('lv_slider', { styleChanges: [onKnob] }))).toBeUndefined();

  const animation = { zoom: { enabled: true } };
  // The target is the other button, which has no style of its own: the animation alone makes it
  // need a layer.
  const zoom = { id: 'z', type: 'play-animation', targetWidgetId: 'b', animation } as const;
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [zoom] }];
  expect(layerOf('v9.6.0', aButton(), aWidget('lv_btn', { events }))).toBe('screen/b (layer): 16');

  const timer = { id: 't', varName: 'timer1', periodMs: 9, autoStart: true, actions: [zoom] };
  // The same action has to be found when a timer of the screen starts it instead of an event.
  const timed = aProject({
    lvglVersion: 'v9.6.0',
    screens: [aScreen({ widgets: [aButton()], timers: [timer] })],
  });
  expect(needsOf(estimateScreenHeap(timed, 0))?.[2]).toBe('screen/b (layer): 16');
});
