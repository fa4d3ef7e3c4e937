import { expect, test } from 'vitest';
import { aScreen, aWidget } from '../../testing/records.ts';
import type { EventAction } from '../events/event-action.ts';
import { globalTimerScreenId, type TimerDef } from './timer-def.ts';
import { collectTimerIssues } from './timer-issues.ts';
import { collectTimerRows, filterTimerRows, timerRowKey } from './timer-rows.ts';
import { createTimer } from './timer-rules.ts';
import { listAllWidgets, listTimerTargets } from './timer-targets.ts';

const call = (functionName: string): EventAction => ({
  id: functionName,
  type: 'call-function',
  functionName,
});
const aTimer = (id: string, varName: string, ...actions: EventAction[]): TimerDef => ({
  ...createTimer(varName),
  id,
  actions,
});

test('all that is wrong with a timer is listed in a fixed order', () => {
  const timer = aTimer(
    't',
    '1st',
    call('not a name'),
    { id: 'jump', type: 'screen-jump', targetScreenId: 'home', screenAnimDurationMs: 0 },
    { id: 'check', type: 'widget-action', targetWidgetId: 'label', widgetOperation: 'check' },
    { id: 'language', type: 'switch-language', languageMode: 'follow-target' },
  );
  const siblings = [timer, aTimer('twin', '1st')];
  const context = {
    globalTimers: [aTimer('global', '1st')],
    widgetTypes: new Map([['label', 'lv_label']]),
    languageCodes: ['en', 'de'],
  };
  expect(collectTimerIssues(timer, siblings, 'screen', context)).toEqual([
    'invalidName',
    'duplicateName',
    'shadowsGlobal',
    'invalidCallback',
    'incompleteAction',
    'actionAfterJump',
    'unsupportedTarget',
    'noLanguages',
  ]);
  expect(collectTimerIssues(aTimer('idle', 'idle'), [])).toEqual(['noAction']);
});

test('global timers come first, and only the screen timer is told of a shared name', () => {
  const shared = aTimer('g', 'blink', call('f'));
  const own = aTimer('s', 'blink', call('Refresh'));
  const rows = collectTimerRows(
    [aScreen({ id: 'main', name: 'Main', timers: [own] }), aScreen({ id: 'empty' })],
    [shared],
  );
  expect(rows).toEqual([
    { screenId: globalTimerScreenId, screenName: '', scope: 'global', timer: shared, issues: [] },
    {
      screenId: 'main',
      screenName: 'Main',
      scope: 'screen',
      timer: own,
      issues: ['shadowsGlobal'],
    },
  ]);
  const found = (filter: Parameters<typeof filterTimerRows>[1]) =>
    filterTimerRows(rows, filter).map(timerRowKey);
  expect(found({})).toEqual(['__global__::g', 'main::s']);
  expect(found({ query: ' BLINK ' })).toEqual(['__global__::g', 'main::s']);
  expect(found({ query: 'refresh' })).toEqual(['main::s']);
  expect(found({ query: 'main' })).toEqual(['main::s']);
  expect(found({ onlyIssues: true })).toEqual(['main::s']);
  expect(found({ screenId: globalTimerScreenId })).toEqual(['__global__::g']);
});

test('the actions of a screen timer reach its own and global timers and every widget', () => {
  const widgets = [aWidget('lv_obj', { children: [aWidget('lv_label')] })];
  const screens = [
    aScreen({ id: 'a', name: 'A', timers: [aTimer('t1', 'own')], widgets }),
    aScreen({ id: 'b', name: 'B', timers: [aTimer('t2', 'other')], widgets: [aWidget('lv_bar')] }),
  ];
  const global = [aTimer('g', 'clock')];
  const clock = { id: 'g', name: 'clock', global: true };
  expect(listTimerTargets('a', screens, global)).toEqual([
    { id: 't1', name: 'own', global: false },
    clock,
  ]);
  expect(listTimerTargets(globalTimerScreenId, screens, global)).toEqual([clock]);

  expect(listAllWidgets(screens).map((row) => [row.screenName, row.widgetId])).toEqual([
    ['A', 'lv_obj'],
    ['A', 'lv_label'],
    ['B', 'lv_bar'],
  ]);
});
