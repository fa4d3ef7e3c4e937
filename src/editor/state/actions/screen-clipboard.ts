import { changeFields, each } from '../../../base/change-fields.ts';
import { newId } from '../../../base/ids.ts';
import { type EventAction, targetWidgetIdOf } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { takenScreenNames } from '../../../model/object-ids/taken-names.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { copyName } from '../../../model/widgets/widget-names.ts';
import { mapWidgetTree, walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { t } from '../../i18n/texts.ts';
import type { DesignState } from '../design-state.ts';
import { bringTypographies } from '../former-typographies.ts';
import { renewKeyboardBindings } from '../keyboard-targets.ts';
import { knownWidgets } from '../known-widgets.ts';
import { editProject } from '../project-edits.ts';
import { withFreshIds } from '../widget-copies.ts';
import { addLog } from './log.ts';

export function copyScreen(state: DesignState, screenId: string): DesignState {
  const screen = state.kzProject?.screens.find(({ id }) => id === screenId);
  if (!screen) return state;
  const { clipboard } = state.formerTypographies;
  const copied = { ...state, screenClipboard: screen, formerTypographies: { clipboard } };
  return addLog(copied, `${t('logs.copy')} ${screen.name}`);
}

export function pasteScreen(state: DesignState): DesignState {
  const { kzProject, screenClipboard } = state;
  if (!kzProject || !screenClipboard) return state;
  const { screens } = kzProject;
  const { widgets, warnings } = knownWidgets(screenClipboard.widgets, kzProject);
  const warned = warnings.reduce((warning, text) => addLog(warning, text, 'warn'), state);
  const original = { ...screenClipboard, widgets };
  const name = copyName(original.name, takenScreenNames(original, kzProject));
  const copy = copyOfScreen({ ...original, name });
  const pasted = editProject(warned, (project) => ({ ...project, screens: [...screens, copy] }));
  return addLog(bringTypographies(pasted, 'screenClipboard'), `${t('logs.paste')} ${name}`);
}

/** All that the copy does, it does to its own widgets and timers. */
function copyOfScreen(screen: Screen): Screen {
  const widgets = renewKeyboardBindings(withFreshIds(screen.widgets));
  const copies = [...walkWidgets(widgets)].map(({ id }) => id);
  const copyOf = new Map([...walkWidgets(screen.widgets)].map(({ id }, at) => [id, copies[at]]));
  const timerCopyOf = new Map(screen.timers?.map(({ id }) => [id, newId()]));
  const actions = each<EventAction>((action) => {
    if (action.type === 'timer-control') {
      const targetTimerId = timerCopyOf.get(action.targetTimerId ?? '');
      return targetTimerId ? { ...action, targetTimerId } : action;
    }
    const targetWidgetId = copyOf.get(targetWidgetIdOf(action) ?? '');
    return targetWidgetId ? { ...action, targetWidgetId } : action;
  });
  const events = each<EventBinding>((event) => changeFields(event, { actions }));
  return {
    ...changeFields(screen, {
      events,
      timers: each((timer) => ({
        ...changeFields(timer, { actions }),
        id: timerCopyOf.get(timer.id) ?? timer.id,
      })),
    }),
    id: newId(),
    widgets: mapWidgetTree(widgets, (widget) => changeFields(widget, { events })),
  };
}
