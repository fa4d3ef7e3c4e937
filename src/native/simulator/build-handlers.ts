/*
 * Assembles the simulator's build and run operations for the bridge from a single context. The
 * compiler service and the simulation service share one SimulationRunner, which lets a build stop
 * the running program and lets a cache clean refuse while it runs; two separate runners would hide
 * that state from each other. Most handlers just pass the request on. Building first checks the
 * project's build files, and cleaning first asks the user.
 */
import type { UiLanguage } from '../../bridge/app-operations.ts';
import type { BuildOperations } from '../../bridge/build-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import type { LogWindow } from '../../platform/log/push-log.ts';
import type { BuildFileInspection } from '../../projects/build-files.ts';
import { confirmCleanBuildCache } from './compile/clean-cache-question.ts';
import { CompilerBridge, type CompilerContext } from './compile/compiler-bridge.ts';
import { CompilerService } from './compile/compiler-service.ts';
import { SimulationRunner } from './run/simulation-runner.ts';
import { SimulationService } from './run/simulation-service.ts';
import { userLog } from './user-log.ts';

export interface SimulatorContext extends CompilerContext {
  readonly window: LogWindow;
  readonly dialogs: Dialogs;
  /** Asked each time: the user may change it. */
  readonly uiLanguage: () => UiLanguage;
  inspectBuildFiles(projectDir: string): Promise<BuildFileInspection | undefined>;
  promptRestoreBuildFiles(inspection: BuildFileInspection, variant: 'build'): Promise<void>;
  /** The live preview rests while the simulator runs. */
  readonly onSimulation?: (isRunning: boolean) => void;
  /** The live preview compiles in one of the folders that are about to go. */
  readonly onCleanCache?: () => void;
}

export function buildHandlers(context: SimulatorContext): Handlers<BuildOperations> {
  const { processes, machine, window, dialogs, uiLanguage } = context;
  // Must exist before both services, which receive this same instance.
  const runner = new SimulationRunner(processes, machine, context.onSimulation);
  const simulation = new SimulationService(runner, userLog(window, 'simulation'));
  const compiler = new CompilerService(
    new CompilerBridge(context),
    runner,
    userLog(window, 'compiler'),
  );
  return {
    async compilerBuild(request) {
      const inspection = await context.inspectBuildFiles(request.projectPath);
      // The answer carries no value, so the build follows whatever the user chose; only a
      // rejection keeps it from starting.
      if (inspection) await context.promptRestoreBuildFiles(inspection, 'build');
      return compiler.build(request);
    },
    // The arrow function keeps `compiler` as the receiver. Passed on as a bare method, it would
    // lose access to its private fields.
    compilerCancel: () => compiler.cancel(),
    compilerGetStatus: () => compiler.getStatus(),
    async compilerCleanCache({ projectPath }) {
      const isConfirmed = await confirmCleanBuildCache(dialogs, uiLanguage());
      if (!isConfirmed) return { success: false, cancelled: true };
      // Told before the removal, because the deletion below runs synchronously and leaves no gap
      // in which a listener could still react.
      context.onCleanCache?.();
      return compiler.cleanBuildCache(projectPath);
    },
    simulationStart: (request) => simulation.start(request),
    simulationStop: () => simulation.stop(),
    simulationGetStatus: () => simulation.getStatus(),
  };
}
