/*
 * Takes a plug-in from its files to running code in four steps: read the manifest, read and check
 * the main file, import it, activate it. The caller runs them in this order and hands the
 * candidate and the bytes from one to the next, so that what was checked is also what runs.
 * Failures come out as a PluginError whose reason names the step.
 */
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { pathToFileURL } from 'node:url';
import { errorText } from '../base/error-text.ts';
import { isRecord } from '../base/is-record.ts';
import type { PluginFailureReason } from '../bridge/plugin-operations.ts';
import { hostApiVersion, type PluginHostApi, type PluginModule } from './plugin-api.ts';
import type { PluginFiles } from './plugin-files.ts';
import { manifestFileName, parsePluginManifest, type PluginManifest } from './plugin-manifest.ts';
import { signatureFileName, verifyPluginSignature } from './plugin-signature.ts';

/** Why a plug-in is left out. */
export class PluginError extends Error {
  readonly reason: PluginFailureReason;
  readonly id?: string;

  constructor(reason: PluginFailureReason, detail = '', id?: string) {
    super(detail);
    this.reason = reason;
    this.id = id;
  }
}

/** A plug-in of which nothing has run yet. */
export interface PluginCandidate {
  readonly files: PluginFiles;
  readonly manifest: PluginManifest;
  /** As it was read. */
  readonly manifestBytes: Buffer;
}

export async function readCandidate(files: PluginFiles): Promise<PluginCandidate> {
  // An unreadable manifest and one that can't be parsed are the same failure.
  const candidate = await failingAs('manifest-invalid', async () => {
    const manifestBytes = await files.read(manifestFileName);
    const manifest = parsePluginManifest(new TextDecoder().decode(manifestBytes));
    return { files, manifest, manifestBytes };
  });
  const { id, hostApi } = candidate.manifest;
  if (hostApi === hostApiVersion) return candidate;
  const detail = `plugin hostApi=${hostApi}, host hostApi=${hostApiVersion}`;
  // Thrown outside failingAs, which would replace the reason. It carries the id, because the
  // caller doesn't know it before the candidate is there.
  throw new PluginError('host-api-mismatch', detail, id);
}

/** The keys that can vouch for a plug-in, or that nobody has to. */
export type Trust = readonly string[] | 'everyone';

/** The module, unless nobody vouches for it. */
export async function readMain(
  { files, manifest, manifestBytes }: PluginCandidate,
  trust: Trust,
): Promise<Buffer> {
  const main = await failingAs('load-failed', () => files.read(manifest.main));
  if (trust === 'everyone') return main;
  const signature = await files.read(signatureFileName).catch(() => {
    throw new PluginError('signature-missing');
  });
  // The signature covers the manifest too: changing the id or the version afterwards makes it
  // invalid.
  if (verifyPluginSignature(manifestBytes, main, String(signature), trust)) return main;
  throw new PluginError('signature-invalid');
}

/** Runs exactly these bytes. What lies on the disk may have changed since they were checked. */
export async function loadModule(
  { files, manifest }: PluginCandidate,
  main: Buffer,
): Promise<PluginModule> {
  const name = pathToFileURL(join(files.path, manifest.main)).href;
  // Or each error would carry the whole module.
  const named = Buffer.concat([main, Buffer.from(`\n//# sourceURL=${name}\n`)]);
  // A data URL has no folder, so relative imports in the module can't be resolved. The main file
  // has to bring along its own code.
  const url = `data:text/javascript;base64,${named.toString('base64')}`;
  const loading = inTime('the entry', () => import(/* @vite-ignore */ url));
  const module: unknown = await loading.catch((error) => {
    // The message may quote the URL with the whole module in it. The file name takes its place.
    throw new PluginError('load-failed', errorText(error).replaceAll(url, name));
  });
  if (isPluginModule(module)) return module;
  throw new PluginError('load-failed', 'the entry does not export activate()');
}

const isPluginModule = (module: unknown): module is PluginModule =>
  isRecord(module) && typeof module.activate === 'function';

/**
 * Works for an activate() that returns a promise and for one that doesn't: a direct throw also
 * becomes a rejection in inTime.
 */
export async function activate(module: PluginModule, host: PluginHostApi): Promise<void> {
  await failingAs('activate-failed', () => inTime('activate()', () => module.activate(host)));
}

// The other plug-ins wait for it, and so does the page.
const startTimeoutMs = 20_000;

/**
 * The first to end decides. Work that comes too late isn't stopped, only no longer waited for. The
 * timer runs on after a success, but ref: false lets the process exit meanwhile, and its late
 * rejection is already handled by the race.
 */
async function inTime(name: string, work: () => unknown): Promise<unknown> {
  const running = work();
  const timeUp = sleep(startTimeoutMs, undefined, { ref: false }).then(() => {
    throw new Error(`${name} did not end in time`);
  });
  return Promise.race([running, timeUp]);
}

/**
 * Gives any error the same reason, even a PluginError. What has a reason of its own must be thrown
 * outside.
 */
async function failingAs<T>(reason: PluginFailureReason, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    throw new PluginError(reason, errorText(error));
  }
}
