import { canvasTexts } from './en-US/canvas.ts';
import { codeTexts } from './en-US/code.ts';
import { commonTexts } from './en-US/common.ts';
import { componentTexts } from './en-US/component.ts';
import { dialogsTexts } from './en-US/dialogs.ts';
import { eventTexts } from './en-US/event.ts';
import { logsTexts } from './en-US/logs.ts';
import { mcpTexts } from './en-US/mcp.ts';
import { menuTexts } from './en-US/menu.ts';
import { projectsTexts } from './en-US/projects.ts';
import { propertiesTexts } from './en-US/properties.ts';
import { resourceTexts } from './en-US/resource.ts';
import { settingsTexts } from './en-US/settings.ts';
import { structureTexts } from './en-US/structure.ts';
import { timersTexts } from './en-US/timers.ts';
import { translationsTexts } from './en-US/translations.ts';

/** The English dictionary. It decides which keys there are; the other one is typed by it. */
export const uiTextsEnUs = {
  ...canvasTexts,
  ...codeTexts,
  ...commonTexts,
  ...componentTexts,
  ...dialogsTexts,
  ...eventTexts,
  ...logsTexts,
  ...mcpTexts,
  ...menuTexts,
  ...projectsTexts,
  ...propertiesTexts,
  ...resourceTexts,
  ...settingsTexts,
  ...structureTexts,
  ...timersTexts,
  ...translationsTexts,
};
