import type { LvglVersionInfo } from '../../model/lvgl/versions.ts';
import { assignUiIds } from '../../model/object-ids/assign-ui-ids.ts';
import { requireUiIds } from '../../model/object-ids/ui-ids-of-build.ts';
import type { BuildContext, BuildInputs } from './build-context.ts';
import { functionParameters } from './events/call-functions.ts';
import { withSentEvents } from './events/sent-events.ts';
import { withCreatedWidgets } from './widgets/created-widgets.ts';
import type { LvglTarget } from './lvgl-target.ts';
import { textKeyConstants } from './languages/text-keys.ts';
import { withCNames } from './with-c-names.ts';

/** Throws when names clash, unless it is for the preview. */
export function createBuildContext(
  inputs: BuildInputs,
  version: LvglVersionInfo,
  target: LvglTarget,
): BuildContext {
  const { isPreview } = inputs;
  const project = isPreview ? withCNames(inputs.project) : inputs.project;
  const created = withSentEvents(withCreatedWidgets(project, target));
  return {
    ...inputs,
    project,
    version,
    target,
    ids: isPreview ? assignUiIds(project) : requireUiIds(project),
    textKeys: textKeyConstants(project),
    functionParameters: functionParameters(created),
    created,
  };
}
