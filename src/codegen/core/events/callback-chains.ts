import { groupBy } from '../../../base/lists.ts';
import { toCIdentifier } from '../../../model/naming/c-identifier.ts';
import type { BuildContext } from '../build-context.ts';
import type { EventCallback } from './event-callbacks.ts';

/** A call of lv_obj_add_event_cb. */
interface CallbackRegistration {
  /** The member of the struct that raises the event. */
  readonly object: string;
  readonly callbackName: string;
  readonly eventCode: string;
}

/** A function that calls others for one event of an object, in their order. */
interface CallbackChain {
  readonly name: string;
  readonly callbackNames: readonly string[];
}

/**
 * Has LVGL call the functions. Where an object would get more callbacks than LVGL holds, those of
 * one event become a chain.
 */
export function registerCallbacks(
  scope: string,
  functions: readonly Omit<EventCallback, 'body'>[],
  { target }: BuildContext,
): { registrations: CallbackRegistration[]; callbackChains: CallbackChain[] } {
  const callbacks = functions.flatMap(({ varName, objSuffix, callbackName, eventCodes }) =>
    eventCodes.map((eventCode) => ({ object: varName + objSuffix, callbackName, eventCode })),
  );
  const byObject = groupBy(callbacks, ({ object }) => object);
  const isCrowded = ({ object }: CallbackRegistration) =>
    (byObject.get(object)?.length ?? 0) > target.traits.maxCallbacks;
  const chains = groupBy(callbacks.filter(isCrowded), ({ object, eventCode }) =>
    toCIdentifier(`each_${scope}_${object}_${eventCode}`),
  );
  return {
    registrations: [
      ...callbacks.filter((callback) => !isCrowded(callback)),
      ...[...chains].map(([callbackName, [first]]) => ({ ...first, callbackName })),
    ],
    callbackChains: [...chains].map(([name, chained]) => ({
      name,
      callbackNames: chained.map(({ callbackName }) => callbackName),
    })),
  };
}
