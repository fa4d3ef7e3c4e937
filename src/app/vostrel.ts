// Makes a CMake project of an Eclipse one, and keeps it up to date. The export starts it.
import { syncCMakeProject, writeCMakeProject } from '../projects/boards/tools/cmake-project.ts';
import { readEclipseProject } from '../projects/boards/tools/read-eclipse-project.ts';
import { runTool } from '../projects/boards/tools/run-tool.ts';

const usage = `vostrel project import-eclipse <project> --output <folder>
       vostrel project sync <folder>`;

await runTool(usage, (area, command, folder, option, output) => {
  if (area !== 'project' || !folder) return undefined;
  if (command === 'sync') return syncCMakeProject(folder);
  if (command !== 'import-eclipse' || option !== '--output' || !output) return undefined;
  return readEclipseProject(folder, output).then((project) => writeCMakeProject(output, project));
});
