/*
 * Connects the plug-in manager with the rest of the application. Downwards it gives the manager
 * its folders, its trusted keys and the services that plug-ins may use. Upwards it offers handlers
 * for the page, which check and complete the answers of the AppWizard plug-in, and a plain invoke
 * for the host, which passes answers on unchanged. Loading starts with the call and goes on in the
 * background, and requests wait for it in the manager.
 */
import { existsSync, readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../base/is-record.ts';
import type { Handlers } from '../bridge/operation.ts';
import { appWizardPluginId, type PluginOperations } from '../bridge/plugin-operations.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import type { Folders } from '../platform/folders/folders.ts';
import type { AppLogWriter } from '../platform/log/push-log.ts';
import type { HostBridge } from '../platform/server/host-bridge.ts';
import type { ProjectService } from '../projects/project-service.ts';
import { appWizardPrecheck, importReport, importReview } from './app-wizard-answers.ts';
import type { PluginServices } from './plugin-api.ts';
import { PluginManager } from './plugin-manager.ts';

export interface PluginContext {
  readonly folders: Pick<Folders, 'application' | 'userData' | 'shipped' | 'isDevRun'>;
  readonly appLog: AppLogWriter;
  /**
   * Asked again at each request of the host, as the page may come and go.
   */
  readonly bridge: Pick<HostBridge, 'hasPage'>;
  readonly dialogs: Dialogs;
  readonly projects: ProjectService;
  readonly version: string;
}

export interface PluginHosting {
  readonly handlers: Handlers<PluginOperations>;
  features(): readonly string[];
  /** For the host itself. */
  invoke(id: string, method: string, payload: object): Promise<unknown>;
  shutDown(): void;
}

/** Starts to load the plug-ins. */
export function pluginHosting(context: PluginContext): PluginHosting {
  const { folders, appLog, bridge } = context;
  // The folder of the application comes before the one of the user, so its copy wins over an equal
  // version that the user has added.
  const manager = new PluginManager({
    folders: pluginFolders(folders),
    trust: folders.isDevRun ? 'everyone' : trustedKeys(folders),
    services: pluginServices(context),
    log: (level, message) => appLog.write({ level, source: 'plugin', proc: 'main', message }),
  });
  void manager.loadAll();

  // Failures of the manager, such as a plug-in that isn't loaded, are records as well and reach
  // the page as they are. Anything else, like a bare text or undefined, is replaced.
  const askAppWizard = async (method: string, request?: object) => {
    const answer = await manager.invoke(appWizardPluginId, method, request);
    return isRecord(answer) ? answer : invalidReply;
  };
  const handlers = {
    pluginsList: () => manager.list(),
    async appWizardSelectFolder() {
      const answer = await askAppWizard('select-folder');
      // A refusal needs no list. A success without one would leave the page with nothing to show,
      // so it counts as invalid.
      if (answer.success !== true || Array.isArray(answer.projectFiles)) return answer;
      return invalidReply;
    },
    appWizardSelectFile: () => askAppWizard('select-file'),
    async appWizardPrecheck(request: object) {
      const answer = await askAppWizard('precheck', request);
      if (answer.success !== true) return answer;
      // Gaps in the data are filled, but without usable data the success becomes a failure. Other
      // fields of the answer are kept.
      const data = appWizardPrecheck(answer.data, { count: 0 });
      return data ? { ...answer, data } : invalidReply;
    },
    appWizardImport: (request: object) => askAppWizard('run', request),
    // Doesn't look at success: a report or review that isn't there simply becomes undefined, and
    // the answer stands. A project without a report is no failure.
    async appWizardReadReport(request: object) {
      const answer = await askAppWizard('read-report', request);
      return {
        ...answer,
        report: importReport(answer.report, { count: 0 }),
        review: importReview(answer.review, { count: 0 }),
      };
    },
    appWizardSaveReview: (request: object) => askAppWizard('save-review', request),
    appWizardExportReview: (request: object) => askAppWizard('export-review', request),
  };
  return {
    // What a plug-in answers is its own matter.
    handlers: handlers as unknown as PluginHosting['handlers'],
    // Doesn't wait for the loading, so the list can still grow after the start.
    features: () => manager.features(),
    // Without a page the plug-in isn't asked at all, and the refusal comes at once, even while
    // plug-ins are loading.
    invoke: async (id, method, payload) =>
      bridge.hasPage ? manager.invoke(id, method, payload) : { success: false, error: 'no-window' },
    shutDown: () => manager.shutDown(),
  };
}

const invalidReply: Readonly<Record<string, unknown>> = {
  success: false,
  error: 'invalid reply from the plugin',
};

/** The folders with the plug-ins of the application, and with those that the user has added. */
const pluginFolders = ({ application, userData, isDevRun }: PluginContext['folders']) => [
  isDevRun ? join(application, 'out', 'plugins') : join(application, 'plugins'),
  join(userData, 'plugins'),
];

/** Who distributes the application puts a public key there. Without it nothing is trusted. */
function trustedKeys({ shipped }: PluginContext['folders']): readonly string[] {
  // Read once, when the hosting is set up. A key that is put there later counts from the next
  // start.
  const file = join(shipped, 'plugin-key.pem');
  return existsSync(file) ? [readFileSync(file, 'utf8')] : [];
}

/**
 * Made once and shared by all plug-ins, so nothing in here may depend on which one is calling.
 */
function pluginServices({ dialogs, projects, version }: PluginContext): PluginServices {
  return {
    appVersion: version,
    dialog: {
      async showOpenDialog(_event, { properties = [], ...options } = {}) {
        const multiple = properties.includes('multiSelections');
        // A folder dialog gives a single path, even when multiSelections is asked for too.
        // Cancelled, it gives undefined: [undefined] is filtered to [], and the empty list is what
        // reports canceled.
        const chosen = properties.includes('openDirectory')
          ? [await dialogs.pickFolder(options)]
          : await dialogs.openFile({ ...options, multiple });
        const filePaths = chosen.filter((path) => path !== undefined);
        return { canceled: filePaths.length === 0, filePaths };
      },
      async showSaveDialog(_event, options = {}) {
        const filePath = await dialogs.saveFile(options);
        return { canceled: filePath === undefined, filePath };
      },
    },
    project: {
      // Wrapped one by one, so that a plug-in gets these two methods and not the service behind
      // them.
      scaffold: (request) => projects.scaffold(request),
      save: (project, filePath) => projects.save(project, filePath),
    },
    image: {
      async decodeImage(path) {
        // Imported when a plug-in first asks for an image, which keeps the decoder out of the
        // start.
        const { decodeImage } = await import('../resources/images/decode/decode-image.ts');
        // A file that can't be read counts as an empty one, so the decoder answers for it and the
        // read itself doesn't reject.
        return decodeImage({ path, bytes: await readFile(path).catch(() => Buffer.alloc(0)) });
      },
    },
  };
}
