import type { HostBridge } from '../platform/server/host-bridge.ts';

export interface FakePage {
  /** The events that came since the last call, each as its name and what it carries. */
  takeEvents(): unknown[][];
  leave(): void;
}

/** A page that listens to the host and asks for nothing. */
export function connectFakePage(bridge: HostBridge): FakePage {
  const events: unknown[][] = [];
  const page: Parameters<HostBridge['connect']>[0] = {
    send(message) {
      if (message.kind === 'event') events.push([message.name, ...message.payload]);
    },
  };
  bridge.connect(page);
  return { takeEvents: () => events.splice(0), leave: () => bridge.disconnect(page) };
}
