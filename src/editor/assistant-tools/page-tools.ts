import { withCopiedResources } from './copied-resources.ts';
import {
  withDesignCheck,
  withTranslationCheck,
  withWidgetCountWarning,
} from './design-feedback.ts';
import type { PageToolHandlers } from './tool-handlers.ts';
import { assetRegister, customCodeGetState, imageSettingsSync } from './tools/assets.ts';
import {
  buildCompile,
  buildGenerate,
  simulationStart,
  simulationStatus,
  simulationStop,
} from './tools/builds.ts';
import { canvasGetRect, canvasRestoreView } from './tools/canvas-rect.ts';
import { canvasDescribe, designLint, projectValidate } from './tools/checks.ts';
import { componentInstanceAdd } from './tools/component-instance-add.ts';
import { componentUpdate } from './tools/component-update.ts';
import {
  componentClose,
  componentCreate,
  componentDelete,
  componentList,
  componentOpen,
} from './tools/components.ts';
import { designAutofix } from './tools/design-autofix.ts';
import { i18nSetEntries } from './tools/i18n-set-entries.ts';
import { opsApply } from './tools/ops-apply.ts';
import { designOptions, patternInsert, patternList } from './tools/patterns.ts';
import {
  projectClose,
  projectCreate,
  projectListRecent,
  projectOpen,
  projectSave,
} from './tools/projects.ts';
import { resourceList } from './tools/resource-list.ts';
import { screenCreate, screenDelete, screenSetActive, screenUpdate } from './tools/screens.ts';
import { themeApply } from './tools/theme-apply.ts';
import { typographySet } from './tools/typography-set.ts';
import { widgetCatalog } from './tools/widget-catalog.ts';
import {
  widgetAdd,
  widgetDelete,
  widgetDuplicate,
  widgetReparent,
  widgetUpdate,
} from './tools/widget-edits.ts';
import { projectGetInfo, widgetGet, widgetTree } from './tools/widget-reads.ts';
import { widgetSetEvents } from './tools/widget-set-events.ts';
import { widgetSetStyle } from './tools/widget-set-style.ts';

/** What the page answers to each tool call. */
export const pageTools: PageToolHandlers = {
  project_get_info: projectGetInfo,
  project_create: projectCreate,
  project_list_recent: projectListRecent,
  project_open: projectOpen,
  project_save: projectSave,
  project_close: projectClose,
  project_validate: withCopiedResources(projectValidate),
  design_lint: designLint,
  widget_tree: widgetTree,
  widget_get: widgetGet,
  widget_catalog: widgetCatalog,
  resource_list: withCopiedResources(resourceList),
  widget_add: withDesignCheck(withWidgetCountWarning(widgetAdd)),
  widget_update: withDesignCheck(widgetUpdate),
  widget_delete: widgetDelete,
  widget_reparent: withDesignCheck(widgetReparent),
  widget_duplicate: withDesignCheck(withWidgetCountWarning(widgetDuplicate)),
  widget_set_style: withDesignCheck(widgetSetStyle),
  widget_set_events: withDesignCheck(widgetSetEvents),
  component_list: componentList,
  component_create: componentCreate,
  component_open: componentOpen,
  component_close: componentClose,
  component_delete: componentDelete,
  component_update: componentUpdate,
  component_instance_add: withDesignCheck(componentInstanceAdd),
  typography_set: typographySet,
  theme_apply: themeApply,
  design_options: designOptions,
  pattern_list: patternList,
  pattern_insert: withDesignCheck(patternInsert),
  design_autofix: designAutofix,
  screen_create: screenCreate,
  screen_update: screenUpdate,
  screen_delete: screenDelete,
  screen_set_active: screenSetActive,
  ops_apply: withDesignCheck(opsApply),
  canvas_describe: canvasDescribe,
  i18n_set_entries: withTranslationCheck(i18nSetEntries),
  build_generate: buildGenerate,
  build_compile: buildCompile,
  simulation_start: simulationStart,
  simulation_stop: simulationStop,
  simulation_status: simulationStatus,
  canvas_get_rect: canvasGetRect,
  canvas_restore_view: canvasRestoreView,
  custom_code_get_state: customCodeGetState,
  asset_register: assetRegister,
  image_settings_sync: imageSettingsSync,
};
