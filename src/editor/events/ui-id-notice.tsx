import { useDeferredValue, useMemo } from 'react';
import { parseScreenOwnerId } from '../../model/events/event-owner.ts';
import { countEvents } from '../../model/events/event-tree.ts';
import {
  type DeliveredEventCode,
  type EventCodeTarget,
  widgetEventCodes,
} from '../../model/object-ids/widget-event-codes.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';

/** Under which names hand-written code is told of the events. */
export function UiIdNotice({ owner }: { readonly owner: WidgetNode }) {
  const t = useTexts();
  const project = useDeferredValue(useDesign((state) => state.kzProject));
  const screenId = parseScreenOwnerId(owner.id);
  const codes = useMemo(() => {
    if (!project) return undefined;
    return widgetEventCodes(project, screenId ? { screenId } : { widgetId: owner.id });
  }, [project, screenId, owner.id]);
  if (!codes) return null;
  if ('error' in codes) {
    return <p className="event-notice error">{t('uiId.notify.error', { detail: codes.error })}</p>;
  }
  const told = codes.targets.filter((target) => target.codes.length > 0);
  if (told.length === 0 || (screenId && countEvents(owner) === 0)) return null;
  return (
    <div className="event-notice">
      {t('uiId.notify.title')}
      {told.map((target) => (
        <p key={target.idName}>
          {t(uiIdNoticeKeys[target.kind])} <code>{target.idName}</code> ({target.idHex}){' '}
          {target.codes.map((code) => (
            <span key={code.eventCode}>
              <code>{code.eventCode}</code> {codeNotes(code, t)}
            </span>
          ))}
        </p>
      ))}
    </div>
  );
}

const uiIdNoticeKeys = {
  screen: 'uiId.notify.screenId',
  widget: 'uiId.notify.widgetId',
  'component-trigger': 'uiId.notify.triggerId',
} as const satisfies Record<EventCodeTarget['kind'], string>;

function codeNotes(code: DeliveredEventCode, t: Lookup): string {
  const { eventCode, gestureDirs, configuredAs } = code;
  const notes = [
    gestureDirs.length > 0 && t('uiId.notify.gesture', { dirs: gestureDirs.join(' / ') }),
    configuredAs.length > 0 &&
      t('uiId.notify.rewritten', { from: configuredAs.join(', '), to: eventCode }),
  ];
  return notes.filter(Boolean).join(' ');
}
