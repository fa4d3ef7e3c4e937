import { animationAxes } from '../../model/events/action-animations.ts';
import {
  type ActionAnimation,
  type ActionOf,
  type EventAction,
  screenJumpSettings,
  widgetOperationOf,
} from '../../model/events/event-action.ts';
import { operationLabel } from '../controls/actions/operation-label.ts';
import type { Lookup } from '../i18n/texts.ts';

/** What kind of action it is, or what a style action changes. */
export function actionTypeLabel(action: EventAction, t: Lookup): string {
  switch (action.type) {
    case 'set-style': {
      const { valueChanges = [], styleChanges = [], generalChanges = [] } = action;
      const [value] = valueChanges;
      const [style] = styleChanges;
      const [general] = generalChanges;
      if (value) return t(`event.valueProps.${value.property}`);
      if (style) return t(`event.styleProps.${style.property}`, { defaultValue: style.property });
      return general ? t(`event.generalProps.${general.property}`) : t('event.actions.setStyle');
    }
    case 'play-animation': {
      const axes = enabledAxes(action.animation).map(({ axis }) => t(`event.actionDialog.${axis}`));
      return axes.join(' + ') || t('event.actions.playAnimation');
    }
    default:
      return t(`event.actionBadge.${badgeKeys[action.type] ?? 'customCode'}`);
  }
}

const badgeKeys = {
  'widget-action': 'widgetAction',
  'screen-jump': 'screenJump',
  'switch-language': 'switchLanguage',
  'call-function': 'callFunction',
  'timer-control': 'timerControl',
  'component-action': 'componentAction',
  'custom-code': 'customCode',
} as const;

/** What it does in one line. */
export function actionSummary(action: EventAction, t: Lookup): string {
  switch (action.type) {
    case 'widget-action': {
      const operation = operationLabel(widgetOperationOf(action), t);
      return [action.targetWidgetVarName || t('event.targetWidget'), operation].join(' · ');
    }
    case 'screen-jump': {
      const animation = t(`event.screenAnim.${screenJumpSettings(action).screenAnimType}`);
      return [t('event.actionDialog.targetScreen'), animation].join(' · ');
    }
    case 'set-style':
      return describeChange(action, t);
    case 'play-animation':
      return describeAnimation(action.animation, t);
    case 'call-function': {
      const name = action.functionName?.trim();
      return name ? `${name}()` : t('event.actions.callFunction');
    }
    case 'timer-control':
      return t(`event.timerControl.${action.timerOperation ?? 'start'}`);
    case 'switch-language':
      return action.languageMode === 'fixed'
        ? (action.languageCode ?? t('event.switchLanguage.fixed'))
        : t('event.switchLanguage.followTarget');
    case 'component-action': {
      const { targetWidgetVarName, componentActionName } = action;
      const name = componentActionName || t('event.actions.componentAction');
      return [targetWidgetVarName || t('event.targetWidget'), name].join(' · ');
    }
    default:
      return action.customCode?.trim() || t('event.actions.customCode');
  }
}

function describeChange(action: ActionOf<'set-style'>, t: Lookup): string {
  const { valueChanges = [], styleChanges = [], generalChanges = [] } = action;
  const [style] = styleChanges;
  if (valueChanges[0]) return String(valueChanges[0].value);
  if (style) {
    const part = t(`event.styleParts.${style.part}`, { defaultValue: style.part });
    const state = t(`event.styleStates.${style.state}`, { defaultValue: style.state });
    return [part, state, style.value].join(' · ');
  }
  return generalChanges[0] ? String(generalChanges[0].value) : t('event.actions.setStyle');
}

function describeAnimation(animation: ActionAnimation | undefined, t: Lookup): string {
  const parts = enabledAxes(animation).map(({ axis, track }) => {
    const { from = 0, to = 0, timeMs = 1000, easing = 'linear' } = track;
    const way = `${t(`event.actionDialog.${axis}`)} ${from}→${to}`;
    return [way, `${timeMs}ms`, t(`event.easing.${easing}`)].join(' · ');
  });
  return parts.join(' | ') || t('event.actions.playAnimation');
}

function enabledAxes(animation: ActionAnimation = {}) {
  return animationAxes.flatMap((axis) => {
    const track = animation[axis];
    return track?.enabled ? { axis, track } : [];
  });
}
