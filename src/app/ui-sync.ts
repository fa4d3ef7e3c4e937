// Fills the firmware of a board with a user interface. The export starts it.
import { runTool } from '../projects/boards/tools/run-tool.ts';
import { syncUi } from '../projects/boards/tools/sync-ui.ts';

await runTool('ui-sync <board project> <project>', (sdkRoot, projectDir) =>
  sdkRoot && projectDir ? syncUi(sdkRoot, projectDir) : undefined,
);
