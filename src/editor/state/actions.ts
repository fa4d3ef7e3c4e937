import * as arranging from './arranging.ts';
import * as assets from './assets.ts';
import * as builds from './builds.ts';
import * as canvasView from './canvas-view.ts';
import * as clipboard from './clipboard.ts';
import * as componentConversion from './component-conversion.ts';
import * as componentImport from './component-import.ts';
import * as componentInstances from './component-instances.ts';
import * as components from './components.ts';
import * as deleting from './deleting.ts';
import * as dialogs from './dialogs.ts';
import * as documentSwitching from './document-switching.ts';
import * as editing from './editing.ts';
import * as focusRequests from './focus-requests.ts';
import * as fontFolder from './font-folder.ts';
import * as instanceOverrides from './instance-overrides.ts';
import * as keyboardBinding from './keyboard-binding.ts';
import * as languages from './languages.ts';
import * as lifecycle from './lifecycle.ts';
import * as log from './log.ts';
import * as macros from './macros.ts';
import * as moving from './moving.ts';
import * as newWidgets from './new-widgets.ts';
import * as panels from './panels.ts';
import * as preferencesActions from './preferences-actions.ts';
import * as projectSettings from './project-settings.ts';
import * as renaming from './renaming.ts';
import * as screenClipboard from './screen-clipboard.ts';
import * as screens from './screens.ts';
import * as selection from './selection.ts';
import * as stacking from './stacking.ts';
import * as timers from './timers.ts';
import * as translations from './translations.ts';
import * as typographies from './typographies.ts';
import * as typographyGroups from './typography-groups.ts';
import * as typographyVariants from './typography-variants.ts';
import * as undoing from './undoing.ts';
import * as widgetValues from './widget-values.ts';

/** All that can be done to the page's state. These modules export nothing but actions. */
export const actions = {
  ...arranging,
  ...assets,
  ...builds,
  ...canvasView,
  ...clipboard,
  ...componentConversion,
  ...componentImport,
  ...componentInstances,
  ...components,
  ...deleting,
  ...dialogs,
  ...documentSwitching,
  ...editing,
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
  ...preferencesActions,
  ...projectSettings,
  ...renaming,
  ...screenClipboard,
  ...screens,
  ...selection,
  ...stacking,
  ...timers,
  ...translations,
  ...typographies,
  ...typographyGroups,
  ...typographyVariants,
  ...undoing,
  ...widgetValues,
};
