import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject } from '../../../testing/records.ts';
import { closeComponent, openComponent } from './document-switching.ts';
import { focusTypography, jumpToWidgetCode } from './focus-requests.ts';
import { setActiveCenterTab, setLeftPanelTab } from './panels.ts';

const components = ['a', 'b'].map((id) => ({ id, name: id, w: 10, h: 10, widgets: [] }));

test('the component tab opens the component edited last, else the first one', () => {
  const editor = anEditor({ kzProject: aProject({ components }) });
  expect(editor.run(setLeftPanelTab, 'component').state.activeComponentId).toBe('a');
  expect(editor.run(setLeftPanelTab, 'layer').state.activeComponentId).toBeNull();
  editor.run(openComponent, 'b');
  expect(editor.state.leftPanelTab).toBe('component');
  editor.run(closeComponent);
  expect(editor.state.leftPanelTab).toBe('layer');
  expect(editor.run(setLeftPanelTab, 'component').state.activeComponentId).toBe('b');
});

test('without components, their tab only shows the canvas', () => {
  const editor = anEditor({ activeCenterTab: 'code' });
  const expected = { ...editor.state, leftPanelTab: 'component', activeCenterTab: 'canvas' };
  expect(editor.run(setLeftPanelTab, 'component').state).toEqual(expected);
});

test('asking for the same thing twice is two requests', () => {
  const editor = anEditor().run(focusTypography, 'Title').run(focusTypography, 'Title');
  expect(editor.state.focusTypographyRequest).toEqual({ id: 'Title', token: 2 });
  editor.run(jumpToWidgetCode, 'ok', 'definition');
  expect(editor.state.codeJumpRequest).toMatchObject({ immediate: false, token: 1 });
  editor.run(jumpToWidgetCode, 'ok', 'callback', 1);
  expect(editor.state.codeJumpRequest).toMatchObject({ immediate: true, token: 2 });
});

test('choosing the tab that is shown changes nothing', () => {
  const editor = anEditor();
  const { state } = editor;
  expect(editor.run(setActiveCenterTab, 'canvas').state).toBe(state);
});
