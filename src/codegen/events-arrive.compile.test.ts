/*
 * Runs generated programs in which a finger touches the screens, and looks in their output for the
 * events that arrived. Each event prints its own id, so a line of output stands for an event. The
 * tests cover what the editor offers for each widget type, events of single list items, and an
 * event that is raised again by its own code.
 */
import { expect } from 'vitest';
import { eventAvailability, type EventObstacle } from '../model/events/event-availability.ts';
import type { EventBinding } from '../model/events/event-binding.ts';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { Screen } from '../model/project/screen.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { testWithSanitizer, walkThroughScreens } from '../testing/run-sanitized.ts';
import { aNewWidget } from '../testing/widget-samples.ts';

/** An event that prints its id when it arrives. */
function printing(id: string, code: string, fields: Partial<EventBinding> = {}): EventBinding {
  // Declaring puts here spares the custom code an include. The id goes into a C string as it is,
  // so it must hold no quotes, backslashes or line breaks.
  const customCode = `extern int puts(const char *);\nputs("${id}");`;
  return { id, code, actions: [{ id, type: 'custom-code', customCode }], ...fields };
}

/** What the events of the screens print while a finger touches everything on them. */
async function touchScreens(lvglVersion: string, screens: readonly Screen[]): Promise<Set<string>> {
  const output = await walkThroughScreens(aProject({ lvglVersion, screens }), {}, { USE_ALL: '1' });
  // Without this line the program ended early, and a missing id would prove nothing.
  expect(output).toMatch(/^done$/m);
  // The set drops repeats, so it tells whether an event arrived but not how often.
  return new Set(output.split('\n'));
}

/** What the editor asks for before it offers an event. */
const missingFlags: { readonly [Obstacle in EventObstacle]?: string } = {
  needCheckable: 'checkable',
  needClickable: 'clickable',
};

for (const { id: lvglVersion, major } of lvglVersions) {
  testWithSanitizer(`LVGL ${major}: what a finger does arrives where it is offered`, async () => {
    const codes = ['LV_EVENT_CLICKED', 'LV_EVENT_VALUE_CHANGED'];
    const screens = getWidgetRegistry(lvglVersion)
      .getAllWidgets()
      .map(({ type }) => {
        // Asks without flags what stands in the way of each event, and sets the flag that removes
        // it: needCheckable gives checkable. An event without an obstacle is looked up as
        // internal, which has no entry and so adds no flag.
        const flags = codes.flatMap(
          (code) => missingFlags[eventAvailability(code, type) ?? 'internal'] ?? [],
        );
        // Asks again with those flags. An event that still has an obstacle is left out, since the
        // editor wouldn't offer it.
        const events = codes
          .filter((code) => eventAvailability(code, type, flags) === undefined)
          .map((code) => printing(`${type} ${code}`, code));
        const widget = { ...aNewWidget(type, 480, lvglVersion)!, flags, events };
        return aScreen({ id: type, name: `on_${type}`, widgets: [widget] });
      });
    const arrived = await touchScreens(lvglVersion, screens);
    const offered = screens.flatMap(({ widgets }) => widgets.flatMap(({ events = [] }) => events));
    // Comparing a list with an empty one makes a failure name the events that didn't arrive.
    expect(offered.filter(({ id }) => !arrived.has(id))).toEqual([]);
  });

  testWithSanitizer(`LVGL ${major}: each item of a list may have an event of its own`, async () => {
    const items = Array.from({ length: 64 }, (_, index) => `item ${index}`);
    const customCode = 'lv_event_stop_processing(e);';
    // Item 3 gets three click events in this order: one that prints, this one, and one that prints
    // "passed on". The first has to arrive and the last must not.
    const stop = { id: 'stop', type: 'custom-code', customCode } as const;
    const clicks = items.map((item, buttonIndex) =>
      printing(item, 'LV_EVENT_CLICKED', { buttonIndex }),
    );
    const list = aWidget('lv_list', {
      w: 200,
      h: 300,
      listItems: items.map((text) => ({ type: 'button', text })),
      events: [
        ...clicks,
        { id: 'stop', code: 'LV_EVENT_CLICKED', buttonIndex: 3, actions: [stop] },
        printing('passed on', 'LV_EVENT_CLICKED', { buttonIndex: 3 }),
        printing('list gone', 'LV_EVENT_DELETE'),
      ],
    });
    // These have a buttonIndex although the deletion concerns the whole widget, and must arrive
    // all the same. With the list's own event that makes three lines that end in "gone".
    const deleted = ['lv_dropdown', 'lv_roller'].map((type) =>
      aWidget(type, {
        x: 300,
        events: [printing(`${type} gone`, 'LV_EVENT_DELETE', { buttonIndex: 0 })],
      }),
    );
    const arrived = await touchScreens(lvglVersion, [aScreen({ widgets: [list, ...deleted] })]);
    expect(arrived).toContain('item 3');
    expect(arrived).not.toContain('passed on');
    expect([...arrived].filter((line) => line.endsWith('gone'))).toHaveLength(3);
  });

  testWithSanitizer(
    `LVGL ${major}: an event that its own code raises arrives each time`,
    async () => {
      const id = 'changed';
      const { actions } = printing(id, '');
      // Setting the text raises the same event while the first is still being handled, and the
      // return leaves the C function before its end. The generated code around it has to cope with
      // both.
      const customCode = 'lv_textarea_set_text(lv_event_get_target(e), "");\nif (e) return;';
      const restore = { id: 'restore', type: 'custom-code', customCode } as const;
      const events = [{ id, code: 'LV_EVENT_VALUE_CHANGED', actions: [...actions, restore] }];
      const screens = [aScreen({ widgets: [aWidget('lv_textarea', { events })] })];
      const output = await walkThroughScreens(
        aProject({ lvglVersion, screens }),
        {},
        { USE_ALL: '1' },
      );
      // Counts the lines themselves, as the set of touchScreens would merge them into one.
      expect(output.split('\n').filter((line) => line === id).length).toBeGreaterThan(2);
      expect(output).toMatch(/^done$/m);
    },
  );
}
