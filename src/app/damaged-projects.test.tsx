/*
 * Puts wrong values into project fields, one at a time, and checks that the project still opens,
 * is drawn and becomes code. pathsIn lists the fields of a project, withValue makes a damaged copy
 * for each field and kind of damage, and failuresOf opens the copy in designStore and collects
 * what was thrown. The first tests cover the fields of each widget type, a later group covers the
 * rest of the project, and the last test covers unknown types of actions and shapes. The tests
 * share designStore, so each attempt starts by opening its own project.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { groupBy } from '../base/lists.ts';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import { canvasScene } from '../editor/canvas/canvas-scene.ts';
import { EventPanel } from '../editor/events/event-panel.tsx';
import { tFor } from '../editor/i18n/texts.ts';
import { WidgetPreview } from '../editor/preview/widget-preview.tsx';
import { widgetPreviews } from '../editor/preview/widget-previews.ts';
import { PropertiesDock } from '../editor/properties/properties-dock.tsx';
import { switchScreen } from '../editor/state/actions/document-switching.ts';
import { createProject } from '../editor/state/actions/lifecycle.ts';
import { selectTimer, selectWidget } from '../editor/state/actions/selection.ts';
import { designStore } from '../editor/state/design-store.ts';
import { previewRequestFromState } from '../editor/state/snapshots.ts';
import { TimersPanel } from '../editor/timers/timers-panel.tsx';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { globalTimerScreenId } from '../model/timers/timer-def.ts';
import { createTimer } from '../model/timers/timer-rules.ts';
import { isWidgetType, type WidgetType } from '../model/widgets/widget-catalogue.ts';
import { type WidgetLists, widgetLists } from '../model/widgets/widget-lists.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { sampleProject } from '../testing/sample-project.ts';
import { widgetSamples } from '../testing/widget-samples.ts';

/** What stands in the place of a right value. The text is one that every object has as a field. */
const damages = {
  missing: undefined,
  null: null,
  'a number': -7.5,
  'a text': 'constructor',
  'a list': [null],
  'an object': { constructor: null },
  huge: 1e8,
};

/**
 * Merged into the widget under test, because pathsIn finds just the fields that exist: a list left
 * out would never be damaged.
 */
const listsWithoutSample: Partial<Record<WidgetType, WidgetLists>> = {
  lv_keyboard: { keyboardTargetIds: ['name'] },
  lv_line: { linePoints: [0, 50].map((x) => ({ x, y: x })) },
};

const widgetTypes = Object.keys(widgetPreviews).filter(isWidgetType);

test.each(widgetTypes)('a damaged %s opens, is drawn and becomes code', (type) => {
  // One widget with all that any of its kind has.
  const samples = widgetSamples(type, 480).map((sample) => sample.widget);
  // Where samples share a field, the last one wins. For types without an entry in
  // listsWithoutSample the last argument is undefined, which Object.assign skips.
  const widget = Object.assign({}, ...samples, listsWithoutSample[type]);
  const project = aProject({ screens: [aScreen({ widgets: [widget] })] });
  const own = new Set(['x', 'y', 'w', 'h', 'properties', ...Object.keys(widgetLists)]);
  // The fifth name of a path such as screens.*.widgets.*.properties.src is the widget's field.
  // Deeper paths stay in, while shorter ones get '' and drop out.
  const paths = pathsIn(project).filter(([, , , , field = '']) => own.has(field));
  expect(failuresOf(project, paths)).toEqual([]);
});

test('a table of 100 million rows opens, too', () => {
  const table = aWidget('lv_table', { properties: { row_count: 1e8, col_count: 1e8 } });
  const project = aProject({ screens: [aScreen({ widgets: [table] })] });
  // The damage goes to the version, so the table reaches drawing and code generation with its huge
  // counts intact.
  expect(failuresOf(project, [['version']])).toEqual([]);
});

const { screens, ...sample } = sampleProject();
/**
 * A project with its optional parts filled in, since a field that is absent here is not tested.
 * Its one screen gathers the buttons and components of the sample's screens.
 */
const everythingElse: ProjectDocument = {
  ...sample,
  board: { id: 'board', deviceId: 'device', deviceName: 'Board' },
  mcpTheme: { base: 'dark', accent: '#2196F3', radius: 'small' },
  settings: { theme: 'default', defaultFont: '', useMultiLanguage: true },
  systemSettings: createDefaultSystemSettings(),
  typographyGroups: ['Default'],
  storageMedia: [{ id: 'media_1', name: 'Card', letter: 'S', rootDir: 'ui' }],
  assets: { fonts: ['a.ttf'], images: ['flag.png'], videos: ['a.mp4'] },
  screens: [
    {
      ...aScreen(screens[0]),
      flags: ['scrollable'],
      background: '#FFFFFF',
      backgroundOpacity: 255,
      scrollbarMode: 'AUTO',
      backgroundGradDir: 'HOR',
      backgroundGradColor: '#FFFFFF',
      backgroundGradMainStop: 0,
      backgroundGradStop: 255,
      backgroundImage: 'flag.png',
      backgroundImageOpacity: 255,
      backgroundImageRecolor: '#FFFFFF',
      backgroundImageRecolorOpacity: 0,
      backgroundImageFillMode: 'TILE',
      widgets: screens
        .flatMap(({ widgets }) => widgets)
        .filter(({ type }) => ['lv_btn', 'ui_component'].includes(type)),
    },
  ],
};

/** Each field of a kind of record once, by the place of that record. */
const otherFields = groupBy(
  new Map(
    pathsIn(everythingElse)
      .filter(([, , , , field = '']) => !(field in widgetLists))
      .map((path) => [fieldName(path), path]),
  ).values(),
  (path) => path.slice(0, -1).join('.') || 'the project',
);

// The group's key, the path of the parent record, serves as the title; the paths carry the fields.
test.each([...otherFields])('a project with a damaged field in %s does, too', (_, paths) => {
  expect(failuresOf(everythingElse, paths)).toEqual([]);
});

test('an action and a shape of a later version leave the rest editable', () => {
  const points = [0, 9, 5].map((x) => ({ x, y: x * x }));
  const later = { id: 'later', type: 'later', x: 0, y: 0, points };
  const known = { ...later, id: 'known', type: 'LINE' };
  const event = { id: 'event', code: 'LV_EVENT_CLICKED', actions: [later] };
  const canvas = { ...aWidget('lv_canvas'), canvasShapes: [later, known], events: [event] };
  const timer = { ...createTimer('clock', 'global'), actions: [later] };
  const file = { ...aProject(), screens: [{ ...aScreen(), widgets: [canvas] }], timers: [timer] };
  // The round trip gives what a project file would hold, and the cast lets types through that the
  // model doesn't know.
  const project = JSON.parse(JSON.stringify(file)) as ProjectDocument;
  designStore.run(createProject, project, '/demo/demo.kzlvgl');
  // The panels below show what is selected, so both selections must follow the opening of the
  // project.
  designStore.run(selectWidget, canvas.id);
  designStore.run(selectTimer, { screenId: globalTimerScreenId, timerId: timer.id });

  const t = tFor('zh-CN');
  // Both shapes are listed in their order, numbered from 0, including the one of unknown type.
  expect(renderToStaticMarkup(<PropertiesDock />)).toMatch(/later_0.*line_1/);
  expect(renderToStaticMarkup(<EventPanel />)).toContain(t('event.types.clicked'));
  expect(renderToStaticMarkup(<TimersPanel />)).toContain(t('timersPanel.actions.remove'));
  const code = buildAllFiles(buildInputs(project)).map(({ content }) => content);
  // The files are joined so that a second drawing call in any of them would fail the test: the
  // unknown shape must add none.
  expect(code.join('').match(/lv_canvas_draw_\w+\(/g)).toEqual(['lv_canvas_draw_line(']);
});

/** Damages one field at a time, wherever it stands, and tells what can't be used then. */
function failuresOf(project: ProjectDocument, paths: readonly Path[]): readonly string[] {
  // Different damages often open as the same project, and drawing it again would tell nothing new.
  // The key is the project as the store holds it after opening. It is added after a successful
  // use, so a project that fails is tried and reported for every damage that leads to it.
  const used = new Set<string>();
  // Each path is paired with each kind of damage: 3 paths make 21 attempts.
  const attempts = paths.flatMap((path) =>
    Object.entries(damages).map(([name, wrong]) => ({ path, name, wrong })),
  );
  return attempts.flatMap(({ path, name, wrong }) => {
    try {
      designStore.run(createProject, withValue(project, path, wrong), '/demo/demo.kzlvgl');
      const opened = JSON.stringify(designStore.getState().kzProject);
      if (!used.has(opened)) useOpenProject();
      used.add(opened);
      return [];
    } catch (error) {
      // The first two lines of the stack are usually the message and the place that threw, enough
      // to find the cause in a long list.
      const [message, place] = (error as Error).stack?.split('\n') ?? [];
      return [`${path.join('.')} is ${name}: ${message}${place}`];
    }
  });
}

/**
 * Draws every screen and generates the code, and drops the results: what counts is whether
 * something throws. A screen must be switched to before canvasScene is called, because the scene
 * is taken from the store's current state.
 */
function useOpenProject(): void {
  const request = previewRequestFromState(designStore.getState());
  // Thrown inside the try of failuresOf, so a project that opens as nothing counts as a failure.
  if (!request) throw new Error('no project is open');
  const { project, initialLanguage } = request;
  for (const { id } of project.screens) {
    designStore.run(switchScreen, id);
    for (const { widget } of canvasScene(designStore.getState()).entries) {
      renderToStaticMarkup(<WidgetPreview widget={widget} />);
    }
  }
  buildAllFiles(buildInputs(project, { initialLanguage, isPreview: true }));
}

/** Names of fields; '*' is every entry of a list. */
type Path = readonly string[];

/**
 * Entries of a list share the name '*', and the map keeps one path for equal names: two widgets
 * with an x give screens.*.widgets.*.x once, and a field that just one of them has is found as
 * well. Parents come before their fields, and the root, whose path is empty, is left out.
 */
function pathsIn(value: unknown, path: Path = []): readonly Path[] {
  const below = new Map<string, Path>();
  const add = (found: readonly Path[]) => found.forEach((item) => below.set(item.join('.'), item));
  if (Array.isArray(value)) value.forEach((item) => add(pathsIn(item, [...path, '*'])));
  else if (typeof value === 'object' && value !== null) {
    for (const [name, item] of Object.entries(value)) add(pathsIn(item, [...path, name]));
  }
  return [...(path.length > 0 ? [path] : []), ...below.values()];
}

/** Such as "actions type", wherever events and timers stand. */
function fieldName(path: Path): string {
  const names = path.filter((name) => name !== '*').slice(-2);
  // The last word keeps a list apart from its entries: events.*.actions gives "events actions",
  // and events.*.actions.* gives "events actions entry". Without it one of the two would be lost
  // from the map in otherFields.
  return [...names, path.at(-1) === '*' ? 'entry' : ''].join(' ');
}

/**
 * Copies the objects and lists along the path, so the project passed in stays whole for the next
 * attempt. At a list the name is skipped and every entry is damaged. An entry without the field
 * stays as it is: for a.*.b and null, {a: [{b: 1}, {c: 2}]} becomes {a: [{b: null}, {c: 2}]}.
 */
function withValue(value: unknown, [name, ...rest]: Path, wrong: unknown): unknown {
  if (name === undefined) return wrong;
  if (Array.isArray(value)) return value.map((item) => withValue(item, rest, wrong));
  if (typeof value !== 'object' || value === null || !(name in value)) return value;
  return { ...value, [name]: withValue((value as Record<string, unknown>)[name], rest, wrong) };
}
