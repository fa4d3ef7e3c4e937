/*
 * Builds a project in two passes from one seeded picker. The first makes the bare widgets of all
 * screens, and the second adds events, timers and actions, which can thus point to screens and
 * widgets that come later in the list. All random choices draw on the same picker, so a pick that
 * is added, removed or moved can change everything after it for the same seed.
 */
import { type Picker, randomPicker, seededRandom } from '../design-kit/directions/seeded-random.ts';
import type { ComponentDef } from '../model/components/component-def.ts';
import { componentActionOperations } from '../model/components/component-operations.ts';
import { contentChangeProps } from '../model/events/change-props.ts';
import {
  type ActionFields,
  type EventAction,
  type EventActionType,
  patchAction,
  screenAnimTypes,
} from '../model/events/event-action.ts';
import { eventAvailability } from '../model/events/event-availability.ts';
import type { EventBinding } from '../model/events/event-binding.ts';
import { profileEventTypes } from '../model/lvgl/profiles.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Screen } from '../model/project/screen.ts';
import { listTextSetterTable, textSetterTable } from '../model/texts/text-setters.ts';
import { listFieldTexts } from '../model/texts/widget-texts.ts';
import type { TimerDef } from '../model/timers/timer-def.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from './records.ts';
import { aNewWidget } from './widget-samples.ts';

/**
 * A design with translated widgets of all types, and with events and timers that do anything to
 * anything. The same seed gives the same one.
 */
export function randomProject(seed: number, lvglVersion: string): ProjectDocument {
  const picker = randomPicker(seededRandom(seed));
  // The screen's name is part of each widget's id, "home_0" to "setup_7", so ids are unique across
  // the screens and can serve as action targets.
  const bare = ['home', 'menu', 'setup'].map((name) => {
    const widgets = Array.from({ length: 8 }, (_, index) =>
      randomWidget(`${name}_${index}`, picker, lvglVersion),
    );
    return aScreen({ id: name, name, widgets });
  });
  // Properties are evaluated from top to bottom, so the screens make their picks before the
  // "clock" timer does. Swapping the two would give other projects for the same seeds.
  return aProject({
    lvglVersion,
    display: { width: 320, height: 240, colorDepth: 16 },
    settings: { useMultiLanguage: true },
    components: [card],
    screens: bare.map((screen) => withEvents(screen, bare, picker, lvglVersion)),
    timers: [randomTimer('clock', bare, picker)],
    i18n: {
      languages: languages.map((code) => ({ code, displayName: code })),
      entries: [
        { key: 'short', values: { en: 'On', de: 'An', fr: 'Oui' } },
        { key: 'long', values: { en: 'Language', de: 'Sprache der Anzeige', fr: 'Langue' } },
      ],
    },
  });
}

const languages = ['en', 'de', 'fr'];

/**
 * Other functions refer to its trigger "chosen" and its action "open" by these ids, so they must
 * be renamed together. The button starts at y 50, below the dropdown, which is 40 high by default.
 */
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 150,
  h: 100,
  widgets: [
    translated(aWidget('lv_dropdown', { id: 'choice', dropdownOptions: ['One', 'Two'] })),
    aWidget('lv_btn', { id: 'button', y: 50 }),
  ],
  triggers: [{ id: 'chosen', name: 'chosen', widgetId: 'choice', code: 'LV_EVENT_VALUE_CHANGED' }],
  actions: [{ id: 'open', name: 'open', widgetId: 'choice', operation: 'open' }],
};

function randomWidget(name: string, picker: Picker, lvglVersion: string): WidgetNode {
  const types = getWidgetRegistry(lvglVersion).getAllWidgets();
  // The type is picked even when the widget becomes a component, which happens about once in ten
  // times.
  const { type } = picker.pick(types);
  const made = picker.chance(0.1)
    ? aWidget('ui_component', { componentId: card.id, w: card.w, h: card.h })
    : aNewWidget(type, 320, lvglVersion);
  if (!made) throw new Error(`no ${type}`);
  const flags = picker.chance(0.5) ? ['clickable', 'checkable', 'scrollable'] : undefined;
  // Sixteen places on a display of 320 by 240. Two widgets may get the same one, and wide ones may
  // reach beyond the edge.
  const [x, y] = [picker.pick([0, 80, 160, 240]), picker.pick([0, 60, 120, 180])];
  return translated({ ...made, id: name, varName: name, x, y, flags });
}

/** The widget with a translation for each of its texts. */
function translated(widget: WidgetNode): WidgetNode {
  // Neighbouring texts get different keys: indexes 0, 1 and 2 give "long", "short" and "long". A
  // change of language thus changes texts of different lengths.
  const keyAt = (index: number) => (index % 2 ? 'short' : 'long');
  // A type that is in neither table has no texts to translate, and gets two empty records.
  const properties = Object.keys(textSetterTable[widget.type] ?? {});
  const fields = Object.keys(listTextSetterTable[widget.type] ?? {});
  return {
    ...widget,
    textKeys: Object.fromEntries(properties.map((property, index) => [property, keyAt(index)])),
    listTextKeys: Object.fromEntries(
      fields.map((field) => [field, listFieldTexts(widget, field).map((_, index) => keyAt(index))]),
    ),
  };
}

function withEvents(
  screen: Screen,
  screens: readonly Screen[],
  picker: Picker,
  lvglVersion: string,
): Screen {
  const eventsOf = (type: string, flags?: readonly string[]): EventBinding[] => {
    // Keeps the events of this LVGL version for which eventAvailability has nothing to report
    // about this type with these flags.
    const offered = profileEventTypes(lvglVersion).filter(
      ({ code }) => eventAvailability(code, type, flags) === undefined,
    );
    // About half of the bindings take the click outright and the others any offered event, so "a"
    // and "b" may both listen to the same one.
    return ['a', 'b'].map((id) => {
      const code = picker.chance(0.5) ? 'LV_EVENT_CLICKED' : picker.pick(offered).code;
      return {
        id,
        code,
        ...(type === 'ui_component' && { triggerId: 'chosen' }),
        ...(picker.chance(0.2) && { buttonIndex: picker.pick([0, 1, 2]) }),
        // Own code that moves the widgets each time that widgets are moved never ends.
        actions: randomActions(screens, picker, screen).filter(
          (action) => action.type !== 'custom-code' || !/(SIZE|CHILD|LAYOUT)_CHANGED/.test(code),
        ),
      };
    });
  };
  // The actions get the bare screens to choose from, not the ones made here. They only take ids
  // and types from them, which this step leaves alone.
  return {
    ...screen,
    events: eventsOf('screen'),
    timers: [randomTimer('tick', screens, picker, screen)],
    widgets: screen.widgets.map((widget) => ({
      ...widget,
      events: eventsOf(widget.type, widget.flags),
    })),
  };
}

function randomTimer(
  varName: string,
  screens: readonly Screen[],
  picker: Picker,
  screen?: Screen,
): TimerDef {
  // The timer of the screen "home" gets the id "tick_home", which is how timer actions find it.
  // The project's own timer has no screen, so its id is "clock_undefined".
  return {
    id: `${varName}_${screen?.id}`,
    varName,
    periodMs: picker.pick([330, 1000, 5000]),
    autoStart: picker.chance(0.8),
    activeOnly: picker.chance(0.5),
    actions: randomActions(screens, picker, screen),
  };
}

/**
 * Without a screen, one is picked once per call, so both actions have their target widgets on the
 * same screen. A jump may still lead to any screen.
 */
function randomActions(
  screens: readonly Screen[],
  picker: Picker,
  screen = picker.pick(screens),
): EventAction[] {
  return ['1', '2'].map((id) => {
    const target = picker.pick(screen.widgets);
    // Undefined when no content property fits the target's type, and then valueChanges is
    // undefined as well.
    const content = contentChangeProps.find(({ widgetTypes }) => widgetTypes.includes(target.type));
    const track = { enabled: picker.chance(0.7), from: 100, to: 300, timeMs: 100, repeatCount: 2 };
    // Holds the settings for all action types at once, whichever type is picked, so each action
    // makes the same series of picks.
    const fields: ActionFields = {
      type: picker.pick(actionTypes),
      targetWidgetId: target.id,
      targetScreenId: picker.pick(screens).id,
      targetTimerId: `tick_${screen.id}`,
      timerOperation: picker.pick(['start', 'stop']),
      screenAnimType: picker.pick(screenAnimTypes),
      screenAnimDurationMs: picker.pick([0, 200, 500]),
      screenAnimDelayMs: picker.pick([0, 0, 300]),
      screenAutoDelete: picker.chance(0.7),
      languageMode: picker.pick(['fixed', 'follow-target']),
      languageCode: picker.pick(languages),
      widgetOperation: picker.pick(componentActionOperations),
      componentActionId: 'open',
      customCode: 'ui_set_language((lang_type_t)((orv_get_language() + 1) % ORV_LANG_COUNT));',
      valueChanges: content && [{ property: content.key, value: 1 }],
      generalChanges: [{ property: 'width', value: picker.pick([50, 200]) }],
      styleChanges: [{ property: 'font_size', part: 'main', state: 'default', value: 20 }],
      animation: { move: track, zoom: track },
    };
    // The fields bring the picked type along, so patchAction gets the new type and its settings in
    // one step.
    return patchAction({ id, type: 'custom-code' }, fields);
  });
}

const actionTypes: readonly EventActionType[] = [
  'component-action',
  'custom-code',
  'play-animation',
  'screen-jump',
  'set-style',
  'switch-language',
  'timer-control',
  'widget-action',
];
