import type { GenerationStrategy } from '../model/project/project-document.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type { LogMessage } from './log-operations.ts';
import type { Kinds } from './operation.ts';

export interface CompileRequest {
  readonly projectPath: string;
  readonly lvglVersion?: string;
  readonly displayWidth?: number;
  readonly displayHeight?: number;
  readonly verbose?: boolean;
}

export interface CompileResult {
  readonly success: boolean;
  readonly errors: readonly CompilerDiagnostic[];
  /** Everything that the build printed: standard output, then error output. */
  readonly output: string;
  readonly error?: string;
  readonly cancelled?: boolean;
}

export interface CompilerDiagnostic {
  readonly file: string;
  readonly line: number;
  readonly column: number;
  readonly type: 'error' | 'warning';
  readonly message: string;
}

export interface CompilerStatus {
  readonly isRunning: boolean;
  /** Steps done of all, such as "123/504", once the compiler tells them. */
  readonly progress?: string;
  readonly lastResult?: 'success' | 'error' | 'cancelled';
}

/** Paths in the project folder. */
export interface CleanedFolders {
  readonly removed: readonly string[];
  readonly failed: readonly string[];
}

export type CleanCacheResult = HostResult<CleanedFolders> | (HostFailure & CleanedFolders);

/** The user said no. */
export interface CleanCacheCancelled {
  readonly success: false;
  readonly cancelled: true;
}

export interface SimulationStartRequest {
  readonly projectPath: string;
  readonly mode?: string;
  /** Chooses the words of crash and hang messages. */
  readonly generationStrategy?: GenerationStrategy;
}

export interface SimulationStatus {
  readonly isRunning: boolean;
  readonly mode?: string;
  readonly executablePath?: string;
  /** What became of the last one, unless it was stopped from here. */
  readonly ended?: LogMessage;
}

export interface BuildOperations {
  compilerBuild(request: CompileRequest): Promise<CompileResult>;
  compilerCancel(): Promise<HostResult>;
  compilerGetStatus(): Promise<CompilerStatus>;
  compilerCleanCache(request: {
    projectPath: string;
  }): Promise<CleanCacheResult | CleanCacheCancelled>;
  simulationStart(request: SimulationStartRequest): Promise<HostResult>;
  simulationStop(): Promise<HostResult>;
  simulationGetStatus(): Promise<SimulationStatus>;
}

export const buildOperations: Kinds<BuildOperations> = {
  compilerBuild: 'request',
  compilerCancel: 'request',
  compilerGetStatus: 'request',
  compilerCleanCache: 'request',
  simulationStart: 'request',
  simulationStop: 'request',
  simulationGetStatus: 'request',
};
