import * as actionDraft from './actions/action-draft.ts';
import * as arranging from './actions/arranging.ts';
import * as assets from './actions/assets.ts';
import * as builds from './actions/builds.ts';
import * as canvasView from './actions/canvas-view.ts';
import * as clipboard from './actions/clipboard.ts';
import * as codeFiles from './actions/code-files.ts';
import * as componentConversion from './actions/component-conversion.ts';
import * as componentImport from './actions/component-import.ts';
import * as componentInstances from './actions/component-instances.ts';
import * as components from './actions/components.ts';
import * as deleting from './actions/deleting.ts';
import * as documentSwitching from './actions/document-switching.ts';
import * as editing from './actions/editing.ts';
import * as events from './actions/events.ts';
import * as focusRequests from './actions/focus-requests.ts';
import * as fontFolder from './actions/font-folder.ts';
import * as instanceOverrides from './actions/instance-overrides.ts';
import * as keyboardBinding from './actions/keyboard-binding.ts';
import * as languages from './actions/languages.ts';
import * as lifecycle from './actions/lifecycle.ts';
import * as log from './actions/log.ts';
import * as macros from './actions/macros.ts';
import * as moving from './actions/moving.ts';
import * as newWidgets from './actions/new-widgets.ts';
import * as panels from './actions/panels.ts';
import * as pickerDrafts from './actions/picker-drafts.ts';
import * as preferencesActions from './actions/preferences-actions.ts';
import * as projectSettings from './actions/project-settings.ts';
import * as renaming from './actions/renaming.ts';
import * as screenClipboard from './actions/screen-clipboard.ts';
import * as screens from './actions/screens.ts';
import * as selection from './actions/selection.ts';
import * as stacking from './actions/stacking.ts';
import * as timers from './actions/timers.ts';
import * as translationDrafts from './actions/translation-drafts.ts';
import * as translations from './actions/translations.ts';
import * as typographies from './actions/typographies.ts';
import * as typographyGroups from './actions/typography-groups.ts';
import * as typographyVariants from './actions/typography-variants.ts';
import * as widgetValues from './actions/widget-values.ts';
import * as undoing from './undo/undoing.ts';

/** All that can be done to the page's state. These modules export nothing but actions. */
export const actions = {
  ...actionDraft,
  ...arranging,
  ...assets,
  ...builds,
  ...canvasView,
  ...clipboard,
  ...codeFiles,
  ...componentConversion,
  ...componentImport,
  ...componentInstances,
  ...components,
  ...deleting,
  ...documentSwitching,
  ...editing,
  ...events,
  ...focusRequests,
  ...fontFolder,
  ...instanceOverrides,
  ...keyboardBinding,
  ...languages,
  ...lifecycle,
  ...log,
  ...macros,
  ...moving,
  ...newWidgets,
  ...panels,
  ...pickerDrafts,
  ...preferencesActions,
  ...projectSettings,
  ...renaming,
  ...screenClipboard,
  ...screens,
  ...selection,
  ...stacking,
  ...timers,
  ...translationDrafts,
  ...translations,
  ...typographies,
  ...typographyGroups,
  ...typographyVariants,
  ...undoing,
  ...widgetValues,
};
