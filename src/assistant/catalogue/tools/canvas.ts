/*
 * Declares two ways for a client to see a screen: a PNG of the editor canvas, and a description in
 * text for clients that cannot look at pictures. Both start from the shared base for reading a
 * design. The screenshot overrides where it runs and how long it may take, has no inputs and
 * always shows the active screen. The description can name another screen and does not depend on
 * the canvas tab being shown.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { defineTool, readsDesign, reference } from '../tool-spec.ts';

// How a screen looks, as a picture and in words.

export const canvasScreenshot = defineTool({
  ...readsDesign,
  name: 'canvas_screenshot',
  runsIn: 'main',
  timeoutMs: 15_000,
  description: oneLine`
    Take a PNG screenshot of the ACTIVE screen as drawn on the editor's design canvas (the whole
    screen area, unsaved edits included), to check the layout after editing. It shows the editor
    view, not the output of the real LVGL simulator, and needs the Design Canvas tab to be shown. It
    works while the app window is minimized. Where the user has opened the app in a browser there is
    no window of its own to capture: use canvas_describe. When the whole screen is in view the window is
    captured, so panels or dialogs floating over the canvas are captured too. When part of the
    screen is off view (zoomed in, panned or a small window) a copy of the canvas is shown over the
    whole window for a moment and captured instead, so the image always holds the whole screen.
    Returns the image plus width and height of the PNG in pixels, the screen size in LVGL pixels and
    the zoom.`,
  input: {},
});

/**
 * Limits only the elements list. A screen with 120 widgets lists 80 of them by default, while map,
 * rows and findings still cover all 120. The schema does not fill the number in; it is exported
 * for the code that builds the answer.
 */
export const defaultMaxElements = 80;

/**
 * The annotations object replaces the one from readsDesign as a whole instead of merging with it,
 * so readOnlyHint is the only hint left. A client may ask for 1 to 200 elements; zero is refused.
 */
export const canvasDescribe = defineTool({
  ...readsDesign,
  name: 'canvas_describe',
  annotations: { readOnlyHint: true },
  description: oneLine`
    Describe a screen IN TEXT, for clients that cannot look at pictures: use it instead of
    canvas_screenshot. It also works while the canvas tab is not shown. Never changes anything.
    Returns map, an ASCII picture of the screen (one character per cell, "cell" gives the cell size
    in pixels, every visible widget has its own letter, later and nested widgets are drawn over
    earlier ones) with legend, what each letter is; rows, the top-level widgets grouped into
    horizontal bands from top to bottom with their x ranges; elements, every widget in drawing order
    with its ABSOLUTE position (x, y, w, h, parents added up), text, background and text colors and
    font size; language, whose texts these are in a project with several (the one that the user looks
    at); findings: overlap (siblings covering each other), out-of-bounds, text-fit, contrast,
    empty-space (a large empty band at the bottom or right) and near-alignment (edges that differ by
    only 1-3 px), each with kind, severity (warning or info), message and, where useful, a hint. Fix
    the warnings; design_lint checks more rules (grid, touch size, margins).`,
  input: {
    screen: reference(
      'Screen id or name; default what is open in the editor, be it a screen or a component.',
    ).optional(),
    maxElements: z
      .int()
      .min(1)
      .max(200)
      .optional()
      .describe(
        `Most widgets to list in elements, default ${defaultMaxElements}; map, rows and findings always cover everything.`,
      ),
  },
});
