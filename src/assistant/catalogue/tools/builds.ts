/*
 * Declares the tools that lead from the design to C code, a compiled simulator and a running one,
 * and those that stop and query it. The three that build share one base and one waiting scheme: a
 * call returns "running" when its wait ends, and the client calls again to go on waiting for the
 * same run. Stop and status stand apart with short timeouts, since they wait for no build.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { additive, defineTool, repeatable } from '../tool-spec.ts';

// From the design to C and to the running simulator.

export const defaultWaitSeconds = 45;
/**
 * Must stay well below buildToolTimeoutMs, or a call would time out before it could answer
 * "running". At 50 s against 90 s, 40 s remain for the rest of the call.
 */
const maxWaitSeconds = 50;

/**
 * Part of the shared base, so all three building tools take the same field. Left out, it stays
 * undefined, and defaultWaitSeconds has to be applied by the code that waits.
 */
const waitSecondsInput = {
  waitSeconds: z
    .int()
    .min(1)
    .max(maxWaitSeconds)
    .optional()
    .describe(
      `How long to wait for the result before returning status "running". Default ${defaultWaitSeconds}, max ${maxWaitSeconds}.`,
    ),
};

/** Well above the longest wait that a client can ask for. */
const buildToolTimeoutMs = 90_000;

/**
 * A repeated call joins the run in progress, hence the idempotent hint. Spreading additive makes a
 * copy, so other tools that use it are not affected.
 */
const builds = {
  toolset: 'build',
  permission: 'build',
  runsIn: 'renderer',
  mutates: false,
  worksIn: 'project',
  requires: { project: true },
  timeoutMs: buildToolTimeoutMs,
  annotations: { ...additive, idempotentHint: true },
  input: waitSecondsInput,
} as const;

/**
 * Appended to the description of each building tool; it must be declared before them because they
 * read it on load.
 */
const waiting = oneLine`
  Waits up to waitSeconds, then returns status "running": call again to keep waiting for the same
  run instead of starting another. While the build runs the app shows a blocking overlay and edits
  are refused with "busy". A project that was never saved to disk fails with "precondition-failed".`;

/**
 * Takes everything but name and description from the base.
 */
export const buildGenerate = defineTool({
  ...builds,
  name: 'build_generate',
  description: oneLine`
    Save the project and generate the C code of every screen into generated/, like the "Generate
    Code" button but without switching to the code preview tab. generated/ is overwritten on every
    run, so never edit it by hand; custom/ is never touched. Returns the status, the written files
    and memory warnings (estimated lv_gif decode memory and LVGL heap use; informational).
    ${waiting}`,
});

/**
 * Same base as build_generate; the difference in work shows only in the name and the text.
 */
export const buildCompile = defineTool({
  ...builds,
  name: 'build_compile',
  description: oneLine`
    Save, generate and compile the simulator, like the "Compile" button but without its confirmation
    dialogs. Does not start it. Returns status "succeeded" or "failed". On failure
    compile.diagnostics lists compiler errors first, then warnings, each with file, line, column,
    message and an origin: "generated" (fix the design, never the file), "custom" (user code in
    custom/), "simulator" (build configuration) or "other" (for example LVGL itself, usually a
    consequence of an earlier error); originHints explains each origin that occurs. Fix the first
    error first. compile.outputTail holds the last lines of the compiler output. The build uses the
    custom/ files saved on disk and lists unsaved edits of the code panel in unsavedCustomEdits. The
    first build can take minutes. ${waiting}`,
});

/**
 * Overrides the hint to false: once the simulator runs, a second call fails with "busy" instead of
 * giving the same result.
 */
export const simulationStart = defineTool({
  ...builds,
  name: 'simulation_start',
  toolset: 'simulation',
  annotations: { ...additive, idempotentHint: false },
  description: oneLine`
    Build exactly like build_compile, then start the simulator, like the "Run" button but without
    its confirmation dialogs. It opens a window of its own that you cannot see: canvas_screenshot
    shows only the editor canvas. While the simulator runs the app shows a full-screen lock and
    edits are refused with "busy" until simulation_stop or until the user closes the simulator window. The
    result is that of build_compile plus "simulation", whose status is "succeeded" only when the
    simulator really started; a failed build starts nothing. A simulation that already runs fails
    the call with "busy". ${waiting}`,
});

/**
 * Does not use the builds base, so it declares no need for an open project. Its 15 s leave room
 * beyond the 5 s or so that the simulator may take to exit.
 */
export const simulationStop = defineTool({
  name: 'simulation_stop',
  toolset: 'simulation',
  permission: 'build',
  runsIn: 'renderer',
  mutates: false,
  timeoutMs: 15_000,
  annotations: { ...additive, idempotentHint: true },
  description: oneLine`
    Stop the simulator and unlock the editor. Safe when nothing runs (wasRunning is false). Returns
    wasRunning and running; running turns false once the simulator process has exited, and from then
    on edits are accepted again. If it is still true after about 5 seconds, look at
    simulation_status and tell the user.`,
  input: {},
});

/**
 * Needs only the read permission, so a client may poll it without the right to build.
 */
export const simulationStatus = defineTool({
  name: 'simulation_status',
  toolset: 'simulation',
  permission: 'read',
  runsIn: 'renderer',
  mutates: false,
  timeoutMs: 10_000,
  annotations: repeatable,
  description: oneLine`
    Tell whether the simulator runs: running, and mode while it runs. While it runs the editor is
    locked and edits are refused with "busy". The user can end it by closing the simulator window.`,
  input: {},
});
