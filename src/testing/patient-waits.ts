import { vi } from 'vitest';

const { waitFor } = vi;

// A second, which is what it gives without being told, is too short on a busy machine.
vi.waitFor = (callback, options) =>
  waitFor(callback, { timeout: 20_000, ...(typeof options === 'object' && options) });
