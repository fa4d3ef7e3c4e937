import { expect, test } from 'vitest';
import { aButton, aLabel, lint, lintDisplay, mainStyles } from '../../../testing/lint-widgets.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../../testing/records.ts';
import { lintDesign } from './lint.ts';
import { lintRuleIds } from './lint-finding.ts';

test('the active tab of a bar is no dead button', () => {
  const tabs = (active: string) =>
    ['home', 'data'].map((text) =>
      aButton({
        id: `${active}-${text}`,
        properties: { text },
        events: text === active ? [] : [aJump(text)],
      }),
    );
  const screens = ['home', 'data'].map((id) => aScreen({ id, name: id, widgets: tabs(id) }));
  const idleOn = (screen: string, project = aProject({ display: lintDisplay, screens })) =>
    lintDesign(project, '', { rules: new Set(['dead-control']), screen, maxIssues: 1 }).issues;
  expect([idleOn('home'), idleOn('data')]).toEqual([[], []]);
  const alone = aProject({ display: lintDisplay, screens: screens.slice(0, 1) });
  expect(idleOn('home', alone)).toMatchObject([{ details: { widgets: ['home-home'] } }]);

  // As the parts draw it: no other screen has a bar yet.
  const mark = aWidget('lv_obj', { x: 20, y: 36, w: 100, h: 4 });
  expect(lint([...tabs('home'), mark], 'dead-control')).toEqual([]);
  expect(lint([aButton({ flags: ['checkable'] })], 'dead-control')).toEqual([]);
});

const aJump = (targetScreenId: string) => ({
  id: 'jump',
  code: 'LV_EVENT_CLICKED',
  actions: [{ id: 'a', type: 'screen-jump' as const, targetScreenId }],
});

test('a report lists warnings first and counts all', () => {
  const widgets = [aButton({ x: 21, y: 41 }), aButton({ id: 'edge', x: 0 })];
  const screens = [aScreen({ widgets }), aScreen({ id: 'other', name: 'page' })];
  const project = aProject({ display: lintDisplay, screens });
  const rules = new Set(lintRuleIds);
  const report = lintDesign(project, 'screen', { rules, screen: 'screen', maxIssues: 1 });
  expect(report).toMatchObject({
    ok: false,
    scope: 'screen screen',
    checked: { screens: 1, widgets: 2 },
    summary: { warnings: 1, infos: 2, total: 3, byRule: { margin: 1, grid: 1, 'dead-control': 1 } },
    issues: [{ rule: 'margin' }],
    truncated: 2,
  });
  expect(() => lintDesign(project, '', { rules, screen: 'gone', maxIssues: 1 })).toThrow(
    'Screen not found: gone',
  );
});

test('what is wrong in a component is told once, and what is wrong in one instance as well', () => {
  const faint = aLabel('Hi', { id: 'title', ...mainStyles({ text_color: '#EEEEEE' }) });
  const card = { id: 'card', name: 'Card', w: 120, h: 80, background: '#FFFFFF' };
  const component = { ...card, backgroundOpacity: 255, widgets: [faint] };
  const instance = (id: string, fields = {}) =>
    aWidget('ui_component', { id, w: 120, h: 80, componentId: 'card', ...fields });
  const found = (...screens: readonly (readonly string[])[]) => {
    const own = { title: { styleChanges: [aStyle('main', 'text_color', '#FFFFFF')] } };
    const project = aProject({
      display: lintDisplay,
      components: [component],
      screens: screens.map((ids, index) =>
        aScreen({
          id: `${index}`,
          widgets: ids.map((id) =>
            instance(id, id === 'changed' ? { componentOverrides: own } : {}),
          ),
        }),
      ),
    });
    const options = { rules: new Set(['contrast' as const]), maxIssues: 9 };
    return lintDesign(project, '0', { ...options, openComponentId: 'card' }).issues;
  };
  const ofComponent = {
    component: 'Card',
    widget: { id: 'title' },
    message: expect.stringMatching(/^In component Card: title: text #EEEEEE/),
    fix: { args: { id: 'title' } },
  };
  expect(found(['a', 'b'], ['c'])).toMatchObject([ofComponent]);
  // It is open, and not on any screen yet.
  expect(found([])).toMatchObject([ofComponent]);
  const [ofInstance, ...others] = found(['changed']);
  expect(others).toMatchObject([ofComponent]);
  expect(ofInstance).toMatchObject({
    message: expect.stringMatching(
      /^In changed, an instance of component Card: title: text #FFFFFF/,
    ),
    fix: undefined,
  });
});
