import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject } from '../../../testing/records.ts';
import { setCanvasRenderer, setCanvasZoom, toggleRulers, zoomIn, zoomOut } from './canvas-view.ts';
import {
  addCustomColor,
  resetCodePreviewFont,
  setAutoSaveIntervalMinutes,
  setCodePreviewFontSize,
  setGenerationStrategy,
} from './preferences-actions.ts';

test('the canvas is drawn at 25 to 400 percent', () => {
  const editor = anEditor();
  const zoomOf = () => editor.state.canvasZoom;
  editor.run(setCanvasZoom, 10);
  expect(zoomOf()).toBe(25);
  editor.run(setCanvasZoom, 395).run(zoomIn);
  expect(zoomOf()).toBe(400);
  editor.run(setCanvasZoom, 30).run(zoomOut);
  expect(zoomOf()).toBe(25);
});

test('numbers are kept within their limits', () => {
  const editor = anEditor();
  expect(editor.run(setAutoSaveIntervalMinutes, 0.4).state.autoSaveIntervalMinutes).toBe(1);
  expect(editor.run(setCodePreviewFontSize, 250).state.codePreviewFontSize).toBe(100);
  expect(editor.run(setCodePreviewFontSize, Number.NaN).state.codePreviewFontSize).toBe(12);
});

test('preferences are stored as they are read at the next start', () => {
  const colors = Array.from({ length: 36 }, (_, index) => `#0000${index + 10}FF`);
  const editor = colors.reduce((editor, color) => editor.run(addCustomColor, color), anEditor());
  const recent = [...colors.slice(2), '#000011FF'];
  editor.run(addCustomColor, '#000011FF').run(toggleRulers).run(resetCodePreviewFont);
  expect(editor.state.customColors).toEqual(recent);
  expect(editor.sent.slice(-4)).toEqual([
    { to: 'storage', key: 'kz54-custom-colors', value: JSON.stringify(recent) },
    { to: 'storage', key: 'kz54-show-rulers', value: 'false' },
    { to: 'storage', key: 'kz54-code-preview-font-family', value: null },
    { to: 'storage', key: 'kz54-code-preview-font-size', value: null },
  ]);
});

test('the design preview stops the native one', () => {
  const editor = anEditor({ canvasRenderer: 'dll' }).run(setCanvasRenderer, 'css');
  expect(editor.sent.at(-1)).toEqual({ to: 'live-preview', stop: true });
});

test('only another generation strategy changes the project', () => {
  const editor = anEditor({ kzProject: aProject() }).run(setGenerationStrategy, 'resource');
  expect(editor.state.isProjectDirty).toBe(false);
  editor.run(setGenerationStrategy, 'performance');
  expect(editor.state.isProjectDirty).toBe(true);
  expect(editor.state.kzProject?.settings?.generationStrategy).toBe('performance');
});
