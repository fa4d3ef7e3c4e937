/*
 * Builds the code as a dry run, compares it with the project folder and returns the differences,
 * together with the files that hold edits by the user. A failure comes back as an unsuccessful
 * plan instead of a rejection.
 */
import type { ChangePlan, CodegenRequest } from '../../bridge/codegen-operations.ts';
import { withFileLock } from '../../platform/files/file-lock.ts';
import { errorText } from '../../base/error-text.ts';
import { buildProject, type CodegenContext } from './build-project.ts';
import { readCodegenManifest } from './files/codegen-manifest.ts';
import { buildDiffPayload } from './files/diff-payload.ts';
import { endsHandEdit } from './files/hand-edit-backups.ts';
import { findOutputChanges } from './output-changes.ts';

/** What the next generation would do to the project. */
export async function planChanges(
  context: CodegenContext,
  request: CodegenRequest,
): Promise<ChangePlan> {
  const { projectDir } = request;
  try {
    // The `await` matters: without it a rejection would bypass the `catch` below.
    return await withFileLock(projectDir, async () => {
      const built = await buildProject(context, request, { isDryRun: true });
      const manifest = readCodegenManifest(projectDir);
      const changes = await findOutputChanges(built, projectDir);
      // Without a manifest there is nothing to tell an edit by, so no file is listed as edited.
      const edited = manifest ? changes.filter((change) => endsHandEdit(change, manifest)) : [];
      return {
        success: true,
        files: buildDiffPayload(changes),
        modifiedByUser: edited.map(({ relativePath }) => relativePath),
      };
    });
  } catch (error) {
    return { success: false, files: [], modifiedByUser: [], error: errorText(error) };
  }
}
