/*
 * Pins down the rules of the new project form, whose functions take a form and return errors,
 * changes or a new form without touching their input. The cases cover when a name is refused, what
 * a change of LVGL version carries along, and whose display wins between a template and a board.
 */
import { expect, test } from 'vitest';
import {
  applyLvglVersionChange,
  chooseTemplate,
  emptyTemplate,
  errorsWhileTyping,
  newProjectDefaults,
  simulatorDevice,
  toLocalTemplateValue,
  validateForm,
  withTemplateDisplay,
} from './new-project-form.ts';

const nameRequired = 'wizard.projectConfig.validation.nameRequired';
const invalidName = 'wizard.projectConfig.validation.invalidName';

// Columns: the name, the error while typing, the error at the end. Typing trims first, so a blank
// or line break at the edge passes until validateForm tests the name as it stands; a blank inside
// fails both times. A name of blanks only counts as missing, not as invalid.
test.each([
  ['my-ui_2', undefined, undefined],
  ['my ui', invalidName, invalidName],
  ['温控器', invalidName, invalidName],
  ['../ui', invalidName, invalidName],
  ['ui\n', undefined, invalidName],
  [' ui', undefined, invalidName],
  [' ', nameRequired, nameRequired],
])('the name %j is judged while it is typed and at the end', (projectName, typed, final) => {
  expect(errorsWhileTyping({}, { projectName }).projectName).toBe(typed);
  expect(validateForm({ ...newProjectDefaults, projectName }).projectName).toBe(final);
});

test('an edit takes back only the error of its own field', () => {
  // The defaults have neither name nor path, so both errors are set. Giving a path clears the path
  // error and leaves the name error; a change to neither field leaves both.
  const errors = validateForm(newProjectDefaults);
  expect(errorsWhileTyping(errors, { projectPath: '/a' })).toEqual({ projectName: nameRequired });
  expect(errorsWhileTyping(errors, { colorDepth: 32 })).toEqual(errors);
});

test('another LVGL version keeps the colour depth where it can', () => {
  const depthFor = (version: string, colorDepth: number) =>
    applyLvglVersionChange({ ...newProjectDefaults, colorDepth }, version).colorDepth;
  // 8 is not kept for v9.6.0 and 24 not for v8.3.11, so both become 16, while 32 stays.
  expect([depthFor('v9.6.0', 8), depthFor('v9.6.0', 32), depthFor('v8.3.11', 24)]).toEqual([
    16, 32, 16,
  ]);
});

test('board and template go only when LVGL changes to another generation', () => {
  const form = {
    ...newProjectDefaults,
    deviceTemplate: 'b1',
    board: { id: 'b1', deviceId: 'P', deviceName: 'Panel' },
    ...chooseTemplate(toLocalTemplateValue('/a.kzlvgl'), 'a'),
  };
  const { lvglVersion, colorDepth } = form;
  // toEqual proves that the board and template fields are left out of the changes, so merging them
  // can't reset anything.
  expect(applyLvglVersionChange(form, lvglVersion)).toEqual({ lvglVersion, colorDepth });
  expect(applyLvglVersionChange(form, 'v9.6.0')).toMatchObject({
    deviceTemplate: simulatorDevice,
    board: undefined,
    ...chooseTemplate(emptyTemplate),
  });
});

test('a new project has the display of its template, but for a board that has its own', () => {
  const form = newProjectDefaults;
  const display = { width: 800, height: 480, colorDepth: 32 };
  // 800 × 480 is one of the presets, so customResolution stays false as in the defaults. A width
  // of 9 matches no preset and turns it on.
  const drawn = { ...form, colorDepth: 32, resolution: { width: 800, height: 480 } };
  expect(withTemplateDisplay(form, display, false)).toEqual(drawn);
  expect(withTemplateDisplay(form, { ...display, width: 9 }, false).customResolution).toBe(true);

  const board = { id: 'b1', deviceId: 'P', deviceName: 'Panel' };
  // With a board, an ordinary template leaves the form as it is. An example still brings its
  // display, and the board stays chosen.
  expect(withTemplateDisplay({ ...form, board }, display, false)).toEqual({ ...form, board });
  expect(withTemplateDisplay({ ...form, board }, display, true)).toEqual({ ...drawn, board });
});
