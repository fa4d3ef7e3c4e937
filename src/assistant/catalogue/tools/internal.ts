import { z } from 'zod';
import { defineTool, readsDesign } from '../tool-spec.ts';

// What tools of the host ask the page for. Clients never see these.

export const canvasGetRect = defineTool({
  ...readsDesign,
  name: 'canvas_get_rect',
  timeoutMs: 5000,
  description: 'Internal: report where the design canvas frame is inside the app window.',
  input: {
    fit: z
      .boolean()
      .optional()
      .describe(
        'When part of the frame is off view, show a temporary copy of it over the whole window and report that instead.',
      ),
  },
});

export const canvasRestoreView = defineTool({
  ...readsDesign,
  name: 'canvas_restore_view',
  // The project may have been closed since the picture was taken.
  requires: {},
  timeoutMs: 5000,
  description: 'Internal: remove the temporary canvas copy shown for a screenshot.',
  input: {},
});

export const customCodeGetState = defineTool({
  ...readsDesign,
  name: 'custom_code_get_state',
  toolset: 'code',
  timeoutMs: 5000,
  description: 'Internal: report which custom/ files have unsaved edits in the code preview panel.',
  input: {},
});

// They only make the page notice what the host has done, so they are no edits of their own.
const noticesFiles = {
  ...readsDesign,
  annotations: { readOnlyHint: false, idempotentHint: true },
} as const;

export const assetRegister = defineTool({
  ...noticesFiles,
  name: 'asset_register',
  timeoutMs: 5000,
  description:
    'Internal: add an asset file that was just copied into assets/ to the project resource list.',
  input: {
    kind: z.enum(['image', 'font']).describe('Which resource list.'),
    path: z.string().min(1).max(300).describe('Relative to assets/images/ or assets/fonts/.'),
  },
});

export const imageSettingsSync = defineTool({
  ...noticesFiles,
  name: 'image_settings_sync',
  timeoutMs: 10_000,
  description:
    'Internal: reload the image settings file of the open project into the app and refresh the macro table.',
  input: {
    reason: z.string().max(40).optional().describe('Why the settings are reloaded; only for logs.'),
  },
});
