import { expect, test } from 'vitest';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { applyDeviceTemplate, findBoards } from './device-template.ts';
import { simulatorDevice } from './new-project-form.ts';

const aBoard = (fields: Partial<BoardTemplateEntry> = {}): BoardTemplateEntry => ({
  id: 'b1',
  lvglVersion: 'v8.3.11',
  deviceId: 'P-800',
  deviceName: 'Panel',
  series: 'Panels',
  templateVersion: '1',
  zip: 'b1.zip',
  sha256: '',
  sizeBytes: 1,
  ...fields,
});

test('a project takes its display size from its board', () => {
  const sizeFor = (resolution?: string, keepsSize = false) => {
    const fields = applyDeviceTemplate('b1', aBoard({ resolution }), keepsSize);
    return fields.resolution && { ...fields.resolution, isCustom: fields.customResolution };
  };
  expect([sizeFor('800x480'), sizeFor('480 X 800'), sizeFor('320 × 240')]).toEqual([
    { width: 800, height: 480, isCustom: false },
    { width: 480, height: 800, isCustom: true },
    { width: 320, height: 240, isCustom: false },
  ]);
  expect([sizeFor('800 x 480 px'), sizeFor(), sizeFor('800x480', true)]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test.each([
  [{ lvMemSizeKb: 200, sram: '512K' }, 200],
  [{ lvMemSizeKb: 0, sram: '512K' }, 384],
  [{ lvMemSizeKb: 1.5, sram: ' 512 kb ' }, 384],
  [{ sram: '1K' }, 1],
  [{ sram: '1M' }, undefined],
  [{ sram: '0K' }, undefined],
])('a board with %j leaves LVGL %s KB', (fields, expected) => {
  expect(applyDeviceTemplate('b1', aBoard(fields), true)).toEqual({
    deviceTemplate: 'b1',
    board: { id: 'b1', deviceId: 'P-800', deviceName: 'Panel' },
    boardLvglMemKb: expected,
  });
});

test('the simulator takes the board back', () => {
  expect(applyDeviceTemplate(simulatorDevice, undefined, false)).toEqual({
    deviceTemplate: simulatorDevice,
    board: undefined,
    boardLvglMemKb: undefined,
  });
});

test('boards are found by name, identifier and series, and stand with their series', () => {
  const boards = [
    aBoard({ id: 'a' }),
    aBoard({ id: 'b', series: 'Knobs', deviceName: 'Dial', deviceId: 'K-1' }),
    aBoard({ id: 'c' }),
  ];
  const found = (search: string) =>
    findBoards(boards, search).map((series) => [series.name, ...series.boards.map(({ id }) => id)]);
  expect(found('')).toEqual([
    ['Panels', 'a', 'c'],
    ['Knobs', 'b'],
  ]);
  expect([found(' DIAL '), found('k-1'), found('panels'), found('x')]).toEqual([
    [['Knobs', 'b']],
    [['Knobs', 'b']],
    [['Panels', 'a', 'c']],
    [],
  ]);
});
