import { reservedScreenNames } from '../../../model/object-ids/id-conflicts.ts';
import { buildAppEventFunctions } from '../events/event-hook.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';

/** The event hook: firmware is told here of all that happens on the screens. */
export const eventHookFiles: FileMaker = (build) => {
  const screenNames = build.project.screens.map(({ name }) => name);
  const header = {
    guard: 'SCREENS_EVENT_H',
    screenNames: screenNames.filter((name) => !reservedScreenNames.has(name)),
  };
  const source = { functions: buildAppEventFunctions(build) };
  return [
    coreFile('generated/screens/event.h', 'topEventH', header, build),
    coreFile('generated/screens/event.c', 'topEventC', source, build),
  ];
};
