import { BuildCover } from './build-cover.tsx';
import { CompilerFailureDialog } from './compiler-failure-dialog.tsx';
import { ExportProjectErrorDialog, ExportSuccessWindow } from './export-notices.tsx';
import { ExportOptionsDialog } from './export-options-dialog.tsx';
import { GifMemoryDialog } from './gif-memory-dialog.tsx';
import { SimulationOverwriteDialog } from './simulation-overwrite-dialog.tsx';
import { WidgetCountDialog } from './widget-count-dialog.tsx';

/** What is asked and told around a build and an export, and about a design that is hard to run. */
export function BuildDialogs() {
  return (
    <>
      <SimulationOverwriteDialog />
      <GifMemoryDialog />
      <WidgetCountDialog />
      <CompilerFailureDialog />
      <ExportOptionsDialog />
      <ExportProjectErrorDialog />
      <ExportSuccessWindow />
      <BuildCover />
    </>
  );
}
