import { McpToolException } from '../../bridge/tool-exception.ts';
import type { Screen } from '../../model/project/screen.ts';

/** The screen that an AI client means. An id counts before a name. */
export function requireScreen(screens: readonly Screen[], idOrName: string): Screen {
  const screen =
    screens.find(({ id }) => id === idOrName) ?? screens.find(({ name }) => name === idOrName);
  if (screen) return screen;
  const available = screens.map(({ name }) => name);
  throw new McpToolException({
    code: 'not-found',
    message: `Screen not found: ${idOrName}`,
    hint: `Available screens: ${available.join(', ')}`,
    details: { ref: idOrName, available },
  });
}
