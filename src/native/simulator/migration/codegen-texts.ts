/** What the code generator writes into simulator build files today. */
export interface CodegenTexts {
  /** The simulator's main program for LVGL 8. */
  buildSimulatorMainC(displayWidth: number, displayHeight: number): string;
  /** Compiles simulator/host/ into the simulator. */
  readonly hostCMakeSnippet: string;
  /** Adds the lines that keep generated/storage_export/ out of the build, once. */
  excludeStorageExportFromCMake(text: string): string;
}
