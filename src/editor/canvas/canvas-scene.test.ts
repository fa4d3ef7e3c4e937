import { expect, test } from 'vitest';
import { anEditor } from '../../testing/an-editor.ts';
import { aProject, aWidget } from '../../testing/records.ts';
import { moveWidget } from '../state/actions/moving.ts';
import { setActiveRightTab } from '../state/actions/panels.ts';
import { canvasScene, guideCandidates, stageBox } from './canvas-scene.ts';

const component = {
  id: 'dial',
  name: 'dial',
  w: 80,
  h: 80,
  frameX: 40,
  frameY: 50,
  widgets: [aWidget('lv_btn', { id: 'inner', x: 3, y: 4 })],
};
const kzProject = aProject({ components: [component] });
const widgets = [
  aWidget('ui_component', { id: 'first', componentId: 'dial', x: 10, y: 10, w: 80, h: 80 }),
  aWidget('lv_btn', { id: 'ok', x: 200 }),
];

test('an edit leaves all that it does not touch as it was, also inside of components', () => {
  const editor = anEditor({ kzProject, widgets });
  const before = canvasScene(editor.state);
  expect(canvasScene(editor.run(setActiveRightTab, 'system').state)).toBe(before);

  const after = canvasScene(editor.run(moveWidget, 'ok', 0, 0).state);
  const widgetOf = (scene: typeof before, id: string) => scene.byId.get(id)?.widget;
  expect([...after.byId.keys()]).toEqual(['first', 'first::inner', 'ok']);
  expect(widgetOf(after, 'first::inner')).toBe(widgetOf(before, 'first::inner'));
  expect(widgetOf(after, 'ok')).not.toBe(widgetOf(before, 'ok'));
});

test('the widgets of an edited component begin at its frame, which also guides them', () => {
  const editor = anEditor({
    kzProject,
    widgets: component.widgets,
    activeComponentId: 'dial',
    activeScreenId: 'component:dial',
  });
  const scene = canvasScene(editor.state);
  const [inner] = scene.entries;
  if (!inner) throw new Error('nothing drawn');
  expect(stageBox(inner)).toEqual({ x: 43, y: 54, w: 100, h: 40 });
  expect(guideCandidates(scene, inner)).toEqual([{ x: 40, y: 50, w: 80, h: 80 }]);
});
