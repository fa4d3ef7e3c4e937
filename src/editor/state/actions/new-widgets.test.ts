import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { removeWidget } from './deleting.ts';
import { addWidget } from './new-widgets.ts';

test('a new widget comes to the front of its container, is selected and told of', () => {
  const editor = anEditor({ widgets: [aWidget('lv_obj', { id: 'box' })], selectedSlot: 'box#0' });
  editor.run(addWidget, 'lv_btn', 3, 4, 'box');
  const [button] = editor.widget('box').children;
  expect(button).toMatchObject({ type: 'lv_btn', varName: 'ui_screen_Button_1', x: 3, y: 4 });
  expect(editor.state).toMatchObject({ selectedIds: [button?.id], selectedSlot: null });
  expect(editor.log).toEqual([
    `[INFO] ${t('logs.add')} ${t('palette.widgets.lv_btn')} (ui_screen_Button_1)`,
  ]);
  expect(editor.undo().widget('box').children).toEqual([]);
});

test('the number of a deleted widget is free again', () => {
  const editor = anEditor();
  for (let i = 0; i < 3; i++) editor.run(addWidget, 'lv_btn', 0, 0);
  editor.run(removeWidget, editor.widgets[1]?.id ?? '').run(addWidget, 'lv_btn', 0, 0);
  expect(editor.widgets.map(({ autoNameIndex }) => autoNameIndex)).toEqual([1, 3, 2]);
});

test('the canvas sets a widget up once it exists', () => {
  const editor = anEditor({ widgets: [aWidget('lv_obj', { id: 'box' })] });
  const [outgoing] = editor
    .run(addWidget, 'lv_checkbox', 3, 4, 'box')
    .sent.filter(({ to }) => to === 'new-widget');
  const widgetId = editor.state.selectedId;
  expect(outgoing).toMatchObject({
    create: { type: 'CREATE_WIDGET', widgetId, widgetType: 'lv_checkbox', parentId: 'box' },
    then: [
      { type: 'SET_POSITION', widgetId, x: 3, y: 4 },
      { type: 'SET_SIZE', widgetId },
      { type: 'SET_TEXT', widgetId, text: 'Checkbox' },
    ],
  });
});

test('a keyboard lies behind everything on the top level', () => {
  const editor = anEditor({ widgets: [aWidget('lv_obj', { id: 'box' })] });
  editor.run(addWidget, 'lv_keyboard', 3, 4, 'box');
  expect(editor.widgets).toMatchObject([
    { type: 'lv_keyboard', x: 0, y: 160, w: 480, h: 160 },
    { id: 'box', children: [] },
  ]);
});

test('a component takes no keyboard; nobody takes a type that does not exist', () => {
  const editor = anEditor({ activeComponentId: 'c', activeScreenId: 'component:c' });
  editor.run(addWidget, 'lv_keyboard', 0, 0).run(addWidget, 'lv_nothing', 0, 0);
  expect(editor.widgets).toEqual([]);
  expect(editor.log).toEqual([
    `[WARN] ${t('logs.component.forbiddenWidget', { type: 'lv_keyboard' })}`,
  ]);
});

test('a name that a component uses as well is pointed out', () => {
  const widgets = [aWidget('lv_btn', { varName: 'ui_screen_Button_1' })];
  const card = { id: 'c', name: 'Card', w: 10, h: 10, widgets };
  const editor = anEditor({ kzProject: aProject({ components: [card] }) });
  const warning = t('logs.varNameInComponent', { name: 'ui_screen_Button_1', docs: 'Card' });
  expect(editor.run(addWidget, 'lv_btn', 0, 0).log.at(-1)).toBe(`[WARN] ${warning}`);
});
