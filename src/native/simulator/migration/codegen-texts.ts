/** What the code generator writes into simulator build files today, for one LVGL version. */
export interface CodegenTexts {
  /** The simulator's main program. */
  buildSimulatorMainC(displayWidth: number, displayHeight: number): string;
  /** The simulator's CMakeLists.txt. */
  buildSimulatorCMake(options: { projectName: string; colorDepth: number }): string;
  /** Compiles simulator/host/ into the simulator. */
  readonly hostCMakeSnippet: string;
  /** Adds the lines that keep generated/storage_export/ out of the build, once. */
  excludeStorageExportFromCMake(text: string): string;
}
