import { expect, onTestFinished, test, vi } from 'vitest';
import type { Api } from '../../bridge/api.ts';
import type { Screen } from '../../model/project/screen.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { t } from '../i18n/texts.ts';
import { designStore } from '../state/design-store.ts';
import { warnOfGoneScreens } from './gone-screens.ts';

const content = `void show(void) { home_t *ui = home_get(&ui_manager); }
bool ui_app_home(uint16_t obj_id) { return obj_id == ID_home_ok; }
void go(void) { kz54_load_screen("home", LV_SCR_LOAD_ANIM_NONE, 0, 0, true); }
void stop(menu_t *ui) { lv_timer_pause(ui->timers.tick); puts("home"); int home = 0; }
`;

const customCode = 'lv_scr_load(home_get(&ui_manager)->obj);';
const actions = [{ id: '1', type: 'custom-code', customCode }] as const;
const tick = { id: 'tick', varName: 'tick', periodMs: 100, autoStart: true, actions };
const home = aScreen({ id: 'home', name: 'home', widgets: [aWidget('lv_btn', { id: 'ok' })] });
const menu = aScreen({ id: 'menu', name: 'menu', timers: [tick] });

const stateWith = (...screens: readonly Screen[]) => ({
  ...designStore.getState(),
  projectFilePath: '/demo/demo.kzlvgl',
  kzProject: aProject({ screens }),
});

test.each<[string, readonly Screen[], Record<string, string>]>([
  [
    'a renamed screen',
    [{ ...home, name: 'main' }, menu],
    { home: 'menu › tick (lv_timer_cb_t), custom/own.c:1, custom/own.c:2, custom/own.c:3' },
  ],
  ['a deleted screen', [home], { menu: 'custom/own.c:4' }],
  [
    'a renamed timer',
    [home, { ...menu, timers: [{ ...tick, varName: 'beat' }] }],
    { tick: 'custom/own.c:4' },
  ],
  ['a widget, which others tell of,', [{ ...home, widgets: [] }, menu], {}],
])('own code that still names %s is told', async (_, screens, expected) => {
  const files = [{ relativePath: 'custom/own.c', content }];
  vi.stubGlobal('api', { codegenReadCustomFiles: async () => files } satisfies Partial<Api>);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { length } = designStore.getState().logs;
  await warnOfGoneScreens(stateWith(home, menu), stateWith(...screens));
  const told = designStore.getState().logs.slice(length);
  expect(told.map((line) => line.replace(/^.*?\[WARN\] /, ''))).toEqual(
    Object.entries(expected).map(([name, places]) => t('logs.renamedInCode', { name, places })),
  );
});
