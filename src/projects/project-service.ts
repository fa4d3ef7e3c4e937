import { existsSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import { nowMs } from '../base/clock.ts';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { canceled, type HostFailure, type HostResult } from '../bridge/host-result.ts';
import {
  changedOnDisk,
  type OpenProjectResult,
  type ScaffoldRequest,
} from '../bridge/project-operations.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { projectFileExtension } from '../model/project/project-file-name.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import type { CopyGaps } from '../platform/files/copy-folder.ts';
import { withFileLock } from '../platform/files/file-lock.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { readTextIfThere } from '../platform/files/read-text-if-there.ts';
import { resolveInside } from '../platform/files/resolve-inside.ts';
import { sameFileKey } from '../platform/files/same-file.ts';
import type { Folders } from '../platform/folders/folders.ts';
import { followMovedCopies, lastAutosavePath, writeAutosave } from './autosave.ts';
import { findMissingBuildFiles, scaffoldOptionsOf } from './build-files.ts';
import { examplesDir, isExampleTempPath } from './example-folders.ts';
import { KnownContents } from './known-contents.ts';
import { parseProject, projectNameOf, toProjectText } from './project-file.ts';
import { ProjectNotes } from './project-notes.ts';
import {
  type BuildScaffold,
  copyResources,
  type NewProjectFiles,
  writeAbsentFiles,
  writeNewProject,
} from './project-scaffold.ts';
import { recentEntryOf, RecentProjects } from './recent-projects.ts';
import {
  findSavePlaceTrouble,
  type SavePlaceDecision,
  type SavePlaceTrouble,
} from './save-place.ts';
import { saveProjectFile } from './save-project-file.ts';
import { assertWritablePath } from './writable-path.ts';

export interface ProjectServiceOptions {
  readonly folders: Pick<Folders, 'shipped' | 'userData'>;
  readonly dialogs: Dialogs;
  readonly buildScaffold: BuildScaffold;
  /** Asked again for every dialog. */
  readonly uiLanguage: () => UiLanguage;
}

export type OpenedProject = Extract<OpenProjectResult, { success: true }>;

export interface DamagedProject extends HostFailure {
  readonly damagedFile: string;
}

export type OpenedOrDamaged = OpenProjectResult | DamagedProject;

/** Creates, opens and saves projects. Asks for paths only; the other questions are its callers'. */
export class ProjectService {
  readonly recent: RecentProjects;
  readonly #dialogs: Dialogs;
  readonly #buildScaffold: BuildScaffold;
  readonly #uiLanguage: () => UiLanguage;
  readonly #protectedFolders: readonly string[];
  readonly #known = new KnownContents();
  /**
   * Which contents of its project file a recovery copy goes back to. After a crash the file may hold
   * somebody else's work by now, and the restored copy must not replace that without a word.
   */
  readonly #recoveryBases: ProjectNotes;
  /** Which of several copies beside a project file is the one of this user. */
  readonly #recoveryCopies: ProjectNotes;
  #openProject: string | null = null;

  constructor({ folders, dialogs, buildScaffold, uiLanguage }: ProjectServiceOptions) {
    this.recent = new RecentProjects(folders.userData);
    this.#recoveryBases = new ProjectNotes(folders.userData, 'recovery-bases.json');
    this.#recoveryCopies = new ProjectNotes(folders.userData, 'recovery-copies.json');
    this.#dialogs = dialogs;
    this.#buildScaffold = buildScaffold;
    this.#uiLanguage = uiLanguage;
    this.#protectedFolders = [examplesDir(folders)];
  }

  /** The page shows this project file now, or none. */
  setOpenProject(filePath: string | null): void {
    this.#openProject = filePath;
  }

  /** The user has decided against what somebody else has written there. */
  allowOverwrite(filePath: string): void {
    this.#known.forget(filePath);
  }

  scaffold(
    request: ScaffoldRequest,
  ): Promise<HostResult<NewProjectFiles & { readonly projectDir: string }>> {
    return orFailure(async () => {
      const { projectPath, projectName: name, lvglVersion } = request;
      if (/[/\\]/.test(name)) throw new Error(`A project name can't hold a separator: ${name}`);
      const projectDir = resolveInside(projectPath, name);
      assertWritablePath(projectDir, this.#protectedFolders);
      const scaffold = await this.#buildScaffold(request);
      const files = await writeNewProject(projectDir, request, scaffold);
      const { filePath } = files;
      this.#known.remember(filePath, toProjectText(request.projectData));
      await this.recent.addRecent({ name, filePath, openedAt: nowMs(), lvglVersion });
      return { success: true, projectDir, ...files };
    });
  }

  async openDialog(): Promise<OpenedOrDamaged> {
    const { open: title, project } = dialogTexts[this.#uiLanguage()];
    const [filePath] = await this.#dialogs.openFile({ title, filters: filtersFor(project) });
    return filePath ? this.openFromPath(filePath) : canceled;
  }

  openFromPath(filePath: string): Promise<OpenedOrDamaged> {
    return orFailure(async () => {
      const text = await readTextIfThere(filePath);
      if (text === undefined) return { success: false, error: `File not found: ${filePath}` };
      const parsed = parseProject(text);
      if (parsed.success) {
        const opened = await this.#takeOpened(filePath, text, parsed.data);
        return parsed.isMerged ? { ...opened, isMerged: true } : opened;
      }
      // A recovery copy in its place would undo what the other person has made.
      const { error, isUnmerged } = parsed;
      return isUnmerged
        ? { success: false, error }
        : { success: false, error, damagedFile: filePath };
    });
  }

  /** Opens what a recovery copy holds in place of a damaged project file, which a save replaces. */
  async openInPlaceOf(filePath: string, data: ProjectDocument): Promise<OpenedProject> {
    return this.#takeOpened(filePath, (await readTextIfThere(filePath)) ?? '', data);
  }

  async #takeOpened(filePath: string, text: string, data: ProjectDocument): Promise<OpenedProject> {
    this.#known.remember(filePath, text);
    const opened = { success: true, data, filePath } as const;
    if (isExampleTempPath(filePath)) return { ...opened, missingBuildFiles: [] };
    await this.recent.addRecent(recentEntryOf(data, filePath));
    return { ...opened, missingBuildFiles: findMissingBuildFiles(filePath) };
  }

  /** Answers the files that it wrote; unlike the others it throws. */
  async restoreMissingBuildFiles(
    filePath: string,
    project: ProjectDocument,
  ): Promise<readonly string[]> {
    const missing = findMissingBuildFiles(filePath);
    if (missing.length === 0) return [];
    const projectDir = dirname(filePath);
    assertWritablePath(projectDir, this.#protectedFolders);
    const { files } = await this.#buildScaffold(scaffoldOptionsOf(project));
    const written = await writeAbsentFiles(
      projectDir,
      files.filter((file) => missing.includes(file.relativePath)),
    );
    return written.map(({ relativePath }) => relativePath);
  }

  /** Replaces only what this host knows: the last read or written contents, or none. */
  save(project: ProjectDocument, filePath: string): Promise<HostResult> {
    return orFailure(() =>
      withFileLock(filePath, async (): Promise<HostResult> => {
        const answer = await this.checkFile(filePath);
        if (!answer.success) return answer;
        this.#known.remember(filePath, await saveProjectFile(project, filePath));
        return { success: true };
      }),
    );
  }

  /** Whether somebody else has written to the file since. */
  async checkFile(filePath: string): Promise<HostResult> {
    const isChanged =
      existsSync(filePath) &&
      this.#known.findDigest(filePath) !== undefined &&
      !(await this.#known.isAsKnown(filePath));
    return isChanged ? { success: false, error: changedOnDisk } : { success: true };
  }

  async writeAutosave(project: ProjectDocument, filePath: string): Promise<HostResult> {
    const base = this.#known.findDigest(filePath);
    const answer = await writeAutosave(project, filePath);
    if (answer.success && base) await this.#recoveryBases.note(filePath, base);
    const path = lastAutosavePath(filePath);
    if (path) await this.#recoveryCopies.note(filePath, path);
    return answer;
  }

  /** Where this user's last unsaved changes were written to, be it before a crash. */
  findRecoveryCopy(filePath: string): Promise<string | undefined> {
    return this.#recoveryCopies.find(filePath);
  }

  /** The page shows a recovery copy, which knows nothing of what was written to the file since. */
  async goBackToRecoveryBase(filePath: string): Promise<void> {
    const base = await this.#recoveryBases.find(filePath);
    if (base) this.#known.rememberDigest(filePath, base);
  }

  /**
   * In another folder the project gets its resources first, so that it is never without them.
   * Nothing is written before `decide` has agreed to what would be wrong with the place.
   */
  saveAs(
    project: ProjectDocument,
    decide: (trouble: SavePlaceTrouble) => Promise<SavePlaceDecision>,
  ): Promise<HostResult<{ filePath: string; resourceGaps?: CopyGaps }>> {
    return orFailure(async () => {
      const takenAt = nowMs();
      const filePath = await this.#chooseSavePlace(project, decide);
      if (!filePath) return canceled;
      const resourceGaps = await this.#takeResourcesAlong(dirname(filePath));
      if (this.#openProject) await followMovedCopies(this.#openProject, filePath).catch(() => {});
      this.#known.remember(filePath, await saveProjectFile(project, filePath, takenAt));
      await this.recent.addRecent(recentEntryOf(project, filePath));
      return { success: true, filePath, resourceGaps };
    });
  }

  async #chooseSavePlace(
    project: ProjectDocument,
    decide: (trouble: SavePlaceTrouble) => Promise<SavePlaceDecision>,
  ): Promise<string | undefined> {
    const fromDir = this.#openProject && dirname(this.#openProject);
    for (;;) {
      const texts = dialogTexts[this.#uiLanguage()];
      const filePath = await this.#dialogs.saveFile({
        title: texts.saveAs,
        defaultPath: this.#fileNameFor(project),
        filters: filtersFor(texts.project),
      });
      const trouble = filePath && (await findSavePlaceTrouble(project, filePath, fromDir));
      const decision = trouble ? await decide(trouble) : 'save';
      if (decision === 'save') return filePath;
      if (decision === 'cancel') return undefined;
    }
  }

  /** The name in the file stays when a project is saved as another one. That of the file changes. */
  #fileNameFor(project: ProjectDocument): string {
    return this.#openProject
      ? basename(this.#openProject)
      : `${projectNameOf(project) ?? 'project'}${projectFileExtension}`;
  }

  async #takeResourcesAlong(toDir: string): Promise<CopyGaps | undefined> {
    const fromDir = this.#openProject && dirname(this.#openProject);
    if (!fromDir || sameFileKey(fromDir) === sameFileKey(toDir)) return undefined;
    return copyResources(fromDir, toDir);
  }
}

const dialogTexts = {
  'zh-CN': { open: '打开工程', saveAs: '工程另存为', project: 'Tarnwick 工程' },
  'en-US': { open: 'Open Project', saveAs: 'Save Project As', project: 'Tarnwick Project' },
} as const satisfies Record<UiLanguage, unknown>;

const filtersFor = (name: string) => [{ name, extensions: [projectFileExtension.slice(1)] }];
