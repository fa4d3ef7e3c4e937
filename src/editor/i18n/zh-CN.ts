/*
 * Joins the Chinese texts of the separate areas into the one dictionary that the lookup registers
 * for 'zh-CN'. The English dictionary is imported as a type only and serves as the pattern.
 */
import type { uiTextsEnUs } from './en-US.ts';
import { canvasTexts } from './zh-CN/canvas.ts';
import { codeTexts } from './zh-CN/code.ts';
import { commonTexts } from './zh-CN/common.ts';
import { componentTexts } from './zh-CN/component.ts';
import { dialogsTexts } from './zh-CN/dialogs.ts';
import { eventTexts } from './zh-CN/event.ts';
import { logsTexts } from './zh-CN/logs.ts';
import { mcpTexts } from './zh-CN/mcp.ts';
import { menuTexts } from './zh-CN/menu.ts';
import { projectsTexts } from './zh-CN/projects.ts';
import { propertiesTexts } from './zh-CN/properties.ts';
import { resourceTexts } from './zh-CN/resource.ts';
import { settingsTexts } from './zh-CN/settings.ts';
import { structureTexts } from './zh-CN/structure.ts';
import { timersTexts } from './zh-CN/timers.ts';
import { translationsTexts } from './zh-CN/translations.ts';

/**
 * The spreads merge the top level only. If two areas used the same top-level name, the later one
 * would replace the whole group of the earlier one. A key that is missing in Chinese fails to
 * compile.
 */
export const uiTextsZhCn: typeof uiTextsEnUs = {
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
