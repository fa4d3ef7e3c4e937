import { projectDirOf } from '../state/project-paths.ts';
import { useDesign } from '../state/use-design.ts';

/** None before the project is saved for the first time. */
export function useProjectDir(): string | undefined {
  const filePath = useDesign((state) => state.projectFilePath);
  return filePath ? projectDirOf(filePath) : undefined;
}
