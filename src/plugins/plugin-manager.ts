/*
 * Finds the plug-ins in the given folders, starts one version of each and passes requests on to
 * their handlers. Loading first collects the candidates of all folders, grouped by id, and then
 * works through each group from the newest version down. What fails on the way is noted and logged
 * instead of thrown. Requests and the list wait for the loading, provided that it was begun
 * before, while the features and the shutdown take what is there at the moment.
 */
import { errorText } from '../base/error-text.ts';
import type { LogLevel } from '../bridge/log-operations.ts';
import type { PluginFailure, PluginInfo, PluginList } from '../bridge/plugin-operations.ts';
import {
  activate,
  loadModule,
  type PluginCandidate,
  type PluginError,
  readCandidate,
  readMain,
  type Trust,
} from './load-plugin.ts';
import {
  hostApiVersion,
  type PluginEvent,
  type PluginHandler,
  type PluginModule,
  type PluginServices,
} from './plugin-api.ts';
import { findPlugins, type PluginFiles } from './plugin-files.ts';
import { comparePluginVersions } from './plugin-manifest.ts';

export interface PluginManagerOptions {
  /** Where plug-ins lie. Of equal versions the one in the first folder counts. */
  readonly folders: readonly string[];
  readonly trust: Trust;
  readonly services: PluginServices;
  log(level: LogLevel, message: string): void;
}

/**
 * The map is the very one that ipc.handle fills, so a handler that a plug-in adds after its
 * activation is found as well.
 */
interface LoadedPlugin {
  readonly info: PluginInfo;
  readonly module: PluginModule;
  readonly handlers: ReadonlyMap<string, PluginHandler>;
}

/** Loads the plug-ins, one version of each, and passes requests on to them. */
export class PluginManager {
  readonly #options: PluginManagerOptions;
  /**
   * By id. A plug-in gets in here when its activation has succeeded.
   */
  readonly #loaded = new Map<string, LoadedPlugin>();
  readonly #failures: PluginFailure[] = [];
  /**
   * Undefined until loadAll is called. Before that there is nothing to wait for, and requests find
   * no plug-in.
   */
  #loading: Promise<void> | undefined;

  constructor(options: PluginManagerOptions) {
    this.#options = options;
  }

  /** Requests wait until it is done. */
  loadAll(): Promise<void> {
    // A second call gets the promise of the first, so no plug-in is activated twice.
    return (this.#loading ??= this.#loadAll());
  }

  async list(): Promise<PluginList> {
    await this.#loading;
    return {
      plugins: [...this.#loaded.values()].map(({ info }) => info),
      failures: this.#failures,
    };
  }

  /** What the plug-ins that are loaded by now can do together. */
  features(): readonly string[] {
    // Two plug-ins may offer the same feature, which is then listed once.
    return [...new Set([...this.#loaded.values()].flatMap(({ info }) => info.features))];
  }

  /**
   * Whatever goes wrong in a handler comes back as an answer with success: false, so callers have
   * one form of failure to deal with.
   */
  async invoke(id: string, method: string, payload: unknown): Promise<unknown> {
    await this.#loading;
    const plugin = this.#loaded.get(id);
    if (!plugin) return { success: false, error: 'plugin-not-loaded' };
    const handler = plugin.handlers.get(method);
    if (!handler) return { success: false, error: 'plugin-method-not-found' };
    try {
      // The await matters: without it a rejected promise would leave the method past the catch.
      return await handler(editorPage, payload);
    } catch (error) {
      this.#options.log('error', `plugin ${id}.${method} failed: ${errorText(error)}`);
      return { success: false, error: errorText(error) };
    }
  }

  shutDown(): void {
    for (const [id, { module }] of this.#loaded) {
      const warn = (error: unknown) =>
        this.#options.log('warn', `plugin ${id} deactivate failed: ${errorText(error)}`);
      // Two ways to fail: deactivate may throw at once, or return a promise that rejects later.
      // Both end in the same warning, and the next plug-in still gets its turn.
      try {
        // Nobody waits for one that takes its time.
        Promise.resolve(module.deactivate?.()).catch(warn);
      } catch (error) {
        warn(error);
      }
    }
    // From here on requests are answered with plugin-not-loaded.
    this.#loaded.clear();
  }

  async #loadAll(): Promise<void> {
    // Filled from all folders before anything runs, as the newest version may lie in the last one.
    const versions = new Map<string, PluginCandidate[]>();
    for (const folder of this.#options.folders) {
      for (const files of await findPlugins(folder)) {
        const candidate = await this.#attempt(files, () => readCandidate(files));
        if (!candidate) continue;
        const { id } = candidate.manifest;
        versions.set(id, [...(versions.get(id) ?? []), candidate]);
      }
    }
    // One after the other, so a slow activation holds up those behind it.
    for (const candidates of versions.values()) await this.#loadNewest(candidates);
  }

  async #loadNewest(candidates: readonly PluginCandidate[]): Promise<void> {
    // Swapping a and b puts the newest first. The sort is stable: equal versions keep the order of
    // the folders.
    const newestFirst = candidates.toSorted((a, b) =>
      comparePluginVersions(b.manifest.version, a.manifest.version),
    );
    // With versions 2 and 1, where 2 has no signature, 2 is noted as a failure and 1 is loaded.
    for (const candidate of newestFirst) {
      const { files, manifest } = candidate;
      const main = await this.#attempt(
        files,
        () => readMain(candidate, this.#options.trust),
        manifest.id,
      );
      // One that nobody vouches for doesn't push out an older one.
      if (!main) continue;
      // This is the last try, whether it succeeds or not. Code of this version may already have
      // run, so an older one isn't started after it.
      await this.#attempt(files, () => this.#load(candidate, main), manifest.id);
      return;
    }
  }

  async #load(candidate: PluginCandidate, main: Buffer): Promise<void> {
    const { log, services } = this.#options;
    const { id, name, version, features } = candidate.manifest;
    const handlers = new Map<string, PluginHandler>();
    const module = await loadModule(candidate, main);
    // The services are the same for all, while the handlers and the log prefix belong to this
    // plug-in alone.
    await activate(module, {
      ...services,
      apiVersion: hostApiVersion,
      ipc: { handle: (method, handler) => void handlers.set(method, handler) },
      log: (level, message) => log(level, `[plugin:${id}] ${message}`),
    });
    // Comes after the activation: if that fails or takes too long, the handlers registered so far
    // are dropped with the local map.
    this.#loaded.set(id, { info: { id, name, version, features }, module, handlers });
    log('info', `plugin loaded: ${id} ${version} (${candidate.files.path})`);
  }

  /** What fails is left out. It stops neither the host nor the other plug-ins. */
  async #attempt<T>(
    { path }: PluginFiles,
    work: () => Promise<T>,
    knownId?: string,
  ): Promise<T | undefined> {
    try {
      return await work();
    } catch (error) {
      // The id in the error comes first. The known one fills in where the error has none, as with
      // a bad signature.
      const { reason, id = knownId, message: detail } = error as PluginError;
      // An absent id or an empty detail leaves no key behind, instead of one with an empty value.
      this.#failures.push({ path, reason, ...(id && { id }), ...(detail && { detail }) });
      const line = `plugin not loaded: ${path} [${reason}]`;
      this.#options.log('warn', detail ? `${line} ${detail}` : line);
      return undefined;
    }
  }
}

/** All requests concern the one window that there is. */
const editorPage: PluginEvent = { sender: 'editor' };
