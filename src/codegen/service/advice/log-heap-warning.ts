/*
 * Logs the heap warning, with a text that depends on the strategy: either the peak while two
 * screens coexist, or the use by all of them.
 */
import type { HeapWarning } from '../../../bridge/codegen-operations.ts';
import { type LogWindow, pushLog } from '../../../platform/log/push-log.ts';

export function logHeapWarning(
  window: LogWindow,
  { requiredKb: required, budgetKb: budget, strategy, screens: estimates }: HeapWarning,
): void {
  // The list may also hold LVGL, a layer or images, which are named in the same field.
  const screens = estimates
    .map(({ screenName, estimatedKb }) => `${screenName}: ${estimatedKb}KB`)
    .join(', ');
  const messageParams = { required, budget, screens };
  const limit = `reaches 80% of the configured LV_MEM_SIZE ${budget}KB; running may hang or crash`;
  // Both texts end with the same limit and take the same parameters.
  pushLog(
    window,
    'warn',
    'codegen',
    strategy === 'resource'
      ? {
          messageKey: 'logs.codegen.heapMemoryWarningResource',
          messageParams,
          message: `Estimated LVGL heap peak ~${required}KB when switching screens (Resource First, old and new screen coexist) ${limit}. Screens: ${screens}`,
        }
      : {
          messageKey: 'logs.codegen.heapMemoryWarning',
          messageParams,
          message: `Estimated LVGL heap usage ~${required}KB ${limit}. Per screen: ${screens}`,
        },
  );
}
