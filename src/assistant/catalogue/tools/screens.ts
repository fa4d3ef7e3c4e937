/*
 * Defines the tools that create, rename, restyle, delete and activate screens. They share one way
 * to name a screen and one pair of background fields. Creating a screen does not switch to it, so
 * screenSetActive has to come between screenCreate and any widget call meant for the new screen.
 * Undo differs from call to call, and each description tells the model what the user can take
 * back.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { defineTool, destructive, editsProject, reference } from '../tool-spec.ts';

/**
 * Accepts an id or a name, so a caller can use the name it has just given in screenCreate.
 */
const screenId = reference('Screen id or name.');

/**
 * Spread into both create and update, so the two take the same fields. Opacity runs from 0,
 * transparent, to 255, opaque.
 */
const background = {
  background: reference('Background color "#RRGGBB".').optional(),
  backgroundOpacity: z.int().min(0).max(255).optional().describe('Background opacity.'),
};

/**
 * The name check ignores case and underscores: with "Main_Page" present, "mainpage" is refused,
 * because generated folder names drop underscores and the two would meet.
 */
export const screenCreate = defineTool({
  ...editsProject,
  name: 'screen_create',
  description: oneLine`
    Create an empty screen at the end of the screen list. The name becomes a C identifier and a file
    name: it starts with a letter, holds only letters, digits and underscores, has at least 3
    characters and differs from every other screen name ignoring case and underscores (the generated
    folder name drops underscores). A background without backgroundOpacity makes the screen fully
    opaque (255); otherwise a new screen is transparent. The new screen is NOT activated: call
    screen_set_active before you add widgets. Screen changes are not part of the user's Ctrl+Z
    history.`,
  input: {
    name: reference('Screen name (a C identifier); default the next free "screen_N".').optional(),
    ...background,
  },
});

/**
 * Passing a name and a background together gives a mixed result: Ctrl+Z takes back the background
 * but keeps the new name.
 */
export const screenUpdate = defineTool({
  ...editsProject,
  name: 'screen_update',
  description: oneLine`
    Rename a screen and/or set its background. Renaming follows the rules of screen_create and also
    renames the widgets that lie directly on the screen and whose varName was generated from the
    screen name (the result reports how many). Event actions refer to screens and widgets by id and
    keep working, but hand-written event code that mentions the old names is NOT updated. A
    background without backgroundOpacity makes the screen opaque (255). Works on any screen, not
    only the active one. A new background is one undo step; a new name is not part of the Ctrl+Z
    history.`,
  input: {
    id: screenId,
    name: reference('New screen name (a C identifier).').optional(),
    ...background,
  },
});

/**
 * Overrides the annotations of editsProject, so it must stay below the spread.
 */
export const screenDelete = defineTool({
  ...editsProject,
  name: 'screen_delete',
  annotations: destructive,
  description: oneLine`
    Delete a screen with all its widgets. THIS CANNOT BE UNDONE, and it clears the user's whole undo
    history. The last remaining screen cannot be deleted. A screen that still has widgets is refused
    unless force is true: look at it with widget_tree first, and force only when the user asked.
    Deleting the active screen activates its neighbor. screen-jump actions on other screens that
    target the deleted screen are NOT removed (the generated code gets a "TODO" comment instead);
    the result lists them in warnings, fix them with widget_set_events.`,
  input: {
    id: screenId,
    force: z
      .boolean()
      .optional()
      .describe('Required when the screen still holds widgets; default false.'),
  },
});

/**
 * Activating the screen that is already active keeps the undo history; a real switch clears it.
 */
export const screenSetActive = defineTool({
  ...editsProject,
  name: 'screen_set_active',
  opens: true,
  description: oneLine`
    Switch the editor to another screen. The widget tools work only on the active screen. Switching
    CLEARS the user's undo history (the result reports how many steps were discarded), so do not
    switch back and forth without need. Switching to the active screen does nothing.`,
  input: { id: screenId },
});
