import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { tFor } from '../../i18n/texts.ts';
import { varNameProblem, varNameWarning } from './var-name-notes.ts';

const t = tFor('en-US');
const widget = aWidget('lv_btn', { id: 'start' });
const timer = { id: 't', varName: 'tick', periodMs: 10, autoStart: true, actions: [] };
const { state } = anEditor({
  widgets: [widget, aWidget('lv_btn', { id: 'stop' })],
  kzProject: aProject({
    screens: [aScreen({ timers: [timer] })],
    components: [
      { id: 'c', name: 'Card', w: 9, h: 9, widgets: [aWidget('lv_led', { id: 'lamp' })] },
    ],
  }),
});

test.each([
  ['start', undefined],
  ['  ', undefined],
  ['lamp', undefined],
  ['ok', t('properties.varNameInvalid')],
  ['1st', t('properties.varNameInvalid')],
  [' stop ', t('properties.varNameDuplicate')],
  ['timers', expect.stringContaining('reserved')],
  ['tick', expect.stringContaining('ID_screen_tick is used by more than one object')],
])('a widget called "%s"', (name, problem) => {
  expect(varNameProblem(state, widget, name, t)).toEqual(problem);
});

test('a name that a component uses inside only gets a warning', () => {
  expect(varNameWarning(state, 'lamp ', t)).toContain('Card');
  expect(varNameWarning(state, 'lam', t)).toBeUndefined();
});
