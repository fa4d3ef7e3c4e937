/*
 * Tests when an action counts as complete, which editor the timers panel has for it, and when its
 * target, its language or its place after a jump rules it out. The cases start from a shared jump
 * and a shared text change, or from createAction, and vary them through spreads.
 */
import { expect, test } from 'vitest';
import {
  hasActionAfterScreenJump,
  isActionComplete,
  isActionTargetSupported,
  isLanguageSwitchValid,
} from './action-checks.ts';
import { actionEditorKind, createAction, timerActionKinds } from './action-kinds.ts';
import type { ActionOf, EventAction } from './event-action.ts';

/**
 * Auto delete and delay are left out, so the jump test also depends on what screenJumpSettings
 * fills in for them.
 */
const instantJump: ActionOf<'screen-jump'> = {
  id: 'jump',
  type: 'screen-jump',
  targetScreenId: 'home',
  screenAnimDurationMs: 0,
};
const setText: EventAction = {
  id: 'text',
  type: 'set-style',
  targetWidgetId: 'title',
  valueChanges: [{ property: 'text', value: 'Hi' }],
};

test('every new action opens in the editor of its kind and still lacks its target', () => {
  for (const kind of timerActionKinds) {
    const action = createAction(kind);
    expect(actionEditorKind(action)).toBe(kind);
    expect(isActionComplete(action)).toBe(false);
  }
});

test('a new language switch goes to the given language and is complete', () => {
  const action = createAction('switch-language', { languageCode: 'de' });
  expect(action).toMatchObject({ languageMode: 'fixed', languageCode: 'de' });
  expect(isActionComplete(action)).toBe(true);
});

test('an action that sets more than content has no editor among the timers, and still works', () => {
  const animation = { move: { enabled: true } };
  const move: EventAction = { ...setText, valueChanges: [], animation };
  expect(actionEditorKind(move)).toBeUndefined();
  expect(isActionComplete(move)).toBe(true);
  // An empty animation beside an empty list changes nothing, so the target alone doesn't make the
  // action complete.
  expect(isActionComplete({ ...move, animation: {} })).toBe(false);
  expect(actionEditorKind(setText)).toBe('set-content');
  expect(actionEditorKind({ ...setText, animation })).toBeUndefined();
  expect(actionEditorKind({ id: 'a', type: 'play-animation', animation })).toBeUndefined();
});

test('a jump that deletes its screen at once leaves nothing for the actions after it', () => {
  const found = (jump: Partial<ActionOf<'screen-jump'>>) =>
    hasActionAfterScreenJump([{ ...instantJump, ...jump }, setText]);
  expect(found({})).toBe(true);
  // The text is set before the jump, while its screen still exists.
  expect(hasActionAfterScreenJump([setText, instantJump])).toBe(false);
  expect(found({ screenAnimDurationMs: 300 })).toBe(false);
  // The explicit undefined replaces the 0 of instantJump in the spread, so this holds only if the
  // duration that screenJumpSettings fills in isn't 0.
  expect(found({ screenAnimDurationMs: undefined })).toBe(false);
  expect(found({ screenAnimDelayMs: 50 })).toBe(false);
  expect(found({ screenAutoDelete: false })).toBe(false);
  expect(found({ targetScreenId: '' })).toBe(false);
});

test('an action is refused on widgets that cannot do it, and accepted on unknown ones', () => {
  const isSupportedBy = (type: string, action: EventAction) =>
    isActionTargetSupported(action, new Map([['title', type]]));
  const check: EventAction = {
    id: 'check',
    type: 'widget-action',
    targetWidgetId: 'title',
    widgetOperation: 'check',
  };
  expect(isSupportedBy('lv_label', setText)).toBe(true);
  expect(isSupportedBy('lv_slider', setText)).toBe(false);
  expect(isSupportedBy('lv_label', check)).toBe(false);
  // Whatever widgetOperationOf gives for a missing operation has to pass for a label.
  expect(isSupportedBy('lv_label', { ...check, widgetOperation: undefined })).toBe(true);
  expect(isActionTargetSupported(check, new Map())).toBe(true);
});

test('a language switch needs one of the languages that the product has', () => {
  const toGerman = createAction('switch-language', { languageCode: 'de' });
  const followTarget: EventAction = {
    id: 'follow',
    type: 'switch-language',
    languageMode: 'follow-target',
  };
  expect(isLanguageSwitchValid(toGerman, ['en', 'de'])).toBe(true);
  // An empty list is not the same as no list: it refuses every code, while a missing one accepts
  // all.
  expect(isLanguageSwitchValid(toGerman, [])).toBe(false);
  // Following the target leaves the action without a code of its own, so it fails as soon as there
  // is a list to compare with.
  expect(isLanguageSwitchValid(followTarget, ['en', 'de'])).toBe(false);
  expect(isLanguageSwitchValid(followTarget)).toBe(true);
});
