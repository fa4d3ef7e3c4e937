import type { ComponentTrigger } from '../components/component-def.ts';
import { sanitizeTriggerName } from '../components/component-names.ts';

/** The ID's name for a widget or a timer. "ui_" and the screen's name are said only once. */
export function memberIdName(screenName: string, memberName: string): string {
  const name = memberName.replace(/^ui_/, '');
  // No C identifier, so it is reported.
  if (!name) return `ID_${screenName}_<empty>`;
  return name.startsWith(`${screenName}_`) ? `ID_${name}` : `ID_${screenName}_${name}`;
}

export function triggerCName(trigger: ComponentTrigger): string {
  return sanitizeTriggerName(trigger.name) || 'trigger';
}

/** One trigger of one component instance. */
export function triggerKey(instanceId: string, triggerId: string): string {
  return `${instanceId}\0${triggerId}`;
}
