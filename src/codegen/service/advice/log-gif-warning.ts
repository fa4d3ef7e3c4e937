/*
 * Logs that the GIFs need more memory than the budget, naming each widget as screen/widget in one
 * line.
 */
import type { GifMemoryWarning } from '../../../bridge/codegen-operations.ts';
import { type LogWindow, pushLog } from '../../../platform/log/push-log.ts';

export function logGifWarning(
  window: LogWindow,
  { requiredKb: required, budgetKb: budget, widgets: estimates }: GifMemoryWarning,
): void {
  const widgets = estimates
    .map(({ screenName, widgetVarName }) => `${screenName}/${widgetVarName}`)
    .join(', ');
  // The parameters repeat what the message says, so both have to change together.
  pushLog(window, 'warn', 'codegen', {
    messageKey: 'logs.codegen.gifMemoryWarning',
    messageParams: { required, budget, widgets },
    message: `GIF widgets need ~${required}KB runtime decode memory, over the configured budget ${budget}KB. Affected widgets: ${widgets}`,
  });
}
